using System.Text.RegularExpressions;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The end of a season, as shown to the player.</summary>
public sealed class SeasonResultTests : OfflineGameTests
{
    private static Menu_RankingResultWindow Result => Home.GetPopupNode().FindBelow<Menu_RankingResultWindow>();

    private static UI_ArenaRankPerformance Medal => Home.GetPopupNode().FindBelow<UI_ArenaRankPerformance>();

    [Fact]
    public void A_season_result_shows_place_rewards_and_rank_exactly_once()
    {
        _game.ComeBackLater(hours: 24 * 7);
        OpenHome();
        SkipGardenGreeting();
        PressBack();
        Run(8);
        Assert.Equal("9th", Result.m_Ranking.Text);
        Assert.Equal(2, Result.m_ItemReward.AllBelow<Battle_ResultRewardContent>().Count());

        Result.ClickTap();
        Until(() => Medal is not null);
        Assert.Null(Result);
        Assert.Equal("Silver Shield", Medal.m_RankName.Text);

        // The new rank stays visible for a while, however often the player taps.
        Medal.ClickTap();
        Run(2);
        Assert.NotNull(Medal);
        Run(1.5);
        Medal.ClickTap();
        Until(() => Home.IsMenuTab(Scene_MenuCube.eMenu.BATTLE));
        OpenHome();
        Assert.Null(Home.GetPopupNode().FindBelow<Menu_RankingResultWindowBase>());
    }

    [Fact]
    public void A_promotion_interrupted_by_quitting_is_shown_at_home_until_it_was_seen()
    {
        OpenHome();
        Menu_RankingResultWindow.Show(
            Home.GetPopupNode(),
            new T_ARENA_RANK { m_RankID = 2 },
            [Server.Rewards.Show(eApplyType.ITEM, ITEM_ID.ENERGY_FREE, 20)],
            eRankingRewardFlag.Immediate,
            promotedValue: 5);

        Restart();
        Until(() => Result is not null);
        Assert.Equal("5\nwins!", Result.m_TextImmediateWinNum.Text);
        Until(() =>
        {
            Result?.ClickTap();
            return Medal is not null;
        });
        Assert.Equal(M_ARENA_BATTLE_LIST.Instance.FindID(2).GetName(), Medal.m_RankName.Text);

        Run(3.5);
        Restart();
        Run(2);
        Assert.Null(Result);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_result_is_shown_at_the_next_home_if_its_answer_was_lost(bool isInRanking)
    {
        _game.ComeBackLater(hours: 24 * 7);
        OpenHome();
        LoseAnswers(isInRanking ? Home.ClickRanking : Home.PopRankingResultWindow);
        Restart();
        SkipGardenGreeting();
        Run(8);
        Assert.Equal("9th", Result.m_Ranking.Text);
    }

    private void Restart()
    {
        AppPlayerPrefs.LoadData();
        OpenHome();
    }

    [Fact]
    public void A_result_from_before_the_last_season_is_shown_but_not_taken_for_the_last()
    {
        _game.ComeBackLater(hours: 24 * 7);
        _game.ComeBackLater(hours: 24 * 7);
        OpenHome();
        SkipGardenGreeting();
        Run(8);
        Assert.Equal("9th", Result.m_Ranking.Text);
        Assert.Equal(0, AppManager.UserData.m_T_ARENA_RANK.m_LastSeasonRanking);
    }

    [Fact]
    public void Without_a_result_nothing_is_shown()
    {
        OpenHome();
        Home.PopRankingResultWindow();
        Run(1);
        Assert.True(Home.IsMenuTab(Scene_MenuCube.eMenu.BATTLE));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Opening_the_ranking_after_a_seasons_end_shows_the_result(bool isOpen)
    {
        OpenHome();
        if (isOpen)
        {
            Home.ClickRanking();
            Run(1);
        }

        _game.ComeBackLater(hours: 24 * 7);
        if (isOpen)
        {
            _game.Tap("Btn_Type");
        }
        else
        {
            Home.ClickRanking();
        }

        Until(() => Result is not null);
        Run(8);
        var place = Result.m_Ranking.Text;
        Result.ClickTap();
        Until(() => Medal is not null);
        Run(3.5);
        Medal.ClickTap();
        Until(() => Medal is null);
        var ranking = Home.GetPopupNode().FindBelow<Menu_RankingWindow>();
        Assert.Equal(place, ranking.m_ResultText.Text);

        // The top players are there at once, the player's own place only with the first points.
        Assert.Equal(isOpen, ranking.m_List.Node.AllBelow<Menu_RankingContent>().Any(row => row.Node.ActiveInTree));
    }

    [Fact]
    public void The_ranking_is_only_explained_after_the_result()
    {
        _game.ComeAs(beginner: null, hoursLater: 0, (player, _) => player.Profile.m_OneshotTutorialFlag = 0);
        OpenHome();
        _game.ComeBackLater(hours: 24 * 7);
        Home.ClickRanking();
        Until(() => Result is not null);
        Run(8);
        Assert.False(Home.IsHeld);
        Result.ClickTap();
        Run(4);
        Medal.ClickTap();
        Until(() => Home.IsHeld);
        Assert.Null(Medal);
    }

    /// <summary>Some servers add it to every list until the next login, and leave it to the game to know what it was for.</summary>
    [Fact]
    public void A_promotion_that_the_server_repeats_is_shown_once_with_its_points()
    {
        _game.ComeAs(beginner: null, hoursLater: 0, (player, _) => player.Arena.m_LastSeasonRank = 0);
        OpenHome();
        ChangeAnswers("UserRanking", data => Regex.Replace(data, "(?<=\"m_RankingRewardFlag\":)0", $"{eRankingRewardFlag.Immediate:D}"));
        Home.ClickRanking();
        Run(1);
        Home.GetPopupNode().GetBelow<Menu_RankingWindow>().m_Tabs.Show(SERVER_TASK_RANK_LIST.LastSeasonTab);
        Run(1);
        var result = Assert.Single(Home.GetPopupNode().AllBelow<Menu_RankingResultWindow>());
        var before = M_ARENA_BATTLE_LIST.Instance.FindID(AppManager.UserData.m_T_ARENA_RANK.m_RankID - 1);
        Assert.Contains($"{before.m_PromotedValue}", result.m_TextImmediatePoint.Text);
    }

    [Fact]
    public void A_ranking_open_at_a_seasons_end_counts_the_members_of_the_new_rank()
    {
        _game.ComeAs(beginner: null, hoursLater: 0, (player, _) => (player.Arena.m_RankID, player.Arena.m_Point) = (5, 1));
        OpenWindow<Menu_RankingWindow>(home => home.ClickRanking());
        var now = RecordContext.Now;
        RecordContext.Now = () => now().AddDays(5);
        _game.Tap("Btn_Type");
        Until(() => Result is not null && AppManager.Server.IsIdle);
        Assert.Equal(4, AppManager.UserData.m_RANK_ARENA_RANK.m_RankID);
    }

    [Fact]
    public void An_open_home_counts_down_to_the_next_seasons_end()
    {
        OpenHome();
        var remaining = _game.World.FindFirst<Menu_BattleSeasonText>().m_SeasonText;
        Assert.Equal("4d left", remaining.Text);
        var now = RecordContext.Now;
        RecordContext.Now = () => now().AddDays(5);
        Run(5);
        Assert.Equal("6d left", remaining.Text);
    }

    /// <summary>The home may open before the server has told the new rank, and some servers only promote with the result shown there.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_two_lowest_ranks_have_no_season_until_the_player_is_promoted(bool isComingHome)
    {
        _game.ComeAs(beginner: null, hoursLater: 0, (player, _) => player.Arena.m_RankID = 2);
        OpenHome();
        Assert.Equal("---d left", _game.World.FindFirst<Menu_BattleSeasonText>().m_SeasonText.Text);
        ChangeAnswers("LoadUser", data => data.Replace("\"m_RankID\":2", "\"m_RankID\":3"));
        var (rules, answerTime) = (AppManager.Server.Rules, Time.Now + 3);
        AppManager.Server.Rules = call => call["api"] == "LoadUser" && Time.Now < answerTime ? null : rules(call);
        AppManager.UserData.LoadUserData();
        if (isComingHome)
        {
            AppManager.Instance.GoHome();
        }

        Run(5);
        var remaining = _game.World.FindFirst<Menu_BattleSeasonText>().m_SeasonText;
        Assert.Equal("4d left", remaining.Text);

        // Other servers may also demote them again.
        AppManager.UserData.m_T_ARENA_RANK.m_RankID = 2;
        Run(1);
        Assert.Equal("---d left", remaining.Text);
    }

    [Fact]
    public void A_server_that_only_knows_the_last_seasons_end_is_asked_once()
    {
        var asked = 0;
        ChangeAnswers("BattleSeasonTime", data =>
        {
            asked++;
            return Regex.Replace(data, "20[0-9]{2}", "2020");
        });
        OpenHome();
        Run(5);
        Assert.Equal(1, asked);
    }

    [Fact]
    public void A_tap_shows_all_rewards_at_once()
    {
        OpenHome();
        M_REWARD_APPLY[] rewards =
            [.. new[] { 30, 40, 120, 300, 10000 }.Select(id => Server.Rewards.Show(eApplyType.ITEM, id, 3))];
        Menu_RankingResultWindow.Show(Home.GetPopupNode(), new T_ARENA_RANK { m_RankID = 2 }, [.. rewards], eRankingRewardFlag.Immediate, 5);
        Run(0.1);
        Result.ClickTap();
        Run(1.2);
        Assert.Equal("5\nwins!", Result.m_TextImmediateWinNum.Text);
        Assert.True(Result.m_TextImmediateWinNum.Node.ActiveInTree);
        var shown = Result.m_ItemReward.AllBelow<Battle_ResultRewardContent>().ToList();
        Assert.Equal(5, shown.Count);
        Assert.All(shown, reward => Assert.True(reward.IsNext));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)]
    public void Only_players_without_rewards_see_how_to_win_some(int rewards, bool isTold)
    {
        OpenHome();
        var earlier = Enumerable.Repeat(Server.Rewards.Show(eApplyType.ITEM, ITEM_ID.COIN, 300), rewards);
        Menu_RankingResultWindow.Show(
            Home.GetPopupNode(), new T_ARENA_RANK { m_RankID = 4, m_LastSeasonRank = 4 }, [.. earlier], eRankingRewardFlag.NoChange, 0);
        Assert.Equal("Unranked", Result.m_Ranking.Text);
        Assert.Equal(isTold, Result.m_TextNoReward.Active);
    }

    /// <summary>The garden's greeting comes first.</summary>
    private void SkipGardenGreeting() => Until(() =>
    {
        foreach (var act in Home.GetPopupNode().AllBelow<Menu_LoginBonusCommon>().Where(act => act.Node.ActiveInTree))
        {
            act.ClickTap();
        }

        return Result is not null;
    });

    [Theory]
    [InlineData(37, 0, 999)]
    [InlineData(37, 1, 37)]
    [InlineData(1, 1, 1)]
    [InlineData(12045, 1, 12045)]
    public void The_digits_of_a_place_roll_to_its_value(int place, float done, int shown) => Assert.Equal(shown, PlaceRoll.At(place, done));
}
