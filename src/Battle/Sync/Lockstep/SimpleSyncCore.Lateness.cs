namespace Quillmoor.Battle;

/// <summary>How far this client lags behind the others.</summary>
internal sealed partial class SimpleSyncCore
{
    private const int LatenessLimit = 30;
    private const int LatenessCountdown = 5;
    private const int LatenessWait = 5;

    /// <summary>Number of late steps since the last run of on-time steps.</summary>
    private int _latenessCount;

    /// <summary>On-time steps left until the late ones are forgotten.</summary>
    private int _latenessCountdown;

    private int _latenessWait;

    /// <summary>Number of ticks that the fastest other client is ahead.</summary>
    public int LatenessTick()
    {
        if (IsReplay)
        {
            return 0;
        }

        var own = IsSpectator ? SyncedTick : LocalPlayer.m_LastTick;
        var furthest = own;
        foreach (var player in _activePlayers)
        {
            // For players who have left there are inputs ahead of the battle.
            if (player.IsHuman)
            {
                furthest = Math.Max(furthest, player.m_LastTick);
            }
        }

        return furthest - own;
    }

    public void SetLatenss(bool late)
    {
        if (late)
        {
            _latenessCountdown = LatenessCountdown;
            _latenessCount++;
            if (_latenessCount >= LatenessLimit || _latenessWait > 0)
            {
                _latenessWait = LatenessWait;
            }
        }
        else if (--_latenessCountdown < 1)
        {
            _latenessCount = 0;
            _latenessCountdown = 0;
        }

        if (_latenessCount < LatenessLimit && _latenessWait > 0)
        {
            _latenessWait--;
        }
    }
}
