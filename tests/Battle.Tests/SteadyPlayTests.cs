using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class SteadyPlayTests
{
    [Fact]
    public void A_crowd_that_walks_and_pushes_allocates_nothing()
    {
        var battle = new TestBattle();
        for (var i = 0; i < 60; i++)
        {
            var isFront = i % 2 == 0;
            TestBattle.Put(
                isFront ? battle.Front : battle.Back,
                new Vec2(i % 10 * 0.4f - 2, isFront ? -2 : 2),
                row => (row.m_AttackType, row.m_AttackSearchRange, row.m_AttackRange, row.m_MoveSpeed) = (AttackType.ALL, 9, 0, 1));
        }

        // Long enough for every pool to reach its size.
        RunUnits(battle, 200);
        var before = GC.GetAllocatedBytesForCurrentThread();
        RunUnits(battle, 100);

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    /// <summary>Without the test's own way of carrying commands, which does allocate.</summary>
    private static void RunUnits(TestBattle battle, int ticks)
    {
        for (var i = 0; i < ticks; i++)
        {
            battle.Context.World.CarryOutRemovals();
            battle.Context.SyncUpdate();
            battle.Context.World.Step(Measure.FixedDeltaTime);
        }
    }
}
