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

    [Fact]
    public void A_crowd_that_sends_all_it_can_disturbs_nobody()
    {
        var trial = new RelayTrial(seed: 4, people: 2, crowd: 8);
        Assert.Null(trial.Play());
        Assert.Empty(trial.Lost);
    }

    /// <summary>Otherwise there would be two battles with two winners.</summary>
    [Theory]
    [InlineData(5, 2)]
    [InlineData(6, 4)]
    public void Who_is_away_for_too_long_ends_no_battle_of_their_own(int seed, int people)
    {
        var trial = new RelayTrial(seed, people, absence: 700);
        Assert.Null(trial.Play());
        Assert.Equal([trial.Absentee], trial.Lost);
    }
}
