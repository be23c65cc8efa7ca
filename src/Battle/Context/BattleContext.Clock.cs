using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The battle clock, counted in ticks, and the part of each tick that runs before players and units.</summary>
public sealed partial class BattleContext
{
    /// <summary>Seconds from the start to time up.</summary>
    public const float DEF_TIME = 180;

    /// <summary>Seconds left when action power begins to recover twice as fast, which players are told at that moment.</summary>
    public const float DoublePowerTime = 60;

    /// <summary>Seconds after time up within which leaders who are already falling still fall. Nothing may hold up the end for longer.</summary>
    private const float LastFalls = 2;

    private const float BossKingMoveTime = 60;
    private const int WorldIterations = 10;

    private int _startTick;
    private float _nowDispTime;

    public eBattlePhase Phase { get; private set; } = eBattlePhase.Opening;

    /// <summary>Ticks since the battle was set up.</summary>
    public int Ticks { get; private set; }

    /// <summary>Holds the clock at its start, for the tutorial.</summary>
    public bool m_TimePause { get; set; }

    /// <summary>Keeps the battle running when time is up, as the tutorial first shows a message.</summary>
    public bool HoldsTimeUp { get; set; }

    /// <summary>Whether units and players act.</summary>
    public bool IsBattle => Phase is eBattlePhase.Main or eBattlePhase.ResultDelay;

    /// <summary>Whether action power recovers 1.5 times as fast.</summary>
    public bool IsSpeed1_5Time { get; private set; }

    /// <summary>Whether action power recovers twice as fast.</summary>
    public bool IsSpeed2Time { get; private set; }

    /// <summary>Ends the opening.</summary>
    public void BattleStart()
    {
        Phase = eBattlePhase.Main;
        _startTick = Ticks;
        foreach (var team in (ReadOnlySpan<Battle_PlayerTeam>)[FrontTeam, BackTeam])
        {
            foreach (var unit in team.GetBattleUnitList())
            {
                unit.BattleStart();
            }
        }
    }

    /// <summary>Called when the last units have fallen and the result can be shown.</summary>
    public void BattleEnd() => Phase = eBattlePhase.Over;

    /// <summary>Runs one tick.</summary>
    /// <param name="inputs">Each player's commands, by player number.</param>
    public void Tick(IReadOnlyList<List<SyncCommand>> inputs)
    {
        World.CarryOutRemovals();
        Referee?.BeginTick();
        SyncUpdate();
        foreach (var player in Players)
        {
            // The computer's side of a tag match has no input of its own.
            if (!m_TagMatchBattle || player.GetFieldSide() == eFieldSide.FRONT)
            {
                player.RunCommands(inputs[player.m_PlayerNo]);
                player.SyncUpdate();
            }
        }

        World.Step(Measure.FixedDeltaTime);
    }

    /// <summary>The first part of every tick. The players' commands follow, then the units.</summary>
    public void SyncUpdate()
    {
        Ticks++;
        Info.m_BattleTime += Measure.FixedDeltaTime;
        switch (Phase)
        {
            case eBattlePhase.Main:
                UpdateMain();
                break;
            case eBattlePhase.ResultDelay:
                UpdateDeathDelays();
                break;
        }
    }

    /// <summary>Seconds since the battle started.</summary>
    public float SyncGetTimer()
    {
        if (m_TimePause)
        {
            _startTick = Ticks;
        }

        return (Ticks - _startTick) / Measure.TicksPerSecond;
    }

    /// <summary>Seconds left.</summary>
    public float GetDispTime() => DEF_TIME - GetElapsed();

    /// <summary>Negative during the last second and before the start, when players can't act.</summary>
    public float GetNowDispTime() => _nowDispTime - 1;

    /// <summary>The bosses of a tag match fight like kings while more than this many seconds are left.</summary>
    public float GetBossKingMoveTime() => BossKingMoveTime;

    /// <summary>Extends the battle, at most by the time already played.</summary>
    public void AddTime(float seconds) => _startTick = Math.Min(_startTick + (int)(seconds * Measure.TicksPerSecond), Ticks);

    private float GetElapsed() => Tuning.m_TimeStop ? 0 : SyncGetTimer();

    private void UpdateMain()
    {
        var elapsed = GetElapsed();
        _nowDispTime = DEF_TIME - elapsed;
        UpdateCollisionScale();
        foreach (var gimmick in GimmickList)
        {
            gimmick.exec();
        }

        IsSpeed2Time = elapsed >= DEF_TIME - DoublePowerTime;
        IsSpeed1_5Time = !IsSpeed2Time && Settings.DoubleTimeEvent && elapsed >= DEF_TIME - 120;
        if (_nowDispTime < 0 && !HoldsTimeUp && (_nowDispTime < -LastFalls || !Players.Exists(player => player.HasFallingLeader)))
        {
            JudgeTimeUp();
        }

        GroundWorld.Update(WorldIterations);
        SkyWorld.Update(WorldIterations);
    }
}
