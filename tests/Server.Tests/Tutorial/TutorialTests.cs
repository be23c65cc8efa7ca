using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class TutorialTests
{
    private readonly GameTables _tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);

    [Theory]
    [InlineData(eTutorial.SKILLUP_REWARD, eTutorial.SKILLUP)]
    [InlineData(eTutorial.CLASSUP_REWARD, eTutorial.CLASSUP)]
    public void Items_for_a_lesson_are_given_once_and_in_order(eTutorial before, eTutorial lesson)
    {
        var tutorial = new Tutorial(new Rewards(_tables, new Random(7)));
        var player = new NewPlayers(_tables).Create("Rita", eLanguage.EN);
        Assert.Empty(tutorial.Enter(player, lesson));
        Assert.Equal((int)eTutorial.START, player.Profile.m_TutorialFlag);

        player.Profile.m_TutorialFlag = (int)before;
        Assert.NotEmpty(tutorial.Enter(player, lesson));
        Assert.Empty(tutorial.Enter(player, lesson));
        Assert.Equal((int)lesson, player.Profile.m_TutorialFlag);
    }

    [Fact]
    public void The_first_capsule_always_contains_a_unit()
    {
        for (var seed = 0; seed < 10; seed++)
        {
            var player = new NewPlayers(_tables).Create("Rita", eLanguage.EN);
            player.Profile.m_TutorialFlag = (int)eTutorial.CAPUSEL;
            BattleRewards.GrantCapsule(player);
            var given = new BattleRewards(new Rewards(_tables, new Random(seed))).OpenCapsule(player, 0, withEnergy: false);
            Assert.Contains(given, reward => reward.IsUnit);
        }
    }
}
