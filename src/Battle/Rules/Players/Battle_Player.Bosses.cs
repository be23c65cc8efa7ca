using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Bosses who fight for the player.</summary>
public sealed partial class Battle_Player
{
    /// <param name="number">Counted from 0.</param>
    public void PutBoss(int number, BossInfo boss)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(new T_UNIT_DATA { m_UnitID = boss.ID, m_ClassID = boss.CLASS_LV });
        info.BattleCalcSetupLevel(boss.CLASS_LV, boss.LV, boss.SKILL_LV);
        info.ParamCalc.m_BossUnit = 1;
        info.ParamCalc.m_KingUnit = Context.BattleType == eBattleType.EVENT_DURN ? 1 : info.ParamCalc.m_KingUnit;
        if (GetEntryUnit(boss.ID) is null)
        {
            AddEntryUnits([info]);
        }

        var unit = CmdPartyAddStageUnit(info, new Vec2(boss.X, boss.Y), effect: true, hpPer: 1, hopCount: 0, tapExec: true, ext: null);
        unit.m_BossNo = number;
        unit.m_EscapeFlg = boss.EscapeFlg;
        unit.m_EscapeSpeed = boss.EscapeSpeed;
        unit.m_EscapeLimit = boss.EscapeLimit;
        unit.m_BossMoveType = boss.MoveType;
        unit.m_BossAI = boss.BossAI;
        unit.m_BossTapAI = boss.BossTapAI;
    }
}
