using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What bosses do besides fighting.</summary>
public sealed partial class Battle_StageUnit
{
    private const float BossDivisionTimeMax = 15;
    private const int BossDivisionCount = 3;

    /// <summary>The ids of a boss and its ordinary version differ by a multiple of this.</summary>
    private const int BossIDRange = 20000;

    private const float BossTableMoveCounterSpeed = 0.3f;

    private int _bossHealerExecCount = 3;
    private float _bossDivisionTime = BossDivisionTimeMax;
    private float _bossTableMoveCounter;

    /// <summary>The next point of a boss that walks in a figure of eight.</summary>
    public Vec2 GetTableBossMove()
    {
        var degrees = _bossTableMoveCounter;
        _bossTableMoveCounter += BossTableMoveCounterSpeed;
        return new Vec2(1.5f + BattleMath.SinEx(2 * degrees), 2.5f + 0.7f * BattleMath.CosEx(degrees));
    }

    private void AIBossExec()
    {
        if (!IsBoss)
        {
            return;
        }

        switch (m_Boss.AI)
        {
            case 1:
                BossHealExec();
                break;
            case 2:
                BossRevive(FirstOfPair);
                break;
            case 3:
                BossRevive(SecondOfPair);
                break;
            case 4:
                BossTapSkillExec();
                break;
            case 100:
                BossDivision();
                break;
        }
    }

    /// <summary>Heals its side when no healer is left.</summary>
    private void BossHealExec()
    {
        if (_bossHealerExecCount <= 0 || m_HealerExecTime != 0 || HasHealer() || m_Player.GetHealTargetUnit(this, auto: true) == null)
        {
            return;
        }

        _bossHealerExecCount--;
        m_HealerExecTime = Context.Tuning.m_HealerExecTime;
        OrderTap(TapType.TAP_HEALER);
    }

    private bool HasHealer()
    {
        foreach (var unit in m_Player.GetMyTeam().GetBattleUnitList())
        {
            if (unit.IsHealer && unit._healerExecCount > 0)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Uses its tap skill as soon as it has lost hit points.</summary>
    private void BossTapSkillExec()
    {
        if (IsTapReady && m_TapCount == 0 && GetHPPer() < 1)
        {
            OrderTapSkill();
        }
    }

    /// <summary>Repeatedly summons ordinary units of its kind.</summary>
    private void BossDivision()
    {
        _bossDivisionTime -= Measure.FixedDeltaTime;
        if (_bossDivisionTime >= 0)
        {
            return;
        }

        _bossDivisionTime = BossDivisionTimeMax;
        if (M_UNIT_PARAM_DICT.Instance.Find(m_CurrentUnitParam.m_UnitID % BossIDRange) is not { } row)
        {
            return;
        }

        var info = new UNIT_INFO();
        info.SetDataParam(new T_UNIT_DATA { m_UnitID = row.m_UnitID }, row);
        info.BattleCalcSetupLevelFix(m_UnitInfo.Level);
        CreateEffectOneShot(SmokeEffect, GetPosBody());
        AddUnitsAround(m_Pos, info, BossDivisionCount, hpPer: 1, ext: null);
    }
}
