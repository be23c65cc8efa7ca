using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Units that a stage puts on the field for the player: bosses and their companions.</summary>
public sealed partial class Battle_Player
{
    /// <param name="number">Zero-based.</param>
    public void PutBoss(int number, BossInfo boss)
    {
        var info = MakeCard(boss);
        info.ParamCalc.m_BossUnit = 1;
        if (Context.BattleType == eBattleType.EVENT_DURN || Context.m_TagMatchBattle)
        {
            info.ParamCalc.m_KingUnit = 1;
        }

        if (Put(info, boss) is { } unit)
        {
            unit.m_Boss = new BossRole(number, boss);
        }
    }

    public void PutUnit(UnitInfo unit) => Put(MakeCard(unit), unit);

    private static UNIT_INFO MakeCard(UnitInfo unit)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(new T_UNIT_DATA { m_UnitID = unit.ID, m_ClassID = unit.CLASS_LV });
        info.BattleCalcSetupLevel(unit.CLASS_LV, unit.LV, unit.SKILL_LV);
        return info;
    }

    private Battle_StageUnit? Put(UNIT_INFO info, UnitInfo place)
    {
        if (GetEntryUnit(place.ID) is null)
        {
            AddEntryUnits([info]);
        }

        return CmdPartyAddStageUnit(new AddUnitData(info, new Vec2(place.X, place.Y)));
    }
}
