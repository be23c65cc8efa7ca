using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Effects of a falling unit on those around it.</summary>
public sealed partial class Battle_StageUnit
{
    private void DeadSubSkill()
    {
        var row = m_CurrentUnitParam;
        switch (row.m_DeadSkillType)
        {
            case DeadSkillType.DEADATTACK_FREEZE:
            case DeadSkillType.DEADATTACK_POISON:
            case DeadSkillType.DEADATTACK_STONE:
                foreach (var unit in m_Player.GetOpponentTeam().GetBattleUnitList())
                {
                    if (IsInDeadSkillRange(unit))
                    {
                        SetDeadSkillStatus(unit);
                    }
                }

                CreateDeadSkill(SkillType.EF_STATE_RANGE_BASE_DOWN);
                CreateDeadSkill(
                    row.m_DeadSkillType switch
                    {
                        DeadSkillType.DEADATTACK_FREEZE => SkillType.EF_STATE_RANGE_SLOW,
                        DeadSkillType.DEADATTACK_POISON => SkillType.EF_STATE_RANGE_POISON,
                        _ => SkillType.EF_STATE_RANGE_STONE
                    });
                break;
            case DeadSkillType.DEADATTACK_DAMAGE:
                foreach (var unit in m_Player.GetOpponentTeam().GetBattleUnitList())
                {
                    if (IsInDeadSkillRange(unit))
                    {
                        unit.SetDamage(row.m_DeadSkillDamageValue, HitFlags.Ordinary, this, row.m_UnitID);
                    }
                }

                CreateDeadSkill(SkillType.EF_STATE_RANGE_DAMAGE);
                break;
            case DeadSkillType.DEADATTACK_DAMAGE2:
                CreateDeadSkill(SkillType.SPECIAL_DEAD_DAMAGE);
                break;
            case DeadSkillType.DEADATTACK_SUBUNIT_HISO or DeadSkillType.DEADATTACK_SUBUNIT_ORBLING
                when m_UnitInfo.CreateSubUnitInfo(nameof(M_UNIT_PARAM.m_DeadSkillSubUnitID)) is { } called:
                AddDeadSkillUnits(called);
                break;
        }
    }

    private bool IsInDeadSkillRange(Battle_StageUnit unit) =>
        unit.DistanceFrom(m_Pos) <= m_CurrentUnitParam.m_DeadSkillRange * Measure.OneGridSize;

    private void SetDeadSkillStatus(Battle_StageUnit unit)
    {
        var row = m_CurrentUnitParam;
        switch (row.m_DeadSkillType)
        {
            case DeadSkillType.DEADATTACK_FREEZE:
                unit.SetFreezeTime(row.m_DeadSkillReactionTime, row.m_DeadSkillReactionValue);
                break;
            case DeadSkillType.DEADATTACK_POISON:
                unit.SetPoisonTime(row.m_DeadSkillReactionTime, row.m_DeadSkillDamageTiming, row.m_DeadSkillDamageValue, this);
                break;
            case DeadSkillType.DEADATTACK_STONE when !unit.IsFlyUnit:
                unit.SetStoneTime(row.m_DeadSkillReactionTime);
                break;
        }
    }

    private void CreateDeadSkill(SkillType type) => CastSkill(type, this, this, m_Pos, m_CurrentUnitParam.m_DeadSkillRange, 0);

    private void AddDeadSkillUnits(UNIT_INFO info)
    {
        var row = m_CurrentUnitParam;
        var spacing = SubUnitGrid.SpacingOf(row.m_DeadSkillReactionValue, info);
        var grid = new SubUnitGrid(row.m_DeadSkillSubUnitCount, spacing, IsFrontTeam);
        for (var i = 0; i < row.m_DeadSkillSubUnitCount; i++)
        {
            m_Player.SyncAddStageUnit(new AddUnitData(info, m_Pos + grid[i]) { _se_flag = i == 0 });
        }
    }
}
