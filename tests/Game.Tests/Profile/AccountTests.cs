using System.Net;
using System.Net.Sockets;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The player's accounts at other services, linked and unlinked in the profile.</summary>
public sealed class AccountTests : OfflineGameTests, IDisposable
{
    private readonly AccountService _service;

    public AccountTests() => _service = new AccountService(Folders.Home);

    public static TheoryData<Menu_Profile_User_SNS_Setting.eType, Mood> Troubles
    {
        get
        {
            var troubles = new TheoryData<Menu_Profile_User_SNS_Setting.eType, Mood>();
            foreach (var mood in Enum.GetValues<Mood>().Where(mood => mood != Mood.Kind))
            {
                troubles.Add(Menu_Profile_User_SNS_Setting.eType.Twitter, mood);
                troubles.Add(Menu_Profile_User_SNS_Setting.eType.Youtube, mood);
            }

            return troubles;
        }
    }

    private static T_USER_SNS Accounts => AppManager.UserData.m_T_USER_SNS;

    private static Menu_Profile_UserGroup_Profile Page => Home.GetPopupNode().FindBelow<Menu_Profile_UserGroup_Profile>();

    private static Menu_MessagePopup Message => AppManager.GetPopupNode.FindBelow<Menu_MessagePopup>();

    void IDisposable.Dispose()
    {
        Dispose();
        _service.Dispose();
    }

    [Fact]
    public void An_account_provides_name_and_picture_until_it_is_unlinked()
    {
        OpenPanel(Menu_Profile_User_SNS_Setting.eType.Twitter);
        Page.m_SNSWindow.ClickActiveButton(true);
        Until(() => Accounts.m_URL_Twitter.Length > 0);
        Run(1);
        Assert.Equal(("rita_moor", 77), (Accounts.m_URL_Twitter, Accounts.m_TwitterID));
        Assert.EndsWith("/face_bigger.png", AppManager.UserData.m_T_USER_PROFILE.m_TwitterProfileImageURL);
        var seal = Message.Node.AllBelow<Menu_EmblemContent>().Single(emblem => emblem.Node.ActiveInTree);
        Assert.True(seal.m_TwitterEmblem.Active);
        seal.Setup(AppConfig.TWITTER_EMBLEM_ID, "https://elsewhere.example/who-looks.png");
        Assert.False(seal.m_TwitterEmblem.Active);
        Assert.Contains(M_MESSAGE_MULTI_DICT.GetText("mesAccount_Return"), _service.LastPage);
        Message.ClickOk();
        Run(1);

        var rules = AppManager.Server.Rules;
        string[] access = [];
        AppManager.Server.Rules = call =>
        {
            access = call["api"] == "Sns" ? [call[AppConfigParam.TYPE], call[AppConfigParam.NUM], call[AppConfigParam.SNS_TWITTER_ID]] : access;
            return rules(call);
        };
        Page.m_SNSWindow.ClickActiveButton(false);
        Run(0.5);
        Message.ClickOk();
        Until(() => Accounts.m_URL_Twitter.Length == 0);
        Run(1);
        Assert.Equal("", AppManager.UserData.m_T_USER_PROFILE.m_TwitterProfileImageURL);
        Assert.Equal(["", "", "0"], access);
    }

    [Fact]
    public void The_picture_is_the_players_emblem_in_the_ranking_too()
    {
        OpenHome();
        AppManager.UserData.SendTwitterURLIcon($"https://{Deployment.Current.SocialService.PictureHost}/face_bigger.png");
        AppManager.UserData.SendEmblem(AppConfig.TWITTER_EMBLEM_ID);
        Home.PopRankingWindow("");
        Run(1);
        var window = Home.GetPopupNode().FindBelow<Menu_RankingWindow>();
        Assert.All([window.m_RankingPlate.m_Emblem, window.m_ResultEmblem], emblem => Assert.True(emblem.m_TwitterEmblem.Active));
    }

    [Fact]
    public void An_account_can_be_linked_before_the_game_opens()
    {
        _game.Open(nameof(AppManager.eScene.LoginTitle));
        Accounts.m_URL_Twitter = "";
        Scene_LoginTitle.Instance.Click_Icon(11);
        Run(1);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesTutorial_OneShot_PreDownload"), Message.m_Message.Text);
        Message.ClickOk();
        Run(1);
        _game.Tap("Btn_Linked");
        Until(() => _service.Questions == 1);
    }

    [Fact]
    public void The_first_channel_is_linked_and_shown_to_the_chosen_players()
    {
        OpenPanel(Menu_Profile_User_SNS_Setting.eType.Youtube);

        // Not every server answers a change with the accounts.
        ChangeAnswers("Sns", _ => "[]");
        Page.m_SNSWindow.ClickActiveButton(true);
        Until(() => Accounts.m_URL_Youtube.Length > 0);
        Run(1);
        Message.ClickOk();
        Page.m_SNSWindow.ClickRelease((int)eReleaseSetting.Friend);
        Page.m_SNSWindow.ClickOK();
        Run(1);
        Assert.Equal(("UC-first", eReleaseSetting.Friend), (Accounts.m_URL_Youtube, Accounts.m_ReleaseSetting_Youtube));
        Assert.False(Page.m_SNSWindow.Node.Active);

        Page.ClickYoutubeLink();
        Assert.True(Page.m_Btn_YoutubeLink.Get<Picture>().TakesTaps);
    }

    /// <summary>Before the browser opens, and after it has answered, only the service is awaited.</summary>
    [Theory]
    [InlineData(Menu_Profile_User_SNS_Setting.eType.Twitter)]
    [InlineData(Menu_Profile_User_SNS_Setting.eType.Youtube)]
    public void An_account_is_linked_once_however_often_the_button_is_tapped(Menu_Profile_User_SNS_Setting.eType type)
    {
        OpenPanel(type);
        var place = OnScreen(Page.m_SNSWindow.objActive.Node.Position.AsVector2());
        Until(() =>
        {
            Drag(place);
            return Accounts.m_URL_Twitter.Length + Accounts.m_URL_Youtube.Length > 0;
        });
        Run(1);
        Assert.Equal(1, _service.Questions);
        Assert.Single(AppManager.GetPopupNode.AllBelow<Menu_MessagePopup>());
    }

    [Theory]
    [MemberData(nameof(Troubles))]
    public void Every_linking_failure_is_reported_and_can_be_retried(Menu_Profile_User_SNS_Setting.eType type, Mood mood)
    {
        _service.Mood = mood;
        OpenPanel(type);
        using var other = new TcpListener(IPAddress.Loopback, Deployment.Current.SignInPort);
        if (mood == Mood.PortTaken)
        {
            other.Start();
        }

        Page.m_SNSWindow.ClickActiveButton(true);
        if (mood == Mood.Silent)
        {
            Until(() => Message.IsAlive());
            Run(1);
            Message.ClickCancel();
        }

        var expected = M_MESSAGE_MULTI_DICT.GetText(
            type == Menu_Profile_User_SNS_Setting.eType.Twitter ? "mesCom_Twitter_CommonError" : "mesPlayer_05_15");
        Until(() => AppManager.GetPopupNode.AllBelow<Menu_MessagePopup>().Any(message => message.m_Message.Text == expected));
        Run(1);
        Message.ClickOk();
        Run(1);
        Assert.Equal(("", ""), (Accounts.m_URL_Twitter, Accounts.m_URL_Youtube));

        other.Stop();
        _service.Mood = Mood.Kind;
        Page.m_SNSWindow.ClickActiveButton(true);
        Until(() => Accounts.m_URL_Twitter.Length + Accounts.m_URL_Youtube.Length > 0);
    }

    [Fact]
    public void A_games_service_knows_the_player_until_they_sign_out()
    {
        OpenHome();
        bool? known = null;
        AppManager.SocialServices.Login(isForceLogin: true, success => known = success);
        Until(() => known is not null);
        Assert.Equal((true, "g7", "Rita"), (known, AppManager.SocialServices.UserID, AppManager.SocialServices.UserName));

        AppManager.SocialServices.SignOut();
        Assert.Equal("-----", AppManager.SocialServices.UserID);
    }

    [Theory]
    [InlineData(Mood.Kind)]
    [InlineData(Mood.Refuses)]
    public void A_games_service_prompts_once_and_recognises_the_player_at_every_start(Mood atFirst)
    {
        OpenHome();

        // Starts before the game was registered at the service don't count.
        var service = Deployment.Current.GamesService;
        Deployment.Current.GamesService = new OutsideService();
        Assert.False(IsKnownAfterStart());
        Deployment.Current.GamesService = service;

        _service.Mood = atFirst;
        Assert.Equal(atFirst == Mood.Kind, IsKnownAfterStart());
        Assert.Equal(1, _service.Questions);

        _service.Mood = Mood.Kind;
        AppManager.SocialServices.Login(isForceLogin: true, null);
        Until(() => AppManager.SocialServices.IsLoggedProcessEnd);
        var questions = _service.Questions;
        Assert.True(IsKnownAfterStart());
        Assert.True(IsKnownAfterStart());

        // An invitation that was tampered with names another service, which mustn't get the player's key to the first.
        var host = Deployment.Current.GamesService.ApiHost;
        Deployment.Current.GamesService.ApiHost = host.Replace("127.0.0.1", "localhost");
        Assert.False(IsKnownAfterStart());
        Deployment.Current.GamesService.ApiHost = host;

        AppManager.SocialServices.SignOut();
        Assert.False(IsKnownAfterStart());
        Assert.Equal(questions, _service.Questions);
    }

    [Fact]
    public void Taps_go_on_while_a_games_service_recognises_the_player()
    {
        OpenHome();
        Assert.True(IsKnownAfterStart());

        var isMasked = false;
        AppManager.SocialServices.Service = new GamesAccount();
        AppManager.SocialServices.Login(isForceLogin: false, null);
        Until(() =>
        {
            isMasked |= AppManager.Instance.IsClickMask();
            return AppManager.SocialServices.IsLoggedProcessEnd;
        });
        Assert.Equal((true, false), (AppManager.SocialServices.LoggedIn, isMasked));
    }

    [Fact]
    public void A_stored_access_token_can_be_checked()
    {
        OpenHome();
        foreach (var mood in new[] { Mood.Kind, Mood.Empty })
        {
            _service.Mood = mood;
            bool? isGood = null;
            AppManager.TwitterAPI.CheckAccessToken("rita_moor", "token-of-the-player", "whisper", good => isGood = good);
            Until(() => isGood is not null);
            Assert.Equal(mood == Mood.Kind, isGood);
        }
    }

    [Theory]
    [InlineData(null, null)]
    [InlineData("abc", "abc")]
    [InlineData("{\"a\":[1,2],\"b\":\"{,\\\"}\"}", "{\n    \"a\":[\n        1,2\n    ],\n    \"b\":\"{,\\\"}\"\n}")]
    [InlineData("}]{\"a\":1,", "\n}\n]{\n\"a\":1,")]
    public void Answers_are_formatted_readably(string answer, string readable) => Assert.Equal(readable, Json.ToReadable(answer));

    private bool IsKnownAfterStart()
    {
        AppManager.SocialServices.Service = new GamesAccount();
        AppManager.SocialServices.Login(isForceLogin: false, null);
        Until(() => AppManager.SocialServices.IsLoggedProcessEnd);
        Run(1);
        return AppManager.SocialServices.LoggedIn;
    }

    /// <summary>For a player without a linked account.</summary>
    private void OpenPanel(Menu_Profile_User_SNS_Setting.eType type)
    {
        OpenWindow<Menu_Profile_UserWindow>(home => home.ClickProfile());
        (Accounts.m_URL_Twitter, Accounts.m_URL_Youtube) = ("", "");
        Page.m_SNSWindow.Open(type, Page.Reflash);
        Run(1);
    }
}
