using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>How each kind of skill moves, and when it ends. Heights are only drawn; nobody is chosen by them.</summary>
public sealed partial class Battle_StageSkill
{
    private const float LiftInFlight = 0.2f;

    /// <summary>A target that gets farther away in one tick than so many of its sizes has jumped, and is lost.</summary>
    private const float LostTargetSizes = 1.5f;

    /// <summary>The direction in which it flies.</summary>
    public Vec2 m_MoveVec;

    private float m_MoveLen;
    private float m_MoveAdd;

    /// <summary>Of its way, from 0 to 1.</summary>
    public float FlownPart => m_MoveLen > 0 ? m_MoveAdd / m_MoveLen : 1;

    /// <summary>World units per second; not above 0 when it doesn't move.</summary>
    private float m_MoveSpeed = -1;

    private float m_AliveTime;

    // How high it starts, and how high the middle of its target is.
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
                m_IsEnd |= m_IsLoopEnd;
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
        m_IsEnd = true;
        m_MoveSpeed = -1;
    }

    /// <summary>Straight or in an arc to a point.</summary>
    private void UpdateSkillMove()
    {
        if (m_MoveSpeed <= 0)
        {
            return;
        }

        m_MoveAdd += m_MoveSpeed * Measure.FixedDeltaTime;
        if (m_MoveAdd >= m_MoveLen)
        {
            m_MoveAdd = m_MoveLen;
            Arrive();
        }

        m_NowPos = m_Pos_Start + m_MoveVec * m_MoveAdd;
        var done = FlownPart;
        m_Height = _startHeight + (_targetHeight - _startHeight) * done + GetArc(done) + GetLift();
    }

    private float GetArc(float done)
    {
        var isFlat = m_SkillType is SkillType.SPECIAL_HIDING or SkillType.EF_TAP_SKILL_DIVE;
        return isFlat ? 0 : (m_SkillData.m_ParaboraAdj ? 0.5f : 1) * BattleMath.SinEx(done * 180) * m_SkillData.m_Parabora;
    }

    private float GetLift() => (m_SkillData.m_ParaboraAdj ? LiftInFlight : 0) + (m_SkillData.m_HeightAdj ? LiftInFlight : 0);

    /// <summary>Stays where it is for its lifetime.</summary>
    private void UpdateSkillTime()
    {
        if (m_AliveTime > 0)
        {
            m_AliveTime -= Measure.FixedDeltaTime;
        }

        if (m_AliveTime <= 0)
        {
            Arrive();
        }
    }

    /// <summary>After a moving target, and to where it was seen last.</summary>
    private void UpdateSkillHoming()
    {
        if (m_MoveSpeed > 0 && FlyAfterTarget())
        {
            Arrive();
        }
    }

    /// <summary>One tick; true on arrival.</summary>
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
        var step = m_MoveSpeed * Measure.FixedDeltaTime;
        var arrives = step > left;
        step = arrives ? left : step;
        m_MoveVec = way.Normalized;
        m_NowPos = m_Pos_Start += m_MoveVec * step;
        _startHeight += (_targetHeight - _startHeight) * (arrives ? 1 : step / left);
        m_Height = _startHeight + (m_SkillData.m_HeightAdj ? LiftInFlight : 0);
        return arrives;
    }
}
