using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// The areas in which most tap skills act. Each method either uses the skill or, without the flag, returns whether an opponent is in reach.
/// </summary>
public sealed partial class Battle_StageUnit
{
    private float TapRange => m_CurrentUnitParam.m_TapSkillAttackDamageRange;

    private float TapThrowSpeed => m_CurrentUnitParam.m_TapSkillAttackThrowSpeed;

    private float TapReactionTime => m_CurrentUnitParam.m_TapSkillReactionTime;

    private float TapReactionValue => m_CurrentUnitParam.m_TapSkillReactionValue;

    private float SearchRange => m_CurrentUnitParam.m_AttackSearchRange;

    private float ThrowRange => m_CurrentUnitParam.m_TapSkillAttackThrowRange;

    private Vec2 Facing => Vec2.Facing(m_StageUnitAnimI.GetRotate());

    /// <summary>The direction of the other side.</summary>
    private Vec2 Forward => new(0, IsFrontTeam ? 1 : -1);

    /// <summary>Where a dash or jump to the target ends.</summary>
    public Vec2 GetTapTargetPosition()
    {
        if (!m_TargetUnit.IsAlive())
        {
            return m_Pos;
        }

        return IsBeyondAttackRange(m_TargetUnit) ? StepTowards(m_TargetUnit) : m_TargetUnit.m_Pos;
    }

    /// <summary>Acts around the unit.</summary>
    private bool Burst(bool exec, SkillType type)
    {
        if (exec)
        {
            CastSkill(type, this, null, m_Pos, TapRange, 0);
        }

        return !exec && CheckAreaUnit(m_Pos, TapRange);
    }

    /// <summary>Acts at a point.</summary>
    private bool Throw(bool exec, SkillType type, Vec2 at)
    {
        if (exec)
        {
            CastSkill(type, this, null, at, TapRange, TapThrowSpeed);
        }

        return !exec && CheckAreaUnit(at, TapRange);
    }

    /// <summary>The same, but the computer waits for a target.</summary>
    private bool ThrowAtTarget(bool exec, SkillType type) => (exec || m_TargetUnit.IsAlive()) && Throw(exec, type, GetAim());

    /// <summary>Acts on all units between this one and the point.</summary>
    private bool Pierce(bool exec, SkillType type, Vec2 at, float checkedRange)
    {
        if (exec)
        {
            CastSkill(type, this, null, at, TapRange, TapThrowSpeed);
        }

        return !exec && m_TargetUnit.IsAlive() && CheckAreaUnit(at, checkedRange);
    }

    /// <summary>The target's position, or a point this many grid units ahead.</summary>
    private Vec2 GetAim(float range) => m_TargetUnit.IsAlive() ? m_TargetUnit.m_Pos : m_Pos + Facing * range * Measure.OneGridSize;

    private Vec2 GetAim() => GetAim(SearchRange);

    /// <summary>The point this many grid units away in the target's direction.</summary>
    private Vec2 GetLineEnd(float range)
    {
        var direction = m_TargetUnit.IsAlive() ? (m_TargetUnit.m_Pos - m_Pos).Normalized : Facing;
        return m_Pos + direction * range * Measure.OneGridSize;
    }

    private Vec2 GetForwardEnd() => m_Pos + Forward * ThrowRange * Measure.OneGridSize;

    private bool IsBeyondAttackRange(Battle_StageUnit unit) =>
        unit.DistanceFrom(m_Pos) > m_CurrentUnitParam.m_AttackRange * Measure.OneGridSize;

    /// <summary>The attack range counts as world units here, so the point may be behind the target.</summary>
    private Vec2 StepTowards(Battle_StageUnit target) => m_Pos + (target.m_Pos - m_Pos).Normalized * m_CurrentUnitParam.m_AttackRange;

    private void PlayTapSE(eSkillSE moment) => PlaySE(m_StageUnitAnimI.GetSkillSE((int)eSkillMode.TAP, (int)moment));

    private void ShowAtBody(string effectName) => CreateEffectOneShot(effectName, GetPosBody());
}
