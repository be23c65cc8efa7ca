using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Forwards the battle's events to all views below a node: every component that implements <see cref="IBattleShow"/>.</summary>
/// <param name="isHurrying">While a late spectator's battle catches up, short events aren't shown.</param>
public sealed class BattleShows(Node scene, Func<bool>? isHurrying = null) : IBattleShow
{
    private readonly IBattleShow[] _views = [.. scene.AllBelow<IBattleShow>()];

    public void UnitAdded(Battle_StageUnit unit) => Each(view => view.UnitAdded(unit));

    public void UnitRemoved(Battle_StageUnit unit) => Each(view => view.UnitRemoved(unit));

    public void SkillAdded(Battle_StageSkill skill) => Each(view => view.SkillAdded(skill));

    public void SkillRemoved(Battle_StageSkill skill) => Each(view => view.SkillRemoved(skill));

    public void SkillEffectAdded(Battle_StageSkill skill, EffectObjectInfo effect) => Each(view => view.SkillEffectAdded(skill, effect));

    public void CreateSkillEffect(Battle_StageSkill skill, EffectInfo effect, Spot at) =>
        Briefly(view => view.CreateSkillEffect(skill, effect, at));

    public void StartSkillLoop(Battle_StageSkill skill, string soundName) => Each(view => view.StartSkillLoop(skill, soundName));

    public void StopSkillLoop(Battle_StageSkill skill, bool atOnce) => Each(view => view.StopSkillLoop(skill, atOnce));

    public void DamageCalculated(Battle_StageUnit attacker, Battle_StageUnit target, int damage) =>
        Briefly(view => view.DamageCalculated(attacker, target, damage));

    /// <summary>Hits and taps pass; all others last until something ends them.</summary>
    public void SetColorAnim(Battle_StageUnit unit, ColorAnim anim)
    {
        if (anim is ColorAnim.DAMAGE or ColorAnim.DAMAGE_KING or ColorAnim.TAP_START or ColorAnim.TAP_EXECUTE_ON)
        {
            Briefly(view => view.SetColorAnim(unit, anim));
        }
        else
        {
            Each(view => view.SetColorAnim(unit, anim));
        }
    }

    public void TapSkillOrdered(Battle_StageUnit unit) => Briefly(view => view.TapSkillOrdered(unit));

    public void StartTapMotion(Battle_StageUnit unit) => Briefly(view => view.StartTapMotion(unit));

    public void CreateEffectOneShot(string effectName, Spot at, float? facing) =>
        Briefly(view => view.CreateEffectOneShot(effectName, at, facing));

    public void CreateSideEffect(Battle_StageUnit unit, string ownEffect, string otherEffect, Spot at) =>
        Briefly(view => view.CreateSideEffect(unit, ownEffect, otherEffect, at));

    public void AddMark(Battle_StageUnit unit, UnitMark mark, string effectName, Spot at, float speed) =>
        Each(view => view.AddMark(unit, mark, effectName, at, speed));

    public void EndMark(Battle_StageUnit unit, UnitMark mark) => Each(view => view.EndMark(unit, mark));

    public void PlaySE(string soundName) => Briefly(view => view.PlaySE(soundName));

    public void StartLoop(Battle_StageUnit unit, LoopSound sound, string soundName) => Each(view => view.StartLoop(unit, sound, soundName));

    public void StopLoop(Battle_StageUnit unit, LoopSound sound) => Each(view => view.StopLoop(unit, sound));

    public void StartGimmickLoop(GimmickData gimmick, eBTSEID sound) => Each(view => view.StartGimmickLoop(gimmick, sound));

    public void StopGimmickLoop(GimmickData gimmick) => Each(view => view.StopGimmickLoop(gimmick));

    public void SetTremor(float strength) => Briefly(view => view.SetTremor(strength));

    public void PushMessage_Damage(Battle_StageUnit unit, int damage) => Briefly(view => view.PushMessage_Damage(unit, damage));

    public void PushMessage_Heal(Battle_StageUnit unit, int heal) => Briefly(view => view.PushMessage_Heal(unit, heal));

    public void PushMessage_PlusCost(Battle_Player player, Spot at, int points) =>
        Briefly(view => view.PushMessage_PlusCost(player, at, points));

    public void CardLeavesHand(Battle_Player player, UNIT_INFO card, Vec2 pos) => Each(view => view.CardLeavesHand(player, card, pos));

    public void CardPlayed(Battle_Player player, UNIT_INFO card) => Each(view => view.CardPlayed(player, card));

    public void PushChatStamp(Battle_Player player, int stampNo) => Briefly(view => view.PushChatStamp(player, stampNo));

    public void BossDefeated(Battle_StageUnit boss) => Each(view => view.BossDefeated(boss));

    public void TitleUnitDefeated(Battle_StageUnit unit) => Each(view => view.TitleUnitDefeated(unit));

    private void Briefly(Action<IBattleShow> tell)
    {
        if (isHurrying?.Invoke() != true)
        {
            Each(tell);
        }
    }

    private void Each(Action<IBattleShow> tell)
    {
        foreach (var view in _views)
        {
            try
            {
                tell(view);
            }
            catch (Exception error)
            {
                // The battle and the other views must continue, or this client's battle would diverge.
                var component = (Component)view;
                component.Node.World.Faults.Report(component, error);
            }
        }
    }
}
