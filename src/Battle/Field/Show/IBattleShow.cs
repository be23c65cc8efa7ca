using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Receives everything that players see and hear of a battle. Nothing is returned, so a battle runs the same with and without a window. An
/// implementation also reads the state of units and skills.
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

    /// <summary>
    /// Called when the skill has ended. The skill and its effects may then be reused, so no reference to them may be kept.
    /// </summary>
    void SkillRemoved(Battle_StageSkill skill)
    {
    }

    /// <summary>The skill has a new managed effect, the last in <see cref="Battle_StageSkill.m_Effect"/>.</summary>
    void SkillEffectAdded(Battle_StageSkill skill, EffectObjectInfo effect)
    {
    }

    /// <summary>The skill starts an effect that runs independently of it.</summary>
    /// <param name="at">See <see cref="EffectObjectInfo.m_Pos"/>.</param>
    void CreateSkillEffect(Battle_StageSkill skill, EffectInfo effect, Spot at)
    {
    }

    /// <summary>The skill starts a looping sound, which replaces the previous one.</summary>
    void StartSkillLoop(Battle_StageSkill skill, string soundName)
    {
    }

    /// <param name="atOnce">Stops immediately; otherwise the sound plays to its end once more.</param>
    void StopSkillLoop(Battle_StageSkill skill, bool atOnce)
    {
    }

    /// <summary>The damage of a hit was computed, before the target's protection is applied.</summary>
    void DamageCalculated(Battle_StageUnit attacker, Battle_StageUnit target, int damage)
    {
    }

    void SetColorAnim(Battle_StageUnit unit, ColorAnim anim)
    {
    }

    /// <summary>The command for a tap skill has arrived, on every client. The skill itself follows slightly later.</summary>
    void TapSkillOrdered(Battle_StageUnit unit)
    {
    }

    /// <summary>The unit starts the animation of its tap skill.</summary>
    void StartTapMotion(Battle_StageUnit unit)
    {
    }

    /// <summary>Shows an effect that ends on its own.</summary>
    /// <param name="facing">Direction on the field in which it points, in degrees; null for an upright effect.</param>
    void CreateEffectOneShot(string effectName, Spot at, float? facing = null)
    {
    }

    /// <summary>The same in the colour of the unit's side, as seen by the viewer.</summary>
    void CreateSideEffect(Battle_StageUnit unit, string ownEffect, string otherEffect, Spot at)
    {
    }

    /// <param name="speed">Speed of its animation.</param>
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

    /// <summary>The gimmick sets the volume continuously.</summary>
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

    /// <summary>The player plays a card, which leaves the hand for this point.</summary>
    void CardLeavesHand(Battle_Player player, UNIT_INFO card, Vec2 pos)
    {
    }

    /// <summary>The card takes effect; called on every client.</summary>
    void CardPlayed(Battle_Player player, UNIT_INFO card)
    {
    }

    /// <summary>The computer sends a chat stamp.</summary>
    void PushChatStamp(Battle_Player player, int stampNo)
    {
    }

    /// <summary>The last boss of its owner falls. An implementation that shows this pauses the lockstep meanwhile.</summary>
    void BossDefeated(Battle_StageUnit boss)
    {
    }

    /// <summary>A king, guard, healer or boss has fallen: a star flies or a counter changes.</summary>
    void TitleUnitDefeated(Battle_StageUnit unit)
    {
    }
}

/// <summary>For battles that aren't shown.</summary>
public sealed class NoShow : IBattleShow;
