namespace Quillmoor.Battle.Tests;

public sealed class SameBattleTests
{
    [Fact]
    public void Two_battles_side_by_side_stay_the_same_bit_for_bit()
    {
        var one = new TestBattle();
        var other = new TestBattle();
        for (var tick = 1; tick <= 1000; tick++)
        {
            one.Tick();
            other.Tick();
            Assert.Equal(StateDigest.Of(one.Context), StateDigest.Of(other.Context));
        }

        Assert.Equal(1000, one.Context.Ticks);
        Assert.NotEqual(Battle_StageUnit.eState.INIT, one.FrontKing.m_State);
        Assert.NotEqual(StateDigest.Of(one.Context), StateDigest.Of(new TestBattle().Context));
    }
}
