using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Hands everything that a battle shows to all views below a node: every component there that is an <see cref="IBattleShow"/>.</summary>
public sealed class BattleShows(Node scene) : IBattleShow
{
    private readonly IBattleShow[] _views = [.. scene.AllBelow<IBattleShow>()];

    public void UnitAdded(Battle_StageUnit unit)
    {
        foreach (var view in _views)
        {
            view.UnitAdded(unit);
        }
    }

    public void UnitRemoved(Battle_StageUnit unit)
    {
        foreach (var view in _views)
        {
            view.UnitRemoved(unit);
        }
    }

    public void SkillAdded(Battle_StageSkill skill)
    {
        foreach (var view in _views)
        {
            view.SkillAdded(skill);
        }
    }

    public void SkillRemoved(Battle_StageSkill skill)
    {
        foreach (var view in _views)
        {
            view.SkillRemoved(skill);
        }
    }

    public void SkillEffectAdded(Battle_StageSkill skill, EffectObjectInfo effect)
    {
        foreach (var view in _views)
        {
            view.SkillEffectAdded(skill, effect);
        }
    }

    public void CreateSkillEffect(Battle_StageSkill skill, EffectInfo effect, Spot at)
    {
        foreach (var view in _views)
        {
            view.CreateSkillEffect(skill, effect, at);
        }
    }

    public void StartSkillLoop(Battle_StageSkill skill, string soundName)
    {
        foreach (var view in _views)
        {
            view.StartSkillLoop(skill, soundName);
        }
    }

    public void StopSkillLoop(Battle_StageSkill skill, bool atOnce)
    {
        foreach (var view in _views)
        {
            view.StopSkillLoop(skill, atOnce);
        }
    }

    public void DamageCalculated(Battle_StageUnit attacker, Battle_StageUnit target, int damage)
    {
        foreach (var view in _views)
        {
            view.DamageCalculated(attacker, target, damage);
        }
    }

    public void SetColorAnim(Battle_StageUnit unit, ColorAnim anim)
    {
        foreach (var view in _views)
        {
            view.SetColorAnim(unit, anim);
        }
    }

    public void StartTapMotion(Battle_StageUnit unit)
    {
        foreach (var view in _views)
        {
            view.StartTapMotion(unit);
        }
    }

    public void CreateEffectOneShot(string effectName, Spot at, float rotate)
    {
        foreach (var view in _views)
        {
            view.CreateEffectOneShot(effectName, at, rotate);
        }
    }

    public void CreateSideEffect(Battle_StageUnit unit, string ownEffect, string otherEffect, Spot at)
    {
        foreach (var view in _views)
        {
            view.CreateSideEffect(unit, ownEffect, otherEffect, at);
        }
    }

    public void AddMark(Battle_StageUnit unit, UnitMark mark, string effectName, Spot at, float speed)
    {
        foreach (var view in _views)
        {
            view.AddMark(unit, mark, effectName, at, speed);
        }
    }

    public void EndMark(Battle_StageUnit unit, UnitMark mark)
    {
        foreach (var view in _views)
        {
            view.EndMark(unit, mark);
        }
    }

    public void PlaySE(string soundName)
    {
        foreach (var view in _views)
        {
            view.PlaySE(soundName);
        }
    }

    public void StartLoop(Battle_StageUnit unit, LoopSound sound, string soundName)
    {
        foreach (var view in _views)
        {
            view.StartLoop(unit, sound, soundName);
        }
    }

    public void StopLoop(Battle_StageUnit unit, LoopSound sound)
    {
        foreach (var view in _views)
        {
            view.StopLoop(unit, sound);
        }
    }

    public void StartGimmickLoop(GimmickData gimmick, eBTSEID sound)
    {
        foreach (var view in _views)
        {
            view.StartGimmickLoop(gimmick, sound);
        }
    }

    public void StopGimmickLoop(GimmickData gimmick)
    {
        foreach (var view in _views)
        {
            view.StopGimmickLoop(gimmick);
        }
    }

    public void SetTremor(float strength)
    {
        foreach (var view in _views)
        {
            view.SetTremor(strength);
        }
    }

    public void PushMessage_Damage(Battle_StageUnit unit, int damage)
    {
        foreach (var view in _views)
        {
            view.PushMessage_Damage(unit, damage);
        }
    }

    public void PushMessage_Heal(Battle_StageUnit unit, int heal)
    {
        foreach (var view in _views)
        {
            view.PushMessage_Heal(unit, heal);
        }
    }

    public void PushMessage_PlusCost(Battle_Player player, Spot at, int points)
    {
        foreach (var view in _views)
        {
            view.PushMessage_PlusCost(player, at, points);
        }
    }

    public void CardLeavesHand(Battle_Player player, UNIT_INFO card, Vec2 pos)
    {
        foreach (var view in _views)
        {
            view.CardLeavesHand(player, card, pos);
        }
    }

    public void CardPlayed(Battle_Player player, UNIT_INFO card)
    {
        foreach (var view in _views)
        {
            view.CardPlayed(player, card);
        }
    }

    public void PushChatStamp(Battle_Player player, int stampNo)
    {
        foreach (var view in _views)
        {
            view.PushChatStamp(player, stampNo);
        }
    }

    public void LastKingFalls(Battle_StageUnit king)
    {
        foreach (var view in _views)
        {
            view.LastKingFalls(king);
        }
    }

    public void BossDefeated(Battle_StageUnit boss)
    {
        foreach (var view in _views)
        {
            view.BossDefeated(boss);
        }
    }

    public void TitleUnitDefeated(Battle_StageUnit unit)
    {
        foreach (var view in _views)
        {
            view.TitleUnitDefeated(unit);
        }
    }
}
