using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Jumps over other units. The code that starts a jump has already moved the body into the air.</summary>
public sealed partial class Battle_StageUnit
{
    private const int LandQuietly = 0;
    private const int LandWithAttack = 1;
    private const int LandInParts = 2;
    private const int LandWithOtherAttack = 3;

    private Leap _jump;

    /// <summary>What happens on landing.</summary>
    private int _jumpNextSkill;

    internal float JumpTimeMax => _jump.TimeMax;

    private void UnitJumpExec()
    {
        Advance(ref _jump);
        var left = Vec2.Distance(_jump.End, m_Pos);
        var done = 1 - left / _jump.Length;
        m_Height = HeightOfJump(done) * JumpHeight;
        if (left >= ShortestWay && _jump.Time > 0)
        {
            return;
        }

        SetMoveState();
        m_TargetUnit = IsProvocation ? m_TargetUnit : null;
        LandWith(_jumpNextSkill);
    }

    /// <summary>Returns the unit to the ground, however the jump ended.</summary>
    private void EndJump()
    {
        m_Height = 0;
        SetPhysicsObject(m_CurrentUnitParam);
        Context.Show.EndMark(this, UnitMark.JumpAura);
    }

    private static float HeightOfJump(float done)
    {
        var low = MathF.Max(1 - BattleMath.SinEx(180 * done), 0);
        return (1 - low * MathF.Sqrt(low)) * done;
    }

    private void LandWith(int nextSkill)
    {
        switch (nextSkill)
        {
            case LandQuietly:
                CreateEffectOneShot("tap_jump_skill01a", m_Pos);
                break;
            case LandWithAttack:
                CreateLandingAttack(SkillType.EF_TAP_SKILL_JUMP_ATTACK);
                break;
            case LandInParts:
                JumpDivision();
                break;
            case LandWithOtherAttack:
                CreateLandingAttack(SkillType.EF_TAP_SKILL_JUMP_ATTACK2);
                break;
        }
    }

    private void CreateLandingAttack(SkillType type) =>
        CastSkill(type, this, null, m_Pos, m_CurrentUnitParam.m_TapSkillAttackDamageRange, 0);

    /// <summary>Splits the unit into smaller ones.</summary>
    private void JumpDivision()
    {
        CreateEffectOneShot("tap_jump_skill01a", m_Pos);
        var parts = m_Player.GetPutPositionDivInfo(m_Player.FindKnownUnit(m_UnitInfo.ID) ?? m_UnitInfo);
        for (var i = 0; i < parts.m_Pos.Count; i++)
        {
            m_Player.SyncAddStageUnit(new AddUnitData(parts.m_SubInfo, m_Pos + parts.m_Pos[i].m_Pos) { _se_flag = i == 0 });
        }

        CreateEffectOneShot("tap_division_skill01a", GetPosBody());
        Vanish();
    }
}
