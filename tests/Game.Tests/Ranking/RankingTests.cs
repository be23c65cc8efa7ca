using System.Text.RegularExpressions;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The ranking window, and how it shows the server's lists.</summary>
public sealed class RankingTests : OfflineGameTests
{
    private static Menu_RankingWindow Window => Home.GetPopupNode().FindBelow<Menu_RankingWindow>();

    private static List<Menu_RankingContent> Rows => [.. Window.m_List.Node.AllBelow<Menu_RankingContent>().Where(row => row.Node.ActiveInTree)];

    [Fact]
    public void The_ranking_opens_at_the_player_and_shows_every_rank()
    {
        OpenWindow<Menu_RankingWindow>(home => home.Queue_Call("Pop:Ranking"));
        var own = Rows.Single(row => row.m_Player.m_Name.Text == "Marigold");
        Assert.Equal(Window.m_RankingPlate.m_Text_now.Text, M_MESSAGE_MULTI_DICT.GetRankingString(int.Parse(own.m_Text_Rank.Text)));
        Assert.Equal("Silver Shield", Window.m_Rank_DropDown.Options[Window.m_Rank_DropDown.Value].Text);
        Assert.True(Window.m_ListTypeButton.Active);

        Window.m_Rank_DropDown.Value++;
        Run(0.5);
        Assert.DoesNotContain(Rows, row => row.m_Player.m_Name.Text == "Marigold");
        Assert.False(Window.m_ListTypeButton.Active || Window.m_RankingPlate.Node.Active);

        // The list of ranks closes before the window does.
        Window.m_Rank_DropDown.Open();
        PressBack();
        Run(0.5);
        Assert.False(Window.m_Rank_DropDown.IsOpen);
        PressBack();
        Run(0.5);
        Assert.Null(Window);
    }

    [Fact]
    public void A_new_name_shows_in_the_ranking_from_which_the_player_came()
    {
        OpenWindow<Menu_RankingWindow>(home => home.ClickRanking());
        Rows.Single(row => row.m_Player.m_Name.Text == "Marigold").ClickProfile();
        Run(1);
        Home.GetPopupNode().FindBelow<Menu_Profile_UserGroup_Profile>().ClickNameChange();
        Run(1);
        var popup = Home.GetPopupNode().FindBelow<Menu_NameChangePopup>();
        popup.m_Input_NikeName.Text = "Meadow";
        popup.ClickOk();
        Run(1);
        Assert.Contains(Rows, row => row.m_Player.m_Name.Text == "Meadow");
    }

    [Fact]
    public void Players_are_listed_on_a_server_that_doesnt_describe_the_ranks()
    {
        M_ARENA_BATTLE_LIST.Instance.InitList([]);
        OpenWindow<Menu_RankingWindow>(home => home.Queue_Call("Pop:Ranking:0:5"));
        Assert.NotEmpty(Rows);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void The_two_lowest_ranks_have_no_ranking(int rank, bool hasRanking)
    {
        OpenHome();
        AppManager.UserData.m_T_ARENA_RANK.m_RankID = rank;
        Home.PopRankingWindow("");
        Run(1);
        Assert.Equal(hasRanking, Window is not null);
    }

    [Theory]
    [InlineData("Pop:Ranking:1:5", 1, "Silver Shield")]
    [InlineData("Pop:Ranking:0:1", 0, "Silver Shield")]
    [InlineData("Pop:Ranking:x:99", 0, "Living Legend")]
    public void It_opens_where_the_jump_says(string jump, int tab, string rank)
    {
        OpenWindow<Menu_RankingWindow>(home => home.Queue_Call(jump));
        Assert.Equal((tab, rank), (Window.m_Tabs.Current, Window.m_Rank_DropDown.Options[Window.m_Rank_DropDown.Value].Text));
    }

    [Theory]
    [InlineData(5, "Copper Sword", "Silver Shield")]
    [InlineData(7, "Golden Shield", "Golden Shield")]
    public void The_own_rank_follows_the_season_and_any_other_stays(int chosen, string last, string current)
    {
        OpenHome();
        Home.PopRankingWindow($"0:{chosen}");
        Run(1);
        _game.Tap("Tab_1");
        Run(1);
        Assert.Equal(last, Rank());
        _game.Tap("Tab_0");
        Run(1);
        Assert.Equal(current, Rank());

        static string Rank() => Window.m_Rank_DropDown.Options[Window.m_Rank_DropDown.Value].Text;
    }

    /// <summary>Some servers list players before they count the places.</summary>
    [Fact]
    public void Players_without_a_place_are_listed()
    {
        OpenHome();
        ChangeAnswers("UserRanking", data => Regex.Replace(data, "(?<=\"m_Ranking\":)[0-9]+", "0"));
        Home.ClickRanking();
        Run(1);
        Assert.True(Rows.Count > 1);
        Assert.All(Rows, row => Assert.False(row.m_Icon_Rank.Node.Active));
    }

    /// <summary>Servers needn't repeat the season that was asked for, and some only say where to begin.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Both_seasons_can_be_chosen_whichever_the_server_suggests(int suggested)
    {
        OpenHome();
        ChangeAnswers("UserRanking", data => Regex.Replace(data, "(?<=\"m_DefaultTab\":)[0-9]+", $"{suggested}"));
        Home.ClickRanking();
        Run(1);
        foreach (var tab in new[] { 1, 0, 1 })
        {
            _game.Tap($"Tab_{tab}");
            Run(1);
            Assert.Equal(tab, Window.m_Tabs.Current);
        }
    }

    [Fact]
    public void Returning_from_a_battle_reopens_the_list_of_its_rank()
    {
        OpenWindow<Menu_RankingWindow>(home => home.Queue_Call("Pop:Ranking:2:4"));
        var battles = Window.m_Battles.Node.AllBelow<Menu_BattleRecordContent>().Where(battle => battle.Node.ActiveInTree);
        Assert.NotEmpty(battles);
        Window.m_Rank_DropDown.Value = 0;
        Assert.Empty(battles);
        Assert.True(Window.m_Message.Active);
    }

    [Fact]
    public void Players_of_the_lowest_ranks_see_the_next_ranks_rewards()
    {
        OpenHome();
        AppManager.UserData.m_T_ARENA_RANK.m_RankID = 2;
        Home.ClickRanking();
        Run(1);
        Assert.Null(Window);
        Assert.Equal(2, Home.GetPopupNode().AllBelow<Small_Prize>().Count(prize => prize.Node.ActiveInTree));
    }

    [Theory]
    [InlineData("[20,30]", "[10,4]", "Hare Squire", "Little lantern")]
    [InlineData("[]", "[120,30]", "Gems", "Coins")]
    public void Places_can_be_rewarded_with_units_and_emblems_and_untold_types_are_items(string types, string ids, params string[] names)
    {
        OpenHome();
        ChangeAnswers("Reward", data => data.Replace("[10,10]", types).Replace("[120,30]", ids));
        Home.PopupCreate<Menu_RankingRewardWindow>().Setup(5);
        Run(1);
        var lines = Home.GetPopupNode().AllBelow<Menu_RankingRewardItem>().Where(line => line.Node.ActiveInTree);
        Assert.Equal(names, lines.Take(2).Select(line => line.m_Name.Text));
    }

    [Theory]
    [InlineData(5, "1 2 3 me 4 5 6")]
    [InlineData(1, "me 1 2 3 4 5 6")]
    [InlineData(900, "1 2 3 4 5 6")]
    public void The_own_row_uses_the_players_state_and_appears_once(int place, string shown)
    {
        // The server's list still has the player in third place.
        var answer = Enumerable.Range(1, 7).Select(i => Other(i < 3 ? i : i == 3 ? 77 : i - 1, i));
        var own = new RankingRow(new T_ARENA_RANK { m_Ranking = place }, new T_USER_PROFILE { m_UserID = 77 }, IsLastSeason: false, IsOwn: true);
        var rows = RankingRow.Of(answer, own, playerID: 77, isLastSeason: false);
        Assert.Equal(shown, string.Join(' ', rows.Select(row => row.IsOwn ? "me" : $"{row.Player.m_UserID}")));
        Assert.Equal(50, RankingRow.Of(Enumerable.Range(1, 60).Select(i => Other(i, i)), own, 77, isLastSeason: false).Count);
    }

    [Theory]
    [InlineData(1, 40, 10, 1, RankingStanding.eZone.UP, "The first goes up", "No demotion")]
    [InlineData(7, 10, 10, 7, RankingStanding.eZone.DOWN, "The first goes up", "Bottom 10% go down")]
    [InlineData(7, 35, 10, 20, RankingStanding.eZone.UP, "7th or better go up", "Bottom 10% go down")]
    [InlineData(18, 35, 10, 20, RankingStanding.eZone.STAY, "7th or better go up", "Bottom 10% go down")]
    [InlineData(19, 35, 10, 20, RankingStanding.eZone.DOWN, "7th or better go up", "Bottom 10% go down")]
    [InlineData(20, 0, 0, 20, RankingStanding.eZone.STAY, "No promotion", "No demotion")]
    public void Rank_rules_set_the_promotion_zones(
        int place, int up, int down, int members, RankingStanding.eZone zone, string promoted, string demoted)
    {
        var standing = new RankingStanding(
            new T_ARENA_RANK { m_Ranking = place, m_Point = 5 }, new M_ARENA_BATTLE { m_PromotedPer = up, m_DemotedPer = down }, members);
        Assert.Equal((zone, promoted, demoted), (standing.Zone, standing.PromotedText, standing.DemotedText));
    }

    private static RANK_DATA Other(int id, int place) =>
        new() { m_T_ARENA_RANK = new T_ARENA_RANK { m_Ranking = place }, m_T_USER_PROFILE = new T_USER_PROFILE { m_UserID = id } };
}
