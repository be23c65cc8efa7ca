using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

public sealed class RelayTrialTests
{
    [Theory]
    [InlineData(1, 2)]
    [InlineData(2, 2)]
    [InlineData(3, 4)]
    [InlineData(12, 2)]
    public void All_clients_see_the_same_battle_on_bad_lines(int seed, int people)
    {
        Assert.Null(new RelayTrial(seed, people).Play());
    }

    [Fact]
    public void A_flooding_crowd_doesnt_disturb_a_battle()
    {
        var trial = new RelayTrial(seed: 4, people: 2, crowd: 8);
        Assert.Null(trial.Play());
        Assert.Empty(trial.Lost);
    }

    /// <summary>Otherwise there would be two battles with two winners.</summary>
    [Theory]
    [InlineData(5, 2, 700, 1)]
    [InlineData(6, 4, 700, 1)]
    [InlineData(7, 2, 330, 5)]
    [InlineData(8, 2, 100, 12)]
    [InlineData(9, 4, 330, 5)]
    public void A_player_away_too_long_or_too_often_gets_no_separate_battle(int seed, int people, int absence, int absences)
    {
        var trial = new RelayTrial(seed, people, absence, absences);
        Assert.Null(trial.Play());
        Assert.Equal([trial.Absentee], trial.Lost);
    }
}
