namespace Quillmoor.Battle;

/// <summary>How far this client lags behind the others.</summary>
internal sealed partial class SimpleSyncCore
{
    private const int m_LatenssLimit = 30;
    private const int m_LatenssCntDef = 5;
    private const int m_LatenssWaitDef = 5;

    /// <summary>Late steps, with no run of calm ones between them.</summary>
    private int m_LatenssNum;

    /// <summary>Calm steps until the late ones are forgotten.</summary>
    private int m_LatenssCnt;

    private int m_LatenssWait;

    /// <summary>Ticks that the quickest of the others is ahead.</summary>
    public int LatenessTick()
    {
        if (IsReplay)
        {
            return 0;
        }

        var own = m_Spectator ? SyncedTick : LocalPlayer.m_LastTick;
        var furthest = own;
        foreach (var player in m_ActivePlayers)
        {
            furthest = Math.Max(furthest, player.m_LastTick);
        }

        return furthest - own;
    }

    public void SetLatenss(bool late)
    {
        if (late)
        {
            m_LatenssCnt = m_LatenssCntDef;
            m_LatenssNum++;
            if (m_LatenssNum >= m_LatenssLimit || m_LatenssWait > 0)
            {
                m_LatenssWait = m_LatenssWaitDef;
            }
        }
        else if (--m_LatenssCnt < 1)
        {
            m_LatenssNum = 0;
            m_LatenssCnt = 0;
        }

        if (m_LatenssNum < m_LatenssLimit && m_LatenssWait > 0)
        {
            m_LatenssWait--;
        }
    }
}
