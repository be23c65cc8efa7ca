using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game.Tests;

public sealed class FriendWindowTests : OfflineGameTests
{
    private const int List = 1;
    private const int Search = 2;

    [Fact]
    public void A_request_lists_who_has_given()
    {
        ChangeAnswers("List", friends => friends.Replace("Gentian", "Gentian@Moor"));
        OpenFriends();
        _game.Tap("Items/Names");
        var help = AppManager.GetHelpWindow.Get<HelpWindow>();
        Assert.True(help.Node.Active);
        Assert.Contains("Given by", help.m_Text.Text);
        Assert.EndsWith("Gentian＠Moor\nMillwright\nWren\nOld Tam", help.m_Text.Text);
    }

    [Fact]
    public void A_comebacks_energy_is_shown_with_the_players_who_took_it()
    {
        var window = OpenFriends();
        var items = Shown(window).First().m_Node_Item;
        items.Node.Active = true;
        items.SetupItemNode_Comeback(
            new TIME_LINE_GROUP { m_TimeLine = new T_TIME_LINE { m_UserID = AppManager.UserData.m_UserID, m_Value = 2 } }, window.Circle);
        Assert.Equal((true, "2", false), (items.m_Icon.Node.ActiveInTree, items.m_Shared.Text, items.m_Request.Active));
        Assert.True(items.m_Names.Node.ActiveInTree);
    }

    /// <param name="data">The answer of a server that doesn't repeat the friend.</param>
    [Theory]
    [InlineData(null)]
    [InlineData("""{"m_State":0}""")]
    [InlineData("""{"m_State":0,"m_FRIEND_DATA":{"m_T_FRIEND":[]}}""")]
    public void An_accepted_friend_appears_on_every_page(string data)
    {
        var window = OpenFriends();
        ChangeAnswers("Push", told => data ?? told);
        var friends = AppManager.UserData.m_FRIEND_INFO.m_NumFrined;
        Turn(window, List);
        _game.Tap("Lists/Tab_3");
        Run(0.5);
        _game.Tap("Btn_Accept");
        Run(1);
        Assert.Equal(friends + 1, AppManager.UserData.m_FRIEND_INFO.m_NumFrined);
        Assert.Equal("Requests received: 2", Page<Menu_FriendGroup_List>(window).m_NumText.Text);
        Assert.Contains($"{friends + 1}/50", window.m_Header.Text);

        Turn(window, 0);
        Assert.Contains("You are friends now!", Bubbles(window));
    }

    [Fact]
    public void A_player_found_by_code_can_be_asked_at_once()
    {
        var window = OpenFriends();
        var page = Find(window, "NOBODY");
        Assert.True(page.m_Text_NotFound.Active);
        Assert.False(page.m_SearchContent.Node.Active);

        page.m_InputText.Text = AppManager.UserData.m_UserCode;
        _game.Tap("Btn_Find");
        Run(0.5);
        Assert.All(page.m_SearchContent.m_Node_List, buttons => Assert.False(buttons.Active));

        // Only the button looks for another text.
        page.m_InputText.Text = "NO";
        Turn(window, List);
        Turn(window, Search);
        Assert.Equal((true, false), (page.m_SearchContent.Node.Active, page.m_Text_NotFound.Active));
    }

    /// <summary>A server may know more relations than this version, such as one that forbids requests.</summary>
    [Fact]
    public void A_player_found_with_an_unknown_relation_is_never_offered_a_request()
    {
        ChangeAnswers("Find", _ => """{"m_FindList":[{"m_T_FRIEND":{"m_ToUserID":9999999,"m_Status":9},"m_T_USER_PROFILE":{"m_UserID":9999999}}]}""");
        var page = Find(OpenFriends(), "SOMEBODY");
        Run(6);
        Assert.True(page.m_SearchContent.Node.Active);
        Assert.All(page.m_SearchContent.m_Node_List, buttons => Assert.False(buttons.Active));
    }

    /// <summary>Their accounts may be gone.</summary>
    [Fact]
    public void Profiles_that_the_server_doesnt_have_are_requested_once()
    {
        ChangeAnswers("TimeLine", _ => """{"m_TimeLineList":[{"m_AutoID":9,"m_UserID":9999999,"m_Action":700}]}""");
        var asked = 0;
        ChangeAnswers("Profile", data =>
        {
            asked++;
            return data;
        });
        var window = OpenFriends();
        Run(20);
        Assert.NotEmpty(Bubbles(window));
        Assert.Equal(1, asked);
    }

    [Fact]
    public void An_account_linked_meanwhile_can_be_searched()
    {
        var accounts = AppManager.UserData.m_T_USER_SNS;
        accounts.m_TwitterID = 0;
        var window = OpenFriends();
        accounts = AppManager.UserData.m_T_USER_SNS;
        foreach (var id in new[] { 0, 7, 0 })
        {
            accounts.m_TwitterID = id;
            Turn(window, Search);
            var tabs = Page<Menu_FriendGroup_Find>(window).m_TabList;
            Assert.Equal((id != 0, 0), (tabs.Node.Active, tabs.Current));
            if (id != 0)
            {
                tabs.Turn(1);
            }

            Turn(window, 0);
        }
    }

    /// <summary>Otherwise the button that withdraws the request would end the friendship.</summary>
    [Fact]
    public void A_player_found_who_accepts_the_request_is_shown_as_a_friend()
    {
        var hasAccepted = false;
        ChangeAnswers("List", friends => hasAccepted
            ? friends.Replace("m_ApplyingList", "m_FriendList").Replace("\"m_Status\":2", "\"m_Status\":3")
            : friends);
        var window = OpenFriends();
        var asked = window.Circle.InOrder(FriendCircle.eTAB_LIST.APPLYING, FriendCircle.eSort.TIME_STAMP).First().m_T_FRIEND.m_ToUserID;
        var profile = JObject.Parse(_game.Ask("UserProfile/Profile", [new(AppConfigParam.ID, $"{asked}")]).Data);
        var page = Find(window, (string)profile["m_ProfileUser"]!["m_UserCode"]);
        Assert.Equal("Applying", page.m_SearchContent.m_Node_List.Single(buttons => buttons.Active).Name);

        hasAccepted = true;
        Run(6);
        Assert.Equal("Friend", page.m_SearchContent.m_Node_List.Single(buttons => buttons.Active).Name);
    }

    [Fact]
    public void Strangers_have_a_menu_too()
    {
        var window = OpenFriends();
        Turn(window, List);
        _game.Tap("Lists/Tab_3");
        Run(0.5);
        _game.Tap("Btn_Who");
        Run(1);
        var menu = Home.GetPopupNode().FindBelow<Menu_FriendPop_SubMenu>();
        Assert.Equal(
            ["PROFILE", "TOURNAMENT"], menu.m_Entries.Node.AllBelow<Menu_FriendPop_Row>().Where(row => row.Node.Active).Select(row => row.Node.Name));
    }

    [Fact]
    public void Whoever_enters_a_friends_competition_leaves_the_friends_and_their_menus()
    {
        ChangeAnswers("Participation", _ => "{}");
        var window = OpenFriends();
        var friend = window.Circle.Friends.First(other => other.m_TournamentData is { m_CompetitionsID: > 0 });
        window.PopSubMenu(friend);
        Run(1);
        _game.Tap("TOURNAMENT");
        Run(1);
        Home.GetPopupNode().GetBelow<Menu_GameCompetitions_information_window>().EventEntry();
        Run(2);
        Assert.Equal(nameof(Menu_GameCompetitions_window), Home.GetPopupNode().Children.Single().Name);
    }

    /// <summary>The button to take part is grey then.</summary>
    [Theory]
    [InlineData(0, "another competition")]
    [InlineData(24, "under \"Events\"")]
    public void A_friends_competition_says_which_other_one_is_in_the_way(int hours, string reason)
    {
        _game.ComeBackLater(hours);
        var window = OpenFriends();
        var host = window.Circle.Friends.First(friend => friend.m_TournamentData?.m_UserID == friend.m_T_FRIEND.m_ToUserID);
        window.PopCompetition(host.m_TournamentData.m_CompetitionsID);
        Run(1);
        var note = Home.GetPopupNode().GetBelow<Menu_GameCompetitions_information_window>().m_TextMinimum.Text;
        Assert.Matches($"^Prizes from [0-9]+ .* {reason}$", note);
    }

    /// <summary>There is no friendship that the server could tell about.</summary>
    [Fact]
    public void The_page_of_a_player_found_by_code_opens()
    {
        const int found = 20;
        var window = OpenFriends();
        var asked = "";
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call =>
        {
            var mode = call.GetValueOrDefault(AppConfigParam.MODE);
            asked = mode == "Profile" ? call[AppConfigParam.ID] : asked;
            return rules(call) is var answer && mode == "Find"
                ? answer with { Data = $$$"""{"m_FindList":[{"m_T_USER_PROFILE":{"m_UserID":{{{found}}}}}]}""" }
                : answer;
        };
        Find(window, "SOMEBODY");
        _game.Tap("Btn_Who");
        Run(1);
        _game.Tap("PROFILE");
        Run(0.5);
        Assert.Equal($"{found}", asked);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void Two_on_two_is_offered_to_those_with_enough_friends(int friends, bool isOffered)
    {
        OpenHome();
        bool? called = null;
        var window = Home.PopupCreate<Menu_FriendPop_Battle>();
        window.Open(isMulti => called = isMulti, friends > 2);
        Run(1);
        Assert.Equal(isOffered, window.Node.FindDeep("Btn_Multi")!.ActiveInTree);
        _game.Tap(isOffered ? "Btn_Multi" : "Btn_Single");
        Assert.Equal(isOffered, called);
    }

    [Fact]
    public void A_sticker_for_all_shows_in_the_timeline()
    {
        var window = OpenFriends();
        _game.Tap("Btn_Chat");
        Run(1);
        Home.GetPopupNode().GetBelow<Menu_FriendPop_ChatMenu>().m_Stamps.Node.AllBelow<Menu_FriendPop_Row>()
            .First(row => row.m_Text.Text == "Thank you!").Click();
        Run(1);
        Assert.Contains("\"Thank you!\"", Bubbles(window));
    }

    [Fact]
    public void Earlier_notices_light_the_windows_badges_until_another_page_is_read()
    {
        Scene_MenuCube.ToastFriend = true;
        var window = OpenFriends();
        Assert.All(window.m_ToastBatchs, badge => Assert.True(badge.m_Mark.Active));
        Turn(window, List);
        Turn(window, 0);
        Assert.All(window.m_ToastBatchs, badge => Assert.False(badge.m_Mark.Active));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(List)]
    public void Rows_stay_visible_while_the_window_refreshes(int page)
    {
        var window = OpenFriends();
        Turn(window, page);
        var row = page == 0
            ? Shown(window).First().Node
            : window.Node.AllBelow<Menu_FriendListContent>().First(friend => friend.Node.ActiveInTree).Node;
        for (var i = 0; i < 120; i++)
        {
            Run(0.05);
            Assert.Equal(1, row.Get<Group>().Opacity);
        }
    }

    [Fact]
    public void A_friend_who_hasnt_played_yet_wasnt_seen_long_ago()
    {
        var friend = new FRIEND_DATA { m_T_FRIEND = { m_Status = T_FRIEND.eStatus.FRIEND } };
        Assert.Equal(new FriendPresence(FriendPresence.eKind.AWAY, ""), FriendPresence.Of(friend));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.5f)]
    public void Ages_grow_while_the_window_stays_open(float place)
    {
        var window = OpenFriends();
        Page<Menu_FriendGroup_TimeLine>(window).m_List.Get<ScrollView>().VerticalPosition = place;
        Run(1);
        var bubble = Shown(window).First(one => one.m_Datetime.Text.EndsWith("h ago", StringComparison.Ordinal));
        var (age, now) = (bubble.m_Datetime.Text, RecordContext.Now);
        RecordContext.Now = () => now().AddHours(1);
        Until(() => bubble.m_Datetime.Text != age);
    }

    [Fact]
    public void Items_from_friends_are_collected_once()
    {
        var window = OpenFriends();
        var request = AppManager.UserData.m_T_REQUEST_ITEM;
        var (item, given) = (request.m_ItemID, request.m_Value);
        var owned = AppManager.UserData.GetHaveItemNum(item);
        window.Click_RequestItem();
        Run(1);
        var requests = Home.GetPopupNode().FindBelow<Menu_RequestWindow>();
        _game.Tap("Btn_Receive");
        Run(1);
        _game.Tap("Btn_Yes");
        Run(1);
        Assert.Equal(owned + given, AppManager.UserData.GetHaveItemNum(item));
        Assert.True(requests.m_NoRequest.Active);
    }

    [Fact]
    public void Asking_for_an_item_of_yesterday_tells_of_the_new_day()
    {
        var window = OpenFriends();
        AppManager.UserData.m_T_REQUEST_ITEM = new T_REQUEST_ITEM();
        window.Click_RequestItem();
        Run(1);
        var now = RecordContext.Now;
        RecordContext.Now = () => now().AddDays(1);
        _game.Tap("Btn_Ask");
        Run(1);
        _game.Tap("Btn_Yes");
        Run(1);
        Assert.StartsWith("A new day has begun", Home.GetPopupNode().GetBelow<Menu_MessagePopup>().m_Message.Text);
    }

    [Fact]
    public void Giving_to_a_friend_is_rewarded_and_possible_once()
    {
        const string request = "Wanted: Melee chip!";
        var window = OpenFriends();
        var filter = Page<Menu_FriendGroup_TimeLine>(window).m_DropDwon;
        filter.Value = filter.Options.ToList().FindIndex(option => option.Text == "Requests");
        Run(0.5);
        var owned = AppManager.UserData.GetHaveItemNum(10010);
        Bubble(window, request).Click_ButtonR();
        Run(1);
        _game.Tap("Btn_Yes");
        Run(1);
        Assert.True(AppManager.UserData.GetHaveItemNum(10010) < owned);
        var thanks = Home.GetPopupNode().Parent.FindBelow<Battle_ResultRewardWindow>();
        Assert.NotNull(thanks);
        thanks.EndClose();
        Run(1);
        Assert.Equal("Given", Bubble(window, request).m_BtnR.GetBelow<Label>().Text);
    }

    /// <summary>Each server has its own numbers for why it refuses.</summary>
    [Theory]
    [InlineData(true, "You have given a great deal today.")]
    [InlineData(false, "This request has already ended.")]
    public void A_refused_donation_says_why(bool isText, string reason)
    {
        var window = OpenFriends();
        Choose(Page<Menu_FriendGroup_TimeLine>(window), "Requests");
        if (!isText)
        {
            M_MESSAGE_MULTI_DICT.UI.GetDictionary().Remove("mesFriend_ItemRequest_error_04");
        }

        ChangeAnswers("Donation", _ => """{"m_state":2}""");
        Bubble(window, "Wanted: Melee chip!").Click_ButtonR();
        Run(1);
        _game.Tap("Btn_Yes");
        Run(1);
        Assert.StartsWith(reason, Home.GetPopupNode().GetBelow<Menu_MessagePopup>().m_Message.Text);
    }

    [Fact]
    public void Older_entries_load_near_the_lists_end()
    {
        const int deeds = 100;
        const float leastHeight = 126;
        _game.BringFriends(5, deeds);
        var window = OpenFriends();
        var view = Page<Menu_FriendGroup_TimeLine>(window).m_List.Get<ScrollView>();
        Assert.True(view.Content.Size.Y < deeds * leastHeight);
        for (var flick = 0; flick < 6; flick++)
        {
            view.VerticalPosition = 0;
            Run(0.2);
        }

        Assert.True(view.Content.Size.Y > deeds * leastHeight);
    }

    [Fact]
    public void A_jump_to_the_next_button_skips_no_rows_when_older_ones_arrive()
    {
        const float fewRows = 700;
        _game.BringFriends(5, deeds: 100);
        var page = Page<Menu_FriendGroup_TimeLine>(OpenFriends());
        var rows = page.m_List.Get<ScrollView>().Content;
        for (var jump = 0; jump < 30; jump++)
        {
            var place = rows.LocalPosition.Y;
            page.Click_MoveJump();
            Run(0.5);
            Assert.InRange(rows.LocalPosition.Y - place, 0, fewRows);
        }
    }

    [Fact]
    public void A_filter_also_finds_entries_not_loaded_yet()
    {
        _game.BringFriends(5, deeds: 100);
        var window = OpenFriends();
        var page = Page<Menu_FriendGroup_TimeLine>(window);
        Choose(page, "Friendship");
        Assert.Contains("You are friends now!", Bubbles(window));
        Assert.False(page.m_Text_Nothing.Node.Active);

    }

    [Fact]
    public void A_filter_without_results_says_so()
    {
        _game.ComeBackLater(hours: 24 * 40);
        _game.BringFriends(1, deeds: 1);
        var window = OpenFriends();
        var page = Page<Menu_FriendGroup_TimeLine>(window);
        Assert.NotEmpty(Bubbles(window));
        Choose(page, "Gifts");
        Assert.Empty(Bubbles(window));
        Assert.StartsWith("Nothing of this kind", page.m_Text_Nothing.Text);
        Assert.True(page.m_Text_Nothing.Node.ActiveInTree);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(List)]
    public void A_friend_request_can_be_declined(int page)
    {
        var window = OpenFriends();
        Turn(window, page);
        var pending = AppManager.UserData.m_FRIEND_INFO.m_NumPending;
        if (page == List)
        {
            _game.Tap("Lists/Tab_3");
            Run(0.5);
            _game.Tap("Btn_Decline");
        }
        else
        {
            Choose(Page<Menu_FriendGroup_TimeLine>(window), "Friendship");
            Shown(window).First(bubble => bubble.m_Message_Text.Text == "You received a friend request").Click_ButtonL();
        }

        Run(1);
        Assert.Equal(pending - 1, AppManager.UserData.m_FRIEND_INFO.m_NumPending);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_friend_played_by_the_computer_joins_the_battle(bool isForAll)
    {
        var window = OpenFriends();
        var friend = window.Circle.Friends.First(other => other.m_T_FRIEND.m_ToUserID < AccountID.FirstPerson);
        window.Call_RequestBattle(isMulti: isForAll, isForAll ? 0 : friend.m_T_FRIEND.m_ToUserID);
        Until(() => Scene_Battle.IsInstance && Scene_Battle.Instance.IsStepExec);
        var names = Scene_Battle.Instance.Plan.Seats.Skip(1).Select(seat => seat.Name).ToList();
        Assert.Equal(isForAll ? 3 : 1, names.Count);
        Assert.Subset(window.Circle.Friends.Select(other => other.m_T_USER_PROFILE.GetName()).ToHashSet(), names.ToHashSet());
        Assert.True(isForAll || names[0] == friend.m_T_USER_PROFILE.GetName());

        // The timeline offers its replay.
        Assert.Equal(ReplayMode.RECORD_REPLAY, Scene_Battle.Instance.Plan.m_ReplayMode);
    }

    [Fact]
    public void An_invited_person_isnt_replaced_by_others()
    {
        var window = OpenFriends();
        var person = window.Circle.Friends.Select(friend => friend.m_T_FRIEND.m_ToUserID).First(id => id >= AccountID.FirstPerson);
        window.Call_RequestBattle(isMulti: false, person);
        Until(() => AppManager.GetConnectManager.IsJoinedRoom);
        Run(90);
        Assert.Null(AppManager.GetConnectManager.Participants);
        Assert.True(Scene_Matching.IsInstance);
    }

    /// <summary>The server then answers with the friend's invitation. The player's own may name neither the player nor the kind of battle.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Inviting_a_friend_accepts_only_if_they_have_just_invited_the_player(bool isInvited)
    {
        var window = OpenFriends();
        var person = window.Circle.Friends.Select(friend => friend.m_T_FRIEND.m_ToUserID).First(id => id >= AccountID.FirstPerson);
        var invitation = isInvited
            ? new T_TIME_LINE { m_AutoID = 9, m_UserID = person, m_ReID = (int)eBattleType.FRIEND_SINGLE }
            : new T_TIME_LINE { m_AutoID = 9 };
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call => call.GetValueOrDefault(AppConfigParam.MODE) == "RequestBattle"
            ? rules(call) with { Data = JsonConvert.SerializeObject(new SERVER_TASK_FRIEND_REQUEST_BATTLE { m_T_TIME_LINE = invitation }) }
            : rules(call);
        window.Call_RequestBattle(isMulti: false, person);
        Until(() => Scene_Matching.IsInstance);
        var battle = AppManager.GameData.Battle;
        Assert.Equal((isInvited, eBattleType.FRIEND_SINGLE), (battle.IsGuest, battle.Room.m_BattleType));
    }

    [Fact]
    public void An_inviting_player_is_told_when_the_invitation_has_expired()
    {
        var window = OpenFriends();
        var person = window.Circle.Friends.Select(friend => friend.m_T_FRIEND.m_ToUserID).First(id => id >= AccountID.FirstPerson);
        window.Call_RequestBattle(isMulti: false, person);
        Until(() => AppManager.GetConnectManager.IsJoinedRoom);
        var now = RecordContext.Now;
        RecordContext.Now = () => now().AddMinutes(11);
        Until(() => _game.World.FindFirst<Menu_MessagePopup>() is not null);
        Run(1);
        _game.Tap("Btn_OK_Page");
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        Assert.Equal(0, AppManager.UserData.m_T_REQUEST_BATTLE.m_TimeLine);
    }

    [Fact]
    public void Friends_greet_and_bring_coins()
    {
        OpenHome();
        _game.ComeBackLater(hours: 8);
        Home.PopHighTouchWindow();
        Run(1);
        var coins = AppManager.UserData.GetCoin();
        _game.Tap("Btn_Go");
        Run(4);
        Assert.True(AppManager.UserData.GetCoin() > coins);
        Assert.False(AppManager.UserData.IsNewsFlag(NEWS_FLAG_HIGH_TOUCH_POP));
        PressBack();
        _game.Tap("Coins/Tap");
        Run(0.5);
        Assert.Null(Home.GetPopupNode().FindBelow<Menu_HighTouchWindow>());

        // No new greetings have gathered so soon.
        Home.PopHighTouchWindow();
        Run(1);
        _game.Tap("Btn_Go");
        Run(4);
        var window = Home.GetPopupNode().FindBelow<Menu_HighTouchWindow>();
        Assert.False(window.m_Number.Node.Active);
        Assert.StartsWith("You have greeted everybody", window.m_Message.Text);
    }

    [Fact]
    public void Without_friends_the_greeting_can_be_closed()
    {
        OpenHome();
        AppManager.UserData.m_FRIEND_INFO.m_NumFrined = 0;
        Home.PopHighTouchWindow();
        Run(1);
        Assert.StartsWith("There is nobody", Home.GetPopupNode().GetBelow<Menu_HighTouchWindow>().m_Question.Get<Label>().Text);
        _game.Tap("Btn_Go");
        Run(1);
        Assert.Null(Home.GetPopupNode().FindBelow<Menu_HighTouchWindow>());
    }

    private Menu_FriendWindow OpenFriends() => OpenWindow<Menu_FriendWindow>(home => home.PopFriendWindow());

    private void Turn(Menu_FriendWindow window, int page)
    {
        window.m_TabMain.Turn(page);
        Run(1);
    }

    private Menu_FriendGroup_Find Find(Menu_FriendWindow window, string code)
    {
        Turn(window, Search);
        var page = Page<Menu_FriendGroup_Find>(window);
        page.m_InputText.Text = code;
        _game.Tap("Btn_Find");
        Run(0.5);
        return page;
    }

    private void Choose(Menu_FriendGroup_TimeLine page, string filter)
    {
        page.m_DropDwon.Value = page.m_DropDwon.Options.ToList().FindIndex(option => option.Text == filter);
        Run(1);
    }

    private static T Page<T>(Menu_FriendWindow window)
        where T : Component => window.Node.FindBelow<T>();

    private static IEnumerable<Menu_FriendTimelineContent> Shown(Menu_FriendWindow window) =>
        window.Node.AllBelow<Menu_FriendTimelineContent>().Where(bubble => bubble.Node.ActiveInTree);

    private static IEnumerable<string> Bubbles(Menu_FriendWindow window) => Shown(window).Select(bubble => bubble.m_Message_Text.Text);

    private static Menu_FriendTimelineContent Bubble(Menu_FriendWindow window, string text) =>
        Shown(window).Single(bubble => bubble.m_Message_Text.Text == text);
}
