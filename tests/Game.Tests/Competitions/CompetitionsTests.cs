using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class CompetitionsTests : OfflineGameTests
{
    /// <summary>Also on servers that add to their answers neither what the player has now nor who hosts a competition.</summary>
    [Fact]
    public void After_collecting_the_prizes_a_new_competition_can_be_created()
    {
        _game.ComeBackLater(24);
        ChangeAnswers("Competitions", data => Regex.Replace(data, "\"(m_T_ITEM|m_UserProfile)\"", "\"m_Unknown\""));
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        Assert.True(window.m_ResultInfo.ActiveInTree);
        var owned = AppManager.UserData.m_T_ITEM.Sum(item => item.m_Num);
        AppPlayerPrefs.Data.m_ReadCompetitions = 1;
        Collect();

        Assert.True(AppManager.UserData.m_T_ITEM.Sum(item => item.m_Num) > owned);
        Assert.False(window.m_ResultInfo.ActiveInTree);
        Assert.Equal("", AppPlayerPrefs.Data.m_UnseenDraw);
        Assert.Equal(0, AppPlayerPrefs.Data.m_ReadCompetitions);
        var tickets = AppManager.UserData.GetHaveItemNum(ITEM_ID.HUNT_TICKET);
        window.m_Secret.Step(1);
        _game.Tap("Btn_Create");
        Run(1);
        _game.Tap("Btn_Yes");
        Run(1);
        Assert.Equal(tickets - 1, AppManager.UserData.GetHaveItemNum(ITEM_ID.HUNT_TICKET));
        Assert.True(window.m_TournamentsInfo.ActiveInTree);
        Assert.Equal(AppManager.UserData.m_T_USER_PROFILE.GetName(), window.m_Host[0].m_Name.Text);
        Assert.Equal(1, AppPlayerPrefs.Data.m_ReadCompetitions);
        _game.Tap("Btn_Copy");
        Assert.Equal(window.m_CodeText.Text, int.Parse(Devices.Keyboard.Clipboard.Text).ToString("D4"));
    }

    [Fact]
    public void Prizes_can_be_collected_once_the_last_battles_are_over()
    {
        _game.ComeBackLater(24);
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call => call.GetValueOrDefault(AppConfigParam.MODE) == "GetReward"
            ? rules(new(call) { [AppConfigParam.ID] = "0" }) with { Data = """{"m_ReturnState":4}""" }
            : rules(call);
        _game.Tap("Btn_Collect");
        Run(1.5);
        Assert.True(AppManager.Instance.IsPopupMessage());
        _game.Tap("Btn_OK_Page");
        Run(1);

        AppManager.Server.Rules = rules;
        Collect();
        Assert.False(window.m_ResultInfo.ActiveInTree);
    }

    /// <summary>The player's own place comes first, even if the server doesn't say whose it is.</summary>
    [Fact]
    public void A_winners_wreath_is_around_the_emblem_on_the_podium()
    {
        _game.ComeBackLater(24);
        ChangeAnswers("LastRanking", data => Regex.Replace(data, "(?<=\"m_Ranking\":)[0-9]+", "3").Replace("m_UserID", "m_Unknown"));
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        Run(3);
        Assert.Equal(window.m_Winners[2].Node.LocalPosition, window.m_Wreath.LocalPosition);
    }

    [Fact]
    public void Prizes_are_shown_at_the_next_home_if_their_answer_was_lost()
    {
        _game.ComeBackLater(24);
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        LoseAnswers(window.EventGetReward);
        OpenHome();
        Until(() => _game.World.FindFirst<Battle_ResultRewardWindow>() is not null);
    }

    [Fact]
    public void Prizes_can_be_collected_on_a_server_that_offers_no_new_competitions()
    {
        _game.ComeBackLater(24);
        ChangeAnswers("GetUIData", _ => "{}");
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        Assert.True(window.m_ResultInfo.ActiveInTree);
        Collect();
        Assert.False(window.m_ResultInfo.ActiveInTree);
        Assert.False(window.m_ButtonCreate.Get<Picture>().TakesTaps);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(3, true)]
    public void Without_a_ticket_the_player_learns_where_and_when_to_buy_one(int rank, bool isSold)
    {
        _game.ComeBackLater(24);
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        Collect();
        AppManager.UserData.FindHaveItemID(ITEM_ID.HUNT_TICKET).m_Num = 0;
        AppManager.UserData.m_T_ARENA_RANK.m_RankID = AppManager.UserData.m_T_ARENA_RANK.m_MaxRankID = rank;
        window.EventCreate();
        Run(1);
        _game.Tap("Btn_Yes");
        Run(1);

        var places = Home.GetPopupNode().GetBelow<Menu_LackWarningWindow>().Node.AllBelow<Menu_ItemSearchButton>()
            .Where(place => place.Node.ActiveInTree).ToArray();
        Assert.All(places, place => Assert.Equal(isSold, place.m_Group.TakesTaps));
        Assert.Equal(!isSold, places.Single(place => place.m_Text.Text.Contains('\n')).m_Text.Text.Contains("Copper Shield"));
    }

    [Fact]
    public void Competitions_can_be_entered_and_left_in_the_list()
    {
        _game.ComeBackLater(24);
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        Collect();
        _game.Tap("Tab_Find");
        Run(1);

        // The one with a code rejects a guess.
        var closed = window.Node.AllBelow<Menu_RecommendedContent>().Single(row => row.Node.ActiveInTree && row.m_Key.Active);
        closed.ClickEntry();
        Run(1);
        _game.Tap("Btn_Enter");
        Run(1);
        _game.Tap("Btn_Yes");
        Run(1);
        var popup = Home.GetPopupNode().FindBelow<Menu_PasswordInputPopup>();
        popup.m_Input_Password.Text = "0001";
        popup.ClickOk();
        Run(1);
        Assert.True(AppManager.Instance.IsPopupMessage());
        _game.Tap("Btn_OK_Page");
        Run(1);
        Home.GetPopupNode().GetBelow<Menu_GameCompetitions_information_window>().ClickClose();
        Run(1);

        EnterOpenOne(window);
        AskToLeave();
        _game.Tap("Btn_GiveUp");
        Run(1);
        Assert.False(window.m_TournamentsInfo.ActiveInTree);
    }

    /// <summary>Servers may name the participants only of the player's own competition, and the one that was left.</summary>
    [Fact]
    public void A_competition_can_be_entered_and_left_on_other_servers()
    {
        _game.ComeBackLater(24);
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        Collect();
        _game.Tap("Tab_Find");
        Run(1);
        var rules = AppManager.Server.Rules;
        JToken entered = null;
        AppManager.Server.Rules = call =>
        {
            var answer = rules(call);
            if (call["api"] != "Competitions")
            {
                return answer;
            }

            var data = JObject.Parse(answer.Data);
            switch (call[AppConfigParam.MODE])
            {
                case "GetCompeData":
                    entered = data["m_CompetitionsData"];
                    data.Remove("m_CompeParticipantData");
                    break;
                case "Participation":
                    data["m_ReturnState"] = -1;
                    break;
                case "Secession":
                    data["m_CompetitionsData"] = entered;
                    break;
            }

            return answer with { Data = data.ToString() };
        };
        EnterOpenOne(window);
        AskToLeave();
        Assert.Matches("^[1-9][0-9]*/", Home.GetPopupNode().GetBelow<Menu_GameCompetitions_information_window>().m_TextPlayerNum.Text);
        _game.Tap("Btn_GiveUp");
        Run(1);
        Assert.False(window.m_TournamentsInfo.ActiveInTree);
    }

    [Fact]
    public void A_competition_that_ends_while_the_player_leaves_shows_its_result()
    {
        _game.ComeBackLater(24);
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        Collect();
        _game.Tap("Tab_Find");
        Run(1);
        EnterOpenOne(window);
        AskToLeave();
        var now = RecordContext.Now;
        RecordContext.Now = () => now().AddDays(2);
        Run(1);
        _game.Tap("Btn_GiveUp");
        Run(1);
        Assert.Null(Home.GetPopupNode().FindBelow<Menu_GameCompetitions_information_window>());
        Assert.True(window.m_ResultInfo.ActiveInTree);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(63)]
    public void The_standings_open_at_the_players_place(int above)
    {
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        var standing = new SERVER_TASK_COMPETITIONS();
        standing.m_CompetitionsData.m_Competitions.m_EndDatetime = DateText.Write(RecordContext.Now().AddHours(1));
        standing.m_CompeParticipantData.AddRange(Enumerable.Range(0, 64).Select(place => new COMPE_PARTICIPANT
        {
            m_CompeParticipant = { m_UserID = place == above ? AppManager.UserData.m_UserID : 1 },
        }));
        window.GoToEntryWindow(standing);
        Run(0.5);
        var own = window.Node.AllBelow<Menu_ParticipatingContent>().Single(row => row.Node.ActiveInTree && row.m_Own.Active).Node;
        var fromTop = -own.LocalPosition.Y - own.Parent.LocalPosition.Y;
        Assert.InRange(fromTop, 0, own.Parent.Parent.Size.Y);
    }

    [Fact]
    public void Players_missing_in_the_standings_are_told_no_place()
    {
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        Assert.True(window.m_OwnPlace.Node.ActiveInTree);
        var standing = new SERVER_TASK_COMPETITIONS();
        standing.m_CompetitionsData.m_Competitions.m_EndDatetime = DateText.Write(RecordContext.Now().AddHours(1));
        window.GoToEntryWindow(standing);
        Assert.True(window.m_TournamentsInfo.ActiveInTree);
        Assert.False(window.m_OwnPlace.Node.ActiveInTree);
    }

    /// <summary>They are updated every ten seconds.</summary>
    [Fact]
    public void The_buttons_to_both_ends_of_the_standings_stay_while_these_are_updated()
    {
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        var list = window.m_TopUnderRoot.m_List;
        for (var second = 0; second < 12; second++)
        {
            list.VerticalPosition = second % 2 == 0 ? 0.4f : 0.6f;
            for (var part = 0; part < 10; part++)
            {
                Run(0.1);
                Assert.True(window.m_TopUnderRoot.m_TopRoot.TakesTaps);
            }
        }
    }

    [Fact]
    public void The_buttons_to_both_ends_of_the_standings_stay_away_when_somebody_joins()
    {
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        var list = window.m_TopUnderRoot.m_List;
        list.VerticalPosition = 0.5f;
        Run(3);
        ChangeAnswers("UserParticipation", data =>
        {
            var answer = JObject.Parse(data);
            var players = (JArray)answer["m_CompeParticipantData"]!;
            players.Add(players[^1].DeepClone());
            return answer.ToString();
        });
        Until(() =>
        {
            Assert.False(window.m_TopUnderRoot.m_TopRoot.TakesTaps);
            return list.VerticalPosition != 0.5f;
        });
        Run(0.1);
        Assert.False(window.m_TopUnderRoot.m_TopRoot.TakesTaps);
    }

    /// <param name="numbers">Hosts can choose from these numbers of players.</param>
    [Theory]
    [InlineData("[8,16,32,64]", 0b110_1110u)]
    [InlineData("[8,16,32,64,99]", 0b1110_1110u)]
    public void The_filter_sends_the_chosen_options(string numbers, uint sent)
    {
        _game.ComeBackLater(24);
        ChangeAnswers("GetUIData", data => data.Replace("[8,16,32,64]", numbers));
        var window = OpenWindow<Menu_GameCompetitions_window>(home => home.PopTournamentWindow());
        Collect();
        _game.Tap("Tab_Find");
        Run(1);
        _game.Tap("Btn_Filter");
        Run(1);
        _game.Tap("Btn_All");
        _game.Tap("Btn_Players_1");
        _game.Tap("Btn_OK");
        Run(1);
        Assert.Equal(sent, window.FilterFlag);
    }

    [Fact]
    public void A_link_opens_its_competition_once()
    {
        OpenHome();
        AppManager.OnDynamicLink("quillmoor://app/?tournament=999999");
        Run(2);
        Assert.NotNull(Home.GetPopupNode().FindBelow<Menu_GameCompetitions_window>());
        Assert.Equal(0, AppPlayerPrefs.TournamentID);
    }

    private void EnterOpenOne(Menu_GameCompetitions_window window)
    {
        window.Node.AllBelow<Menu_RecommendedContent>().First(row => row.Node.ActiveInTree && !row.m_Key.Active).ClickEntry();
        Run(1);
        _game.Tap("Btn_Enter");
        Run(1);
        _game.Tap("Btn_Yes");
        Run(1);
        Assert.True(window.m_TournamentsInfo.ActiveInTree);
    }

    private void AskToLeave()
    {
        _game.Tap("Btn_Info");
        Run(1);
        _game.Tap("Btn_Leave");
        Run(1);
    }

    private void Collect()
    {
        _game.Tap("Btn_Collect");
        Run(1);
        _game.Tap("Tap");
        Run(1.5);
    }
}
