using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Everything that a battle lets people see and hear. Nothing comes back from here, so that a battle runs alike with and without a
/// window; whoever shows it reads the state of units and skills besides.
/// </summary>
public interface IBattleShow
{
    void UnitAdded(Battle_StageUnit unit)
    {
    }

    void UnitRemoved(Battle_StageUnit unit)
    {
    }

    void SkillAdded(Battle_StageSkill skill)
    {
    }

    /// <summary>Nobody may look at the skill and its effects any more: they can become another one's.</summary>
    void SkillRemoved(Battle_StageSkill skill)
    {
    }

    /// <summary>The skill got an effect that stays with it: the last of its <see cref="Battle_StageSkill.m_Effect"/>.</summary>
    void SkillEffectAdded(Battle_StageSkill skill, EffectObjectInfo effect)
    {
    }

    /// <summary>The skill let go of an effect that plays on its own.</summary>
    void CreateSkillEffect(Battle_StageSkill skill, EffectInfo effect, Spot at)
    {
    }

    /// <summary>The skill starts a looping sound in place of the one before.</summary>
    void StartSkillLoop(Battle_StageSkill skill, string soundName)
    {
    }

    /// <param name="atOnce">Otherwise it plays to its end once more.</param>
    void StopSkillLoop(Battle_StageSkill skill, bool atOnce)
    {
    }

    /// <summary>A hit was worked out, before anything that the target has against it takes effect.</summary>
    void DamageCalculated(Battle_StageUnit attacker, Battle_StageUnit target, int damage)
    {
    }

    void SetColorAnim(Battle_StageUnit unit, ColorAnim anim)
    {
    }

    /// <summary>The command for a tap skill has arrived, on every client. The skill follows a moment later.</summary>
    void TapSkillOrdered(Battle_StageUnit unit)
    {
    }

    /// <summary>The unit makes the gesture of its tap skill.</summary>
    void StartTapMotion(Battle_StageUnit unit)
    {
    }

    /// <summary>An effect that ends by itself, turned clockwise by so many degrees.</summary>
    void CreateEffectOneShot(string effectName, Spot at, float rotate)
    {
    }

    /// <summary>The same in the colours of the unit's side: one for the side of whoever watches, one for the others.</summary>
    void CreateSideEffect(Battle_StageUnit unit, string ownEffect, string otherEffect, Spot at)
    {
    }

    /// <param name="speed">How fast its animation runs.</param>
    void AddMark(Battle_StageUnit unit, UnitMark mark, string effectName, Spot at, float speed)
    {
    }

    void EndMark(Battle_StageUnit unit, UnitMark mark)
    {
    }

    void PlaySE(string soundName)
    {
    }

    void StartLoop(Battle_StageUnit unit, LoopSound sound, string soundName)
    {
    }

    void StopLoop(Battle_StageUnit unit, LoopSound sound)
    {
    }

    /// <summary>As loud as the gimmick says at every moment.</summary>
    void StartGimmickLoop(GimmickData gimmick, eBTSEID sound)
    {
    }

    void StopGimmickLoop(GimmickData gimmick)
    {
    }

    void SetTremor(float strength)
    {
    }

    void PushMessage_Damage(Battle_StageUnit unit, int damage)
    {
    }

    void PushMessage_Heal(Battle_StageUnit unit, int heal)
    {
    }

    void PushMessage_PlusCost(Battle_Player player, Spot at, int points)
    {
    }

    /// <summary>The player plays a card, which leaves the hand for that point.</summary>
    void CardLeavesHand(Battle_Player player, UNIT_INFO card, Vec2 pos)
    {
    }

    /// <summary>The card takes effect, on every client.</summary>
    void CardPlayed(Battle_Player player, UNIT_INFO card)
    {
    }

    /// <summary>The computer says something.</summary>
    void PushChatStamp(Battle_Player player, int stampNo)
    {
    }

    /// <summary>The last boss of its owner falls. Whoever shows it pauses the lockstep for as long as that takes.</summary>
    void BossDefeated(Battle_StageUnit boss)
    {
    }

    /// <summary>A king, guard, healer or boss has fallen: a star flies, or a counter moves.</summary>
    void TitleUnitDefeated(Battle_StageUnit unit)
    {
    }
}

/// <summary>Nobody watches.</summary>
public sealed class NoShow : IBattleShow;
