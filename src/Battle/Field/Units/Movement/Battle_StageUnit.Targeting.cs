using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Which unit it walks towards, and which it attacks. Of several at the same distance, the first in the list is chosen.</summary>
public sealed partial class Battle_StageUnit
{
    private const float FarAway = 9999999;

    // A king, guard or healer with less than this share of hit points makes its attacker count as this many more.
    private const float WeakShare = 0.3f;
    private const int WeakWeight = 3;
    private const int ProvocationThreshold = 2;

    /// <summary>The unit it attacks; also overrides its destination.</summary>
    public Battle_StageUnit? m_TargetUnit;

    /// <summary>The first unit it attacked.</summary>
    public Battle_StageUnit? m_FirstAttackUnit { get; private set; }

    /// <summary>The tower that the unit walks towards; null without one.</summary>
    public Battle_StageUnit? GetTargetUnit()
    {
        var opponents = m_Player.GetOpponentTeam().GetBattleUnitList();
        var isHealing = m_CurrentUnitParam.m_AttackType == AttackType.HEAL;
        var candidates = isHealing || m_ConfusionTime > 0 ? m_Player.GetMyTeam().GetBattleUnitList() : opponents;
        var goal = FindNearest(
            candidates,
            isHealing
                ? static (self, unit) => unit.IsTowerUnit && !unit.IsUntouchable && !unit.IsKing && self.IsWorthHealing(unit)
                : static (_, unit) => unit.IsTowerUnit && !unit.IsUntouchable);
        if (goal == null && isHealing)
        {
            goal = FindNearest(opponents, static (_, unit) => unit.IsKing);
        }

        return goal == null && Context.IsBossBattle ? FindBossGoal(opponents) : goal;
    }

    /// <summary>Clears the other unit as its target and as the ally that heals it.</summary>
    public void ClearReferencesTo(Battle_StageUnit unit)
    {
        if (m_TargetUnit == unit)
        {
            m_TargetUnit = null;
            if (unit.IsGuard && IsProvocation)
            {
                ProvocationClear();
            }
        }

        if (m_TargetHealUnit == unit)
        {
            LoseHealer(unit);
        }
    }

    /// <summary>Whether an opponent's hit circle is within the range, in grid units.</summary>
    public bool CheckAreaUnit(Vec2 pos, float range)
    {
        foreach (var unit in m_Player.GetOpponentTeam().GetStandingUnits())
        {
            if (unit.DistanceFrom(pos) < range * Measure.OneGridSize)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The same for allies other than kings, guards and healers.</summary>
    public bool CheckAreaMyUnit(Vec2 pos, float range)
    {
        foreach (var unit in m_Player.GetMyTeam().GetStandingUnits())
        {
            if (!unit.IsSpecialUnit && unit.DistanceFrom(pos) < range * Measure.OneGridSize)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whether enough opponents attack in the unit's own half to provoke them.</summary>
    public bool CheckProvocation()
    {
        var danger = 0;
        foreach (var unit in m_Player.GetOpponentTeam().GetBattleUnitListPlusConfusion())
        {
            if (!unit.IsSpecialUnit && unit.m_State == eState.ATTACK && IsInOwnHalf(unit.m_Pos))
            {
                var target = unit.m_TargetUnit;
                var isTargetWeak = target.IsAlive() && target.IsSpecialUnit && target.GetHPPer() < WeakShare;
                danger += isTargetWeak ? 1 + WeakWeight : 1;
            }
        }

        return danger > ProvocationThreshold;
    }

    private bool IsWorthHealing(Battle_StageUnit unit) => !Context.Tuning.m_HealCharHPDownCharTarget || unit.m_HpNow < unit.m_HpMax;

    /// <summary>Some attackers can't hit flying units, and others attack only leaders and towers.</summary>
    public bool IsWithinReach(M_UNIT_PARAM attacker) =>
        attacker.m_AttackType switch
        {
            AttackType.GROUND => !IsFlyUnit,
            AttackType.KING => IsSpecialUnit || IsTowerUnit,
            _ => true
        };

    /// <summary>Without any tower left, the bosses are the goal.</summary>
    private Battle_StageUnit? FindBossGoal(ReadOnlySpan<Battle_StageUnit> opponents)
    {
        var boss = FindNearest(opponents, static (_, unit) => unit.IsBoss);
        if (IsFlyUnit || m_CurrentUnitParam.m_AttackType is AttackType.ALL or AttackType.HEAL)
        {
            return boss;
        }

        if (m_CurrentUnitParam.m_AttackType == AttackType.KING)
        {
            return FindNearest(opponents, static (_, unit) => unit.IsSpecialUnit || unit.IsTowerUnit);
        }

        return boss is { IsFlyUnit: true } ? FindNearest(opponents, static (_, unit) => !unit.IsFlyUnit) : boss;
    }

    private Battle_StageUnit? FindNearest(
        ReadOnlySpan<Battle_StageUnit> units, Func<Battle_StageUnit, Battle_StageUnit, bool> qualifies)
    {
        Battle_StageUnit? nearest = null;
        var best = FarAway;
        foreach (var unit in units)
        {
            if (unit == this || !qualifies(this, unit))
            {
                continue;
            }

            var distance = unit.DistanceFrom(m_Pos);
            if (distance < best)
            {
                best = distance;
                nearest = unit;
            }
        }

        return nearest;
    }

    /// <summary>The unit to attack within this many grid units; healers count as slightly closer than they are.</summary>
    private Battle_StageUnit? FindAttackTarget(float gridRange, bool byAttackType)
    {
        var isConfusing = _specialTapSkillAttackTime > 0 && _specialTapSkillAttackType == TapSkillType.TAP_SKILL_CONFUSION_ATTACK;
        var range = gridRange * Measure.OneGridSize;
        var best = FarAway;
        Battle_StageUnit? target = null;
        Battle_StageUnit? spare = null;
        foreach (var unit in AttackCandidates())
        {
            if (unit == this || unit.IsSkillUnit || !unit.IsNormalStatus || unit.IsUntouchable || (byAttackType && !MayAttack(unit)))
            {
                continue;
            }

            var distance = unit.DistanceFrom(m_Pos);
            if (distance >= range)
            {
                continue;
            }

            distance = unit.IsHealer ? MathF.Max(distance - Context.Tuning.m_HealerAdjustLength, 0) : distance;
            if (distance >= best)
            {
                continue;
            }

            best = distance;
            if (isConfusing && unit.m_ConfusionTime > 0)
            {
                spare = unit;
            }
            else
            {
                target = unit;
            }
        }

        return target ?? spare;
    }

    private ReadOnlySpan<Battle_StageUnit> AttackCandidates() =>
        m_ConfusionTime > 0
            ? m_Player.GetMyTeam().GetBattleUnitList()
            : m_Player.GetOpponentTeam().GetBattleUnitListPlusConfusion();

    private bool MayAttack(Battle_StageUnit unit) =>
        unit.IsWithinReach(m_CurrentUnitParam) && (m_CurrentUnitParam.m_AttackType != AttackType.HEAL || !unit.IsKing);

    private bool IsInAttackRange(Battle_StageUnit unit) =>
        unit.DistanceFrom(m_Pos) < m_CurrentUnitParam.m_AttackRange * Measure.OneGridSize;
}
