using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>How each kind of skill moves, and when it ends. Heights are only for drawing and don't affect the choice of targets.</summary>
public sealed partial class Battle_StageSkill
{
    private const float LiftInFlight = 0.2f;

    /// <summary>A target that moves away by more than this many of its sizes in one tick has jumped, and is lost.</summary>
    private const float LostTargetSizes = 1.5f;

    /// <summary>The direction of flight.</summary>
    public Vec2 m_MoveVec;

    private float _wayLength;
    private float _wayFlown;

    /// <summary>Where the flight begins, which can be above the point at which the skill was created.</summary>
    public Spot FlightStart { get; private set; }

    /// <summary>Progress of the flight, from 0 to 1.</summary>
    public float FlownPart => _wayLength > 0 ? _wayFlown / _wayLength : 1;

    /// <summary>World units per second; 0 or less when it doesn't move.</summary>
    private float _moveSpeed = -1;

    private float _aliveTime;

    // Height of the start, and of the target's centre.
    private float _startHeight;
    private float _targetHeight;

    private void MoveExec()
    {
        switch (m_SkillData.m_eAliveType)
        {
            case AliveType.MOVE:
                UpdateSkillMove();
                break;
            case AliveType.TIME:
                UpdateSkillTime();
                break;
            case AliveType.LOOP:
                _isEnd |= _isLoopEnd;
                break;
            case AliveType.HOMING:
                UpdateSkillHoming();
                break;
            case AliveType.BOOMERANG:
                UpdateSkillLoopFlight(turns: 1);
                break;
            case AliveType.BEAM:
                UpdateSkillBeam();
                break;
            case AliveType.HATELINE:
                UpdateSkillHateLine();
                break;
            case AliveType.DRAGON:
                UpdateSkillLoopFlight(turns: 0.5f);
                break;
        }
    }

    private void Arrive()
    {
        _isEnd = true;
        _moveSpeed = -1;
    }

    /// <summary>Flies to a point, straight or in an arc.</summary>
    private void UpdateSkillMove()
    {
        if (_moveSpeed <= 0)
        {
            return;
        }

        _wayFlown += _moveSpeed * Measure.FixedDeltaTime;
        if (_wayFlown >= _wayLength)
        {
            _wayFlown = _wayLength;
            Arrive();
        }

        m_NowPos = m_Pos_Start + m_MoveVec * _wayFlown;
        var done = FlownPart;
        m_Height = _startHeight + (_targetHeight - _startHeight) * done + GetArc(done) + GetLift();
    }

    private float GetArc(float done)
    {
        var isFlat = m_SkillType is SkillType.SPECIAL_HIDING or SkillType.EF_TAP_SKILL_DIVE;
        return isFlat ? 0 : (m_SkillData.m_ParaboraAdj ? 0.5f : 1) * BattleMath.SinEx(done * 180) * m_SkillData.m_Parabora;
    }

    private float GetLift() => (m_SkillData.m_ParaboraAdj ? LiftInFlight : 0) + (m_SkillData.m_HeightAdj ? LiftInFlight : 0);

    /// <summary>Stays in place for its lifetime.</summary>
    private void UpdateSkillTime()
    {
        if (_aliveTime > 0)
        {
            _aliveTime -= Measure.FixedDeltaTime;
        }

        if (_aliveTime <= 0)
        {
            Arrive();
        }
    }

    /// <summary>Follows a moving target, and flies to its last position when it is gone.</summary>
    private void UpdateSkillHoming()
    {
        if (_moveSpeed > 0 && FlyAfterTarget())
        {
            Arrive();
        }
    }

    /// <summary>Moves for one tick; true on arrival.</summary>
    private bool FlyAfterTarget()
    {
        if (m_TargetUnit.IsAlive())
        {
            if (m_TargetUnit.DistanceFrom(m_LastTargetPos) > m_TargetUnit.m_CurrentUnitParam.m_Size * LostTargetSizes)
            {
                m_TargetUnit = null;
            }
            else
            {
                m_LastTargetPos = m_TargetUnit.m_Pos;
            }
        }

        var way = m_LastTargetPos - m_Pos_Start;
        var left = way.Length;
        var step = _moveSpeed * Measure.FixedDeltaTime;
        var arrives = step > left;
        step = arrives ? left : step;
        m_MoveVec = way.Normalized;
        m_NowPos = m_Pos_Start += m_MoveVec * step;
        _startHeight += (_targetHeight - _startHeight) * (arrives ? 1 : step / left);
        m_Height = _startHeight + (m_SkillData.m_HeightAdj ? LiftInFlight : 0);
        return arrives;
    }
}
