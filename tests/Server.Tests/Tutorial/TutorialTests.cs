using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class TutorialTests
{
    private readonly GameTables _tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);
    private readonly Rewards _rewards;
    private readonly PresentBox _presents;

    public TutorialTests()
    {
        _rewards = new Rewards(_tables, new Random(7));
        _presents = new PresentBox(new Database(":memory:"), _rewards);
    }

    [Theory]
    [InlineData(eTutorial.SKILLUP_REWARD, eTutorial.SKILLUP)]
    [InlineData(eTutorial.CLASSUP_REWARD, eTutorial.CLASSUP)]
    public void Items_for_a_lesson_are_given_once_and_in_order(eTutorial before, eTutorial lesson)
    {
        var tutorial = new Tutorial(_rewards, _presents);
        var player = new NewPlayers(_tables).Create("Rita", eLanguage.EN);
        Assert.Empty(tutorial.Enter(player, lesson));
        Assert.Equal((int)eTutorial.START, player.Profile.m_TutorialFlag);

        player.Profile.m_TutorialFlag = (int)before;
        Assert.NotEmpty(tutorial.Enter(player, lesson));
        Assert.Empty(tutorial.Enter(player, lesson));
        Assert.Equal((int)lesson, player.Profile.m_TutorialFlag);
    }

    [Theory]
    [InlineData(eTutorial.START, 1)]
    [InlineData(eTutorial.CAPUSEL, 1)]
    [InlineData(eTutorial.SKILLUP, 1)]
    [InlineData(eTutorial.CLASSUP_END, 0)]
    public void Whoever_skips_lessons_finds_their_gifts_among_the_presents(eTutorial stage, int expected)
    {
        var player = new NewPlayers(_tables).Create("Rita", eLanguage.EN);
        player.Profile.m_TutorialFlag = (int)stage;
        var tutorial = new Tutorial(_rewards, _presents);
        tutorial.Enter(player, eTutorial.FINISH);
        tutorial.Enter(player, eTutorial.FINISH);
        Assert.Equal(expected, _presents.Page(player.ID, isReceived: false, 0).Presents.Count);
        Assert.Equal(stage <= eTutorial.CAPUSEL, _presents.Page(player.ID, isReceived: false, 0).Presents.Any(IsUnitIn));

        static bool IsUnitIn(PRESENT_DATA present)
        {
            present.m_T_PRESENT.JsonToArray();
            return present.m_T_PRESENT.m_ApplyTypeArray.Any(type => type is eApplyType.UNIT or eApplyType.UNIT_CLASS);
        }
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
