using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Selection of the units that the skill affects.</summary>
public sealed partial class Battle_StageSkill
{
    private const float FarAway = 99999.9f;

    /// <summary>Whether it was reflected: it then affects the other team and deals more damage.</summary>
    private bool _isReflected;

    private readonly List<Battle_StageUnit> _units = [];

    /// <summary>Units hit a short time ago.</summary>
    private readonly List<DamageUnitBuf> _pendingHits = [];

    /// <summary>The units currently selected by the row. The next call overwrites the list.</summary>
    private List<Battle_StageUnit> GetUnitList()
    {
        _units.Clear();
        if (m_SkillData.m_eSelectType == eUnitSelectType.UNSELECT)
        {
            return _units;
        }

        ForgetOldHits();
        switch (GetTeamType())
        {
            case eTeamType.OPPONENT:
                Select(m_Player.GetOpponentTeam().GetBattleUnitListPlusConfusion());
                break;
            case eTeamType.MY:
                Select(m_Player.GetMyTeam().GetBattleUnitListPlusConfusion());
                break;
            case eTeamType.ALL:
                Select(m_Player.GetMyTeam().GetBattleUnitList());
                Select(m_Player.GetOpponentTeam().GetBattleUnitList());
                break;
        }

        if (m_SkillData.m_eSelectType == eUnitSelectType.RANGE_NEAR)
        {
            KeepNearest();
        }

        return _units;
    }

    private eTeamType GetTeamType()
    {
        var team = m_SkillData.m_eTargetTeam;
        if (_isReflected && team != eTeamType.ALL)
        {
            team = team == eTeamType.OPPONENT ? eTeamType.MY : eTeamType.OPPONENT;
        }

        if (m_StageUnit.IsAlive() && m_StageUnit.m_ConfusionTime > 0)
        {
            team = team == eTeamType.OPPONENT ? eTeamType.MY : eTeamType.OPPONENT;
        }

        return team;
    }

    private void Select(ReadOnlySpan<Battle_StageUnit> candidates)
    {
        foreach (var unit in candidates)
        {
            if (IsTargetType(unit) && !IsOmitted(unit) && IsSelected(unit))
            {
                _units.Add(unit);
            }
        }
    }

    private bool IsTargetType(Battle_StageUnit unit) =>
        m_SkillData.m_eTargetType switch
        {
            eTargetType.SKY => unit.IsFlyUnit,
            eTargetType.LAND => !unit.IsFlyUnit,
            eTargetType.MASTER => CasterRow.m_AttackType != AttackType.GROUND || !unit.IsFlyUnit,
            _ => true
        };

    private bool IsOmitted(Battle_StageUnit unit) =>
        m_SkillData.m_eOmitType switch
        {
            eOmitType.OMIT_KING => unit.IsKing,
            eOmitType.OMIT_SPECIAL => unit.IsSpecialUnit,
            eOmitType.OMIT_DEFAULT_UNIT => !unit.IsSpecialUnit,
            eOmitType.OMIT_KING_AND_MY => unit.IsKing || unit == m_StageUnit,
            eOmitType.OMIT_SPECIAL_AND_MY => unit.IsSpecialUnit || unit == m_StageUnit,
            eOmitType.OMIT_MY => unit == m_StageUnit,
            _ => false
        };

    private bool IsSelected(Battle_StageUnit unit) =>
        m_SkillData.m_eSelectType switch
        {
            eUnitSelectType.NONE => true,
            eUnitSelectType.TARGET => unit == m_TargetUnit,
            eUnitSelectType.RANGE or eUnitSelectType.RANGE_NEAR => IsInRange(unit),
            eUnitSelectType.RANGE_FIRST_TIME => !WasHit(unit) && IsInRange(unit) && RememberHit(unit),
            eUnitSelectType.RANGE_WIDTH_AREA => IsOnTheWay(unit),
            _ => false
        };

    private bool IsInRange(Battle_StageUnit unit) => unit.DistanceFrom(m_NowPos) <= m_Range;

    /// <summary>Whether the unit is in the lane from the start to the current position.</summary>
    private bool IsOnTheWay(Battle_StageUnit unit)
    {
        var aside = CasterRow.m_TapSkillAttackDamageWidth * Measure.OneGridSize / 2;
        return unit.m_Pos.X > MathF.Min(m_Pos_Start.X, m_NowPos.X) - aside
            && unit.m_Pos.X < MathF.Max(m_Pos_Start.X, m_NowPos.X) + aside
            && unit.m_Pos.Y > MathF.Min(m_Pos_Start.Y, m_NowPos.Y)
            && unit.m_Pos.Y < MathF.Max(m_Pos_Start.Y, m_NowPos.Y);
    }

    private void KeepNearest()
    {
        Battle_StageUnit? nearest = null;
        var best = FarAway;
        foreach (var unit in _units)
        {
            var distance = unit.DistanceFrom(m_NowPos);
            if (!unit.IsFalling && distance < best)
            {
                best = distance;
                nearest = unit;
            }
        }

        _units.Clear();
        if (nearest != null)
        {
            _units.Add(nearest);
        }
    }

    private void ForgetOldHits()
    {
        for (var i = _pendingHits.Count - 1; i >= 0; i--)
        {
            var hit = _pendingHits[i];
            hit.m_Time -= Measure.FixedDeltaTime;
            if (hit.m_Time < 0)
            {
                _pendingHits.RemoveAt(i);
            }
            else
            {
                _pendingHits[i] = hit;
            }
        }
    }

    private bool WasHit(Battle_StageUnit unit)
    {
        for (var i = 0; i < _pendingHits.Count; i++)
        {
            if (_pendingHits[i].m_Unit == unit)
            {
                return true;
            }
        }

        return false;
    }

    private bool RememberHit(Battle_StageUnit unit)
    {
        _pendingHits.Add(new DamageUnitBuf { m_Unit = unit, m_Time = m_SkillData.m_Interval });
        return true;
    }
}
