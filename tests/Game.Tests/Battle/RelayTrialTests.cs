using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

public sealed class RelayTrialTests
{
    [Theory]
    [InlineData(1, 2)]
    [InlineData(2, 2)]
    [InlineData(3, 4)]
    [InlineData(12, 2)]
    public void Everybody_sees_the_same_battle_over_bad_lines(int seed, int people)
    {
        Assert.Null(new RelayTrial(seed, people).Play());
    }
}
