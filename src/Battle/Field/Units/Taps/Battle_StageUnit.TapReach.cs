using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Shows a tap's effect while the player holds a finger on the unit. Nothing here changes the battle.</summary>
public sealed partial class Battle_StageUnit
{
    public TapReach GetTapReach() =>
        m_CurrentUnitParam.m_TapSkillType switch
        {
            TapSkillType.TAP_SKILL_FLAME_DAMAGE or TapSkillType.TAP_SKILL_ACHRO_DAMAGE or TapSkillType.TAP_SKILL_ATTACK_SPEEDUP_RANGE
                or TapSkillType.TAP_SKILL_MOVE_SPEEDDOWN or TapSkillType.TAP_SKILL_HEAL or TapSkillType.TAP_SKILL_PROVOCATION
                => CircleAt(m_Pos),
            TapSkillType.TAP_SKILL_ELECTRIC_RANGE => CircleAt(GetAim()),
            TapSkillType.TAP_SKILL_PARALYSIS2 or TapSkillType.TAP_SKILL_POISON2 or TapSkillType.TAP_SKILL_SLEEP2
                or TapSkillType.TAP_SKILL_CONFUSION2
                => CircleAt(GetAim()) with { LineEnd = GetAim() },
            TapSkillType.TAP_SKILL_BOW_THROUGH_CBT1 or TapSkillType.TAP_SKILL_BOW_THROUGH_CBT2 => LineTo(GetLineEnd(ThrowRange)),
            TapSkillType.TAP_SKILL_BOW_THROUGH_CBT3 or TapSkillType.TAP_SKILL_BOW_THROUGH_CBT4 => LineTo(GetForwardEnd()),
            TapSkillType.TAP_SKILL_DASHMOVE or TapSkillType.TAP_SKILL_SKEWER or TapSkillType.TAP_SKILL_DASHMOVE_ATTACKRUSH
                or TapSkillType.TAP_SKILL_JUMP or TapSkillType.TAP_SKILL_JUMP_ATTACK or TapSkillType.TAP_SKILL_JUMP_DIVISION
                or TapSkillType.TAP_SKILL_JUMP_ATTACK2
                => LineTo(GetLeapEnd()),
            TapSkillType.TAP_SKILL_MY_AND_FAR_HEAL when FindFarthestFriend() is var friend && friend != this
                => new TapReach { Friend = friend },
            _ => default
        };

    /// <summary>Whether a tap on the guard would provoke that opponent.</summary>
    public bool IsIntruder(Battle_StageUnit opponent) =>
        !opponent.IsSpecialUnit && !opponent.IsMissile && !opponent.IsProtectedState && IsInOwnHalf(opponent.m_Pos);

    /// <summary>
    /// Whether a healer's tap would find a unit to heal, or a guard's one to provoke. All other units can always be tapped.
    /// </summary>
    public bool HasUseForTap() =>
        IsHealer ? m_Player.GetHealTargetUnit(this, auto: false) is not null : !IsGuard || (HasIntruder() && !IsAnyOpponentProvoked());

    private bool HasIntruder()
    {
        foreach (var unit in m_Player.GetOpponentTeam().GetBattleUnitList())
        {
            if (IsIntruder(unit))
            {
                return true;
            }
        }

        return false;
    }

    private TapReach CircleAt(Vec2 center) => new(center, TapRange * Measure.OneGridSize, null, null);

    private static TapReach LineTo(Vec2 end) => new() { LineEnd = end };
}
