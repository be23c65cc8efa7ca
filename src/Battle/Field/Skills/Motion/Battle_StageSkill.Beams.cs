namespace Quillmoor.Battle;

/// <summary>Lines from the caster to a head that flies to the target: beams that burn it, and the lines of provoked units.</summary>
public sealed partial class Battle_StageSkill
{
    private const float BeamHitInterval = 1;
    private const float BeamGrowth = 0.2f;

    private bool m_BeamHitFlg;
    private EffectObjectInfo m_BeamHitEffect;

    /// <summary>Seconds until the beam hurts again.</summary>
    private float m_BeamHitTiming;

    private float m_BeamHitMagnification = 1;

    /// <summary>Nobody holds the line, or there is nobody at its other end.</summary>
    private bool IsLineBroken => !m_StageUnit.IsAlive() || (!m_TargetUnit.IsAlive() && m_MoveSpeed <= 0);

    private void UpdateSkillBeam()
    {
        if (m_MoveSpeed > 0 && FlyAfterTarget())
        {
            HoldBeam();
        }

        if (m_TargetUnit.IsAlive() && m_BeamHitFlg)
        {
            BurnTarget();
        }

        if (m_BeamHitFlg && m_StageUnit.IsAlive() && m_TargetUnit.IsAlive()
            && m_TargetUnit.DistanceFrom(m_StageUnit.m_Pos) > CasterRow.m_AttackSearchRange * Measure.OneGridSize)
        {
            m_StageUnit.m_TargetUnit = null;
            m_StageUnit.SetMoveState();
            m_TargetUnit = null;
            m_MoveSpeed = -1;
        }

        m_IsEnd |= IsLineBroken;
    }

    /// <summary>The head has arrived. It follows its target from now on.</summary>
    private void HoldBeam()
    {
        if (!m_TargetUnit.IsAlive())
        {
            m_MoveSpeed = -1;
            return;
        }

        if (!m_BeamHitFlg && m_SkillData.m_ExtEffect.Length > 0)
        {
            m_BeamHitFlg = true;
            CreateEffect(m_SkillData.m_ExtEffect[0], m_TargetUnit.GetPosBody(), m_TargetUnit.m_Pos);
            m_BeamHitEffect = m_SkillData.m_ExtEffect[0].manage ? m_Effect[^1] : null;
        }

        if (m_BeamHitEffect != null)
        {
            m_BeamHitEffect.m_Pos = m_TargetUnit.GetPosBody();
        }
    }

    /// <summary>The longer the beam holds, the more it hurts.</summary>
    private void BurnTarget()
    {
        m_BeamHitTiming -= Measure.FixedDeltaTime;
        if (m_BeamHitTiming < 0)
        {
            var damage = BattleMath.ToInt(CalcDamage(GetAttackPower(), m_TargetUnit) * m_BeamHitMagnification);
            m_TargetUnit.SetDamage(damage, HitFlags.Ordinary, m_StageUnit, m_StageUnitID);
            m_BeamHitTiming = BeamHitInterval;
            m_BeamHitMagnification += BeamGrowth;
        }
    }

    private void UpdateSkillHateLine()
    {
        if (m_MoveSpeed > 0 && FlyAfterTarget())
        {
            m_MoveSpeed = -1;
        }

        m_IsEnd |= m_IsLoopEnd || IsLineBroken;
    }
}
