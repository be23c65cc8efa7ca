using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Tap skills that move the unit: dashes, jumps and warps.</summary>
public sealed partial class Battle_StageUnit
{
    private const string WarpInEffect = "warp_in01a";
    private const float JumpHeight = 0.3f;
    private const float PoisonedJumpTime = 1.6666666f;

    private bool TapDashMove(bool exec) => TapDash(exec, eState.DASHMOVE);

    private bool TapDashMoveAttackRush(bool exec) => TapDash(exec, eState.DASHMOVE_ATTACKRUSH);

    private bool TapJumpAttackExec(bool exec)
    {
        var isWorthIt = TapJump(exec, LandWithAttack);
        if (exec)
        {
            Context.Show.AddMark(this, UnitMark.JumpAura, "tap_dash01a", GetPosBody(), 1);
        }

        return isWorthIt;
    }

    private bool TapJumpAttack2Exec(bool exec) => TapJump(exec, LandWithOtherAttack);

    private bool TapKingFollowAttackExec(bool exec)
    {
        if (exec && m_Player.m_BattleUnitList.FindLast(static unit => unit.IsKing) is { } king)
        {
            WarpTo(king.m_Pos + Forward * m_CurrentUnitParam.m_Size);
            CastSkill(SkillType.EF_TAP_SKILL_KING_FOLLOW_ATTACK, this, null, m_Pos, TapRange, 0);
        }

        return !exec && GetHPPer() < 0.3f;
    }

    /// <summary>The units that were placed together with this one jump away from it in all directions.</summary>
    private bool TapSpread(bool exec)
    {
        if (!exec)
        {
            return GetHPPer() < 0.8f;
        }

        ShowAtBody(QuickEffect);
        SetSpeedUpTime(TapReactionTime, TapReactionValue);
        foreach (var unit in m_Player.m_BattleUnitList)
        {
            if (unit != this
                && unit.m_UnitInfo.RootUnitID == m_UnitInfo.RootUnitID
                && Math.Abs(unit.m_UniqNo - m_UniqNo) < m_CurrentUnitParam.m_PutCount)
            {
                unit.SetSpeedUpTime(TapReactionTime, TapReactionValue);
                var away = (unit.m_Pos - m_Pos).Normalized * TapRange * Measure.OneGridSize;
                unit.StartJump(unit.m_Pos + away, m_CurrentUnitParam.m_TapSkillContinuationTime, LandQuietly);
            }
        }

        return false;
    }

    private bool TapDash(bool exec, eState state)
    {
        var end = GetLeapEnd();
        if (!exec)
        {
            return m_TargetUnit.IsAlive() && CheckAreaUnit(end, SearchRange);
        }

        PlayTapSE(eSkillSE.ATTACK);
        var row = m_CurrentUnitParam;
        StartDash(state, end, TapReactionTime);
        if (state == eState.DASHMOVE)
        {
            ShowAtBody("tap_durn_mazuru_skill");
            _dashAura = CreateSkill(SkillType.EF_DASH_AURA, this, null, m_Pos, row.m_AttackDamageRange, row.m_AttackThrowSpeed);
        }
        else
        {
            _tapSkillRushAura = CreateSkill(
                SkillType.EF_TAPSKILL_RUSH_AURA, this, null, m_Pos, row.m_AttackDamageRange, row.m_AttackThrowSpeed);
        }

        return false;
    }

    internal void StartDash(eState state, Vec2 end, float seconds)
    {
        SetState(state);
        _dash = new Leap(m_Pos, end, seconds == 0 ? 1 : seconds);
    }

    private bool TapJump(bool exec, int nextSkill)
    {
        if (!exec)
        {
            return HasOpponentInSight();
        }

        if (nextSkill != LandWithOtherAttack)
        {
            CreateEffectOneShot("tap_jump_skill01a", m_Pos);
        }

        StartJump(GetLeapEnd(), TapReactionTime, nextSkill);
        SetPhysicsObject(m_CurrentUnitParam, MoveType.SKY);
        return false;
    }

    private Vec2 GetLeapEnd() => m_TargetUnit.IsAlive() ? GetTapTargetPosition() : GetAim();

    internal void StartJump(Vec2 end, float seconds, int nextSkill)
    {
        SetState(eState.JUMP);
        _jump = new Leap(m_Pos, end, GetJumpTime(seconds));
        _jumpNextSkill = nextSkill;
    }

    /// <summary>As with walking, a slow-down counts twice, except that poison replaces it once.</summary>
    private float GetJumpTime(float seconds)
    {
        var time = seconds == 0 ? 1 : seconds;
        time = m_PoisonTime > 0 ? time * PoisonedJumpTime : DividedBy(time, SpeedDownFactor);
        time = m_FreezeTime > 0 ? DividedBy(time, m_FreezeValue) : time;
        time = DividedBy(time, SpeedUpFactor);
        return DividedBy(time, SpeedDownFactor);
    }

    private static float DividedBy(float time, float speed) => speed == 0 ? time : time / speed;

    private void WarpTo(Vec2 pos)
    {
        SetMoveState();
        m_TargetUnit = null;
        CreateEffectOneShot(WarpInEffect, m_Pos);
        OutPosChangeDirect(pos);
        CreateEffectOneShot("warp_out01a", m_Pos);
    }
}
