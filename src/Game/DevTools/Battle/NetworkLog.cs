using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Logs every second how well a battle stays in sync with the other players.</summary>
public sealed class NetworkLog : Component
{
    private double _next;

    protected override void OnStep()
    {
        if (Time.Now >= _next)
        {
            _next = Time.Now + 1;
            var lockstep = Scene_Battle.Instance.m_SimpleSyncManager;
            var people = AppManager.GetConnectManager.Client?.RoomPlayers.Count() ?? 0;
            Log.Info(
                $"Tick {lockstep.GetNowSyncedFrames()}, {lockstep.State}, waits: {lockstep.IsWaiting}, unstable: {lockstep.IsUnstable()}, "
                + $"players in the room: {people}");
        }
    }
}
