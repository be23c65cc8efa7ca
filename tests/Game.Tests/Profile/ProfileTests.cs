using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class ProfileTests : OfflineGameTests
{
    private const int Stranger = 8;

    private static Menu_Profile_UserGroup_Profile Page => Home.GetPopupNode().FindBelow<Menu_Profile_UserGroup_Profile>();

    [Fact]
    public void The_own_page_shows_purse_and_codes_and_others_a_friend_button()
    {
        OpenWindow<Menu_Profile_UserWindow>(home => home.ClickProfile());
        var coins = AppManager.UserData.GetCoin();
        Assert.Equal((true, false), (Page.m_Group_Energy.Active, Page.m_Btn_Friend.Active));
        Assert.Equal($"{coins:N0}", Page.m_Text_UserCoin.Text);

        var other = OpenWindow<Menu_Profile_UserWindow>(home => home.PopProfileUserId(Stranger));
        Assert.Equal((false, true), (Page.m_Group_Energy.Active, Page.m_Btn_Friend.Active));
        Assert.False(other.m_Tabs.Node.Active);
        Assert.Equal(8, Page.m_Deck.Count(unit => unit.Node.Active));
    }

    [Fact]
    public void Hints_show_only_on_the_own_first_page()
    {
        OpenHome();
        AppManager.UserData.m_T_USER_PROFILE.m_OneshotTutorialFlag = 0;
        Home.PopProfileUserId(Stranger);
        Run(1);
        Assert.Equal(0, AppManager.UserData.m_T_USER_PROFILE.m_OneshotTutorialFlag & (1 << (int)EMessageType.eProfile001));

        // After a replay, the player returns to the battle records.
        Home.PopupNode_CloseAll();
        Home.PopProfileUserId(0, "1");
        Run(1);
        Assert.Equal(0, AppManager.UserData.m_T_USER_PROFILE.m_OneshotTutorialFlag & (1 << (int)EMessageType.eProfile001));

        Home.PopupNode_CloseAll();
        Home.ClickProfile();
        Run(1);
        Assert.NotEqual(0, AppManager.UserData.m_T_USER_PROFILE.m_OneshotTutorialFlag & (1 << (int)EMessageType.eProfile001));
    }

    /// <summary>It may be newer than the tables that this game has loaded.</summary>
    [Fact]
    public void Another_players_unknown_unit_has_no_cost_and_opens_no_window()
    {
        OpenWindow<Menu_Profile_UserWindow>(home => home.PopProfileUserId(Stranger));
        Page.m_Deck[0].Setup(new T_UNIT_DATA { m_UnitID = 9999 });
        Assert.False(Page.m_Deck[0].m_Cost.Node.ActiveInTree);
        Page.m_Deck[0].m_Face.ClickFace();
        Assert.Null(_game.World.FindFirst<Menu_Profile_UnitWindow>());
        TakeErrors();
    }

    [Fact]
    public void A_missing_unit_leaves_its_own_place_empty()
    {
        OpenWindow<Menu_Profile_UserWindow>(home => home.ClickProfile());
        AppManager.UserData.GetDeckSelect().m_UnitID[1] = 0;
        AppManager.UserData.m_T_USER_PROFILE.m_MainUnitID[(int)eMainUnit.Healer] = 0;
        Page.Reflash();
        Assert.Equal([true, false, true], Page.m_Deck.Take(3).Select(unit => unit.Node.Active));
        Assert.Equal([false, true, true], Page.m_Leaders.Select(leader => leader.Node.Active));
    }

    [Fact]
    public void The_medals_lead_to_the_ranking()
    {
        OpenWindow<Menu_Profile_UserWindow>(home => home.ClickProfile());
        _game.Tap("Rank_Now");
        Run(1);
        Assert.NotNull(Home.GetPopupNode().FindBelow<Menu_RankingWindow>());
        Assert.Null(Page);
    }

    [Fact]
    public void A_player_can_be_asked_only_once()
    {
        OpenWindow<Menu_Profile_UserWindow>(home => home.PopProfileUserId(Stranger));
        var friends = AppManager.UserData.m_FRIEND_INFO.m_NumFrined;
        Page.ClickFriend();
        Run(0.5);
        Page.ClickFriend();
        Run(0.5);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("tabFriend_List_01_01"), Page.m_Btn_Friend.GetBelow<Label>().Text);
        Assert.Equal(friends + 1, AppManager.UserData.m_FRIEND_INFO.m_NumFrined);
    }

    /// <summary>Otherwise nobody else could be asked until the next start.</summary>
    [Theory]
    [InlineData("""{"m_State":0}""")]
    [InlineData("""{"m_State":0,"m_FRIEND_INFO":{"m_NumApplying":1}}""")]
    public void The_numbers_of_friends_stay_when_the_server_leaves_them_out(string data)
    {
        OpenWindow<Menu_Profile_UserWindow>(home => home.PopProfileUserId(Stranger));
        ChangeAnswers("Push", _ => data);
        var (most, asked) = (AppManager.UserData.m_FRIEND_INFO.m_MaxFriend, AppManager.UserData.m_FRIEND_INFO.m_NumApplying);
        Page.ClickFriend();
        Run(0.5);
        Assert.Equal((most, asked + 1), (AppManager.UserData.m_FRIEND_INFO.m_MaxFriend, AppManager.UserData.m_FRIEND_INFO.m_NumApplying));
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("tabFriend_List_01_02"), Page.m_Btn_Friend.GetBelow<Label>().Text);
    }

    [Fact]
    public void An_accepted_player_is_a_friend_even_if_the_answers_record_is_empty()
    {
        OpenWindow<Menu_Profile_UserWindow>(home => home.PopProfileUserId(Stranger));
        Page.Setup(new PROFILE_USER
        {
            m_T_USER_PROFILE = new T_USER_PROFILE { m_UserID = Stranger },
            m_T_FRIEND = new T_FRIEND { m_Status = T_FRIEND.eStatus.APPLYING },
        });
        ChangeAnswers("Push", _ => """{"m_State":0,"m_FRIEND_DATA":{"m_T_FRIEND":[]}}""");
        Page.ClickFriend();
        Run(0.5);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("tabFriend_List_01_01"), Page.m_Btn_Friend.GetBelow<Label>().Text);
    }

    /// <param name="isTold">Whether the answer repeats the player's name.</param>
    [Theory]
    [InlineData("Meadow", "Meadow", false)]
    [InlineData("Sysadmin", "Marigold", true)]
    [InlineData("Sysadmin", "Marigold", true, false)]
    [InlineData("Marigold", "Marigold", false)]
    public void A_new_name_shows_everywhere_unless_the_server_refuses_it(string typed, string shown, bool isOpen, bool isTold = true)
    {
        OpenWindow<Menu_Profile_UserWindow>(home => home.ClickProfile());
        ChangeAnswers("m_DisplayName", answer => isTold ? answer : """{"m_NGWordCode":1}""");
        Page.ClickNameChange();
        Run(1);
        var popup = Home.GetPopupNode().FindBelow<Menu_NameChangePopup>();
        Assert.Equal("Marigold", popup.m_Input_NikeName.SelectedText);

        popup.m_Input_NikeName.Text = typed;
        popup.ClickOk();
        Run(1);
        Assert.Equal((shown, isOpen), (Page.m_Text_UserName.Text, popup.IsAlive()));
        Assert.Equal(shown, AppManager.GameData.PlayerName);
    }

    [Fact]
    public void A_new_emblem_shows_on_the_page_from_which_it_was_chosen()
    {
        OpenWindow<Menu_Profile_UserWindow>(home => home.ClickProfile());
        Page.ClickEmblem();
        Run(1);
        var before = Page.m_Image_UserEmblem.m_NormalImage.Sprite;
        Home.GetPopupNode().AllBelow<Menu_EmblemChoice>().First(choice => choice.Node.ActiveInTree && !choice.m_Waku.Active).Click();
        Home.GetPopupNode().GetBelow<Menu_EmblemListWindow>().ClickOk();
        Run(1);
        Assert.NotEqual(before, Page.m_Image_UserEmblem.m_NormalImage.Sprite);
    }
}
