using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Second attacks that summon other units.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Seconds until the next summons.</summary>
    internal float m_SubUnitTimming;

    /// <summary>Seconds until a transformed unit changes back.</summary>
    private float _shinenFlyTime;

    private void UpdateSummons()
    {
        if (!RunsOut(ref m_SubUnitTimming))
        {
            return;
        }

        m_SubUnitTimming = m_CurrentUnitParam.m_SecondAttackTiming;
        if (m_UnitInfo.CreateSubUnitInfo(nameof(M_UNIT_PARAM.m_SecondAttackSubUnitID)) is { } called)
        {
            Summon(called);
        }

        m_StageUnitAnimI.SetAttack(true, GetAttackAnimTime());
        PlaySE(m_StageUnitAnimI.GetSkillSE((int)eSkillMode.NORMAL, (int)eSkillSE.ATTACK));
    }

    private void Summon(UNIT_INFO info)
    {
        var row = m_CurrentUnitParam;
        var spacing = SubUnitGrid.SpacingOf(row.m_SecondAttackReactionValue, info);
        var grid = new SubUnitGrid(row.m_SecondAttackSubUnitCount, spacing, IsFrontTeam, shiftsFullRow: true);
        for (var i = 0; i < row.m_SecondAttackSubUnitCount; i++)
        {
            m_Player.SyncAddStageUnit(new AddUnitData(info, m_Pos + grid[i]) { _se_flag = i == 0 }, Battle_Player.NotFromHand);
        }
    }

    /// <summary>Replaces the unit by another one that continues its action.</summary>
    private void UpdateTransformation()
    {
        if (!RunsOut(ref _shinenFlyTime) || m_UnitInfo.CreateSubUnitInfo(nameof(M_UNIT_PARAM.m_SecondAttackSubUnitID)) is not { } info)
        {
            return;
        }

        CreateEffectOneShot(SmokeEffect, m_Pos);
        info.ParamCalc.m_TapSkillType = TapSkillType.TAP_SKILL_NONE;
        var successor = m_Player.CmdAddStageUnit(info, m_Pos, hpPer: GetHPPer());
        ContinueAs(successor);
        _shinenFlyTime = 0;
        ShowAtBody(SmokeEffect);
        Vanish();
    }

    /// <summary>Lets the unit that replaces this one go on with what it was doing, even if a black hole is swallowing it.</summary>
    private void ContinueAs(Battle_StageUnit successor)
    {
        successor.m_State = m_State;
        successor.m_TargetUnit = m_TargetUnit;
        successor.m_TargetPos = m_TargetPos;
        successor.m_StartPos = m_StartPos;
        successor.m_AnimScale = m_AnimScale;
    }
}
