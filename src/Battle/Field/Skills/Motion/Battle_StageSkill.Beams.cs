namespace Quillmoor.Battle;

/// <summary>Lines from the caster to a head that flies to the target: damaging beams, and the lines of provoked units.</summary>
public sealed partial class Battle_StageSkill
{
    private const float BeamHitInterval = 1;
    private const float BeamGrowth = 0.2f;

    private bool _hasBeamHit;
    private EffectObjectInfo? _beamHitEffect;

    /// <summary>Seconds until the beam's next hit.</summary>
    private float _beamHitTiming;

    private float _beamHitMagnification = 1;

    /// <summary>Whether the caster is dead, or the target after the head has stopped.</summary>
    private bool IsLineBroken => !m_StageUnit.IsAlive() || (!m_TargetUnit.IsAlive() && _moveSpeed <= 0);

    private void UpdateSkillBeam()
    {
        if (_moveSpeed > 0 && FlyAfterTarget())
        {
            HoldBeam();
        }

        if (m_TargetUnit.IsAlive() && _hasBeamHit)
        {
            BurnTarget(m_TargetUnit);
        }

        if (_hasBeamHit && m_StageUnit.IsAlive() && m_TargetUnit.IsAlive()
            && m_TargetUnit.DistanceFrom(m_StageUnit.m_Pos) > CasterRow.m_AttackSearchRange * Measure.OneGridSize)
        {
            m_StageUnit.m_TargetUnit = null;
            m_StageUnit.SetMoveState();
            m_TargetUnit = null;
            _moveSpeed = -1;
        }

        _isEnd |= IsLineBroken;
    }

    /// <summary>Called when the head has arrived; the beam's end then follows the target.</summary>
    private void HoldBeam()
    {
        if (!m_TargetUnit.IsAlive())
        {
            _moveSpeed = -1;
            return;
        }

        if (!_hasBeamHit && m_SkillData.m_ExtEffect.Length > 0)
        {
            _hasBeamHit = true;
            CreateEffect(m_SkillData.m_ExtEffect[0], m_TargetUnit.GetPosBody(), m_TargetUnit.m_Pos);
            _beamHitEffect = m_SkillData.m_ExtEffect[0].manage ? m_Effect[^1] : null;
        }

        if (_beamHitEffect != null)
        {
            _beamHitEffect.m_Pos = m_TargetUnit.GetPosBody();
        }
    }

    /// <summary>The damage grows with every hit.</summary>
    private void BurnTarget(Battle_StageUnit target)
    {
        _beamHitTiming -= Measure.FixedDeltaTime;
        if (_beamHitTiming < 0)
        {
            var damage = BattleMath.ToInt(CalcDamage(GetAttackPower(), target) * _beamHitMagnification);
            target.SetDamage(damage, HitFlags.Ordinary, m_StageUnit, m_StageUnitID);
            _beamHitTiming = BeamHitInterval;
            _beamHitMagnification += BeamGrowth;
        }
    }

    private void UpdateSkillHateLine()
    {
        if (_moveSpeed > 0 && FlyAfterTarget())
        {
            _moveSpeed = -1;
        }

        _isEnd |= _isLoopEnd || IsLineBroken;
    }
}
