namespace Quillmoor.Battle.Tests;

public sealed class CompoundStatsTests
{
    [Fact]
    public void A_stall_counts_once_and_drops_out_of_the_recent_window()
    {
        const int pause = 45;
        var room = new FakeRoom(clients: 2);
        var clients = LockstepClient.JoinBoth(room, seed: 1);
        LockstepClient.Run(room, clients, steps: 200);
        var (all, before) = (clients[0].Manager.Stats.m_GlobalStats, clients[0].Manager.Stats.m_GlobalStats.GetValue(CompoundStats.STALL).m_Count);
        LockstepClient.Run(room, [clients[0]], steps: pause);
        LockstepClient.Run(room, clients, steps: 30);

        Assert.Equal(before + 1, all.GetValue(CompoundStats.STALL).m_Count);
        Assert.InRange(all.GetValue(CompoundStats.STALL).m_Value, 0.9f, 1.5f);
        Assert.InRange(all.GetValue(CompoundStats.MISSED_FRAMES).m_Count, pause - 12, pause);
        LockstepClient.Run(room, clients, steps: 150);
        Assert.Equal(0, clients[0].Manager.Stats.LastWindow.GetValue(CompoundStats.MISSED_FRAMES).m_Count);
    }
}
