namespace Quillmoor.Battle;

/// <summary>Movement of units that developers test.</summary>
public sealed partial class Battle_StageUnit
{
    public Vec2 m_DebugTargetPos;

    private eDebugWalk _debugMode;
    private Vec2 _debugStartPos;

    public enum eDebugWalk
    {
        Free = 0,
        Stand = 1,

        /// <summary>Walks to the target, then starts again.</summary>
        ToTarget = 2,

        /// <summary>Walks freely, but starts again once past the target.</summary>
        PastTarget = 3
    }

    public void SetupDebugInfo(eDebugWalk mode, bool attack, bool invincible, Vec2 start, Vec2 target)
    {
        _debugMode = mode;
        m_DebugAttack = attack;
        m_DebugInvincible = invincible;
        _debugStartPos = start;
        m_DebugTargetPos = target;
    }

    private Vec2 DebugAim(Vec2 aim)
    {
        switch (_debugMode)
        {
            case eDebugWalk.Stand:
                // It isn't stuck, and must not squeeze past others.
                LeavePlace();
                return m_Pos;
            case eDebugWalk.ToTarget:
                m_Pos = m_Pos.IsAt(m_DebugTargetPos) ? _debugStartPos : m_Pos;
                return m_DebugTargetPos;
            case eDebugWalk.PastTarget:
                var isPast = IsFrontTeam ? m_Pos.Y > m_DebugTargetPos.Y : m_Pos.Y < m_DebugTargetPos.Y;
                m_Pos = isPast ? _debugStartPos : m_Pos;
                return aim;
            default:
                return aim;
        }
    }
}
