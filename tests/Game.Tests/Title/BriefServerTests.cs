using Microsoft.AspNetCore.Http;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The way from the start into the game on a server that sends no more than it has to, or even less.</summary>
public sealed class BriefServerTests : IDisposable
{
    private const string Key = "the key to the account";
    private const string KnownPlayer = """{"m_UserID":7,"m_T_DECK":[{"m_UnitIDJson":"[]"}]}""";

    private readonly LocalWeb _web = new();
    private readonly GameWorld _game = new();

    public BriefServerTests()
    {
        _web.Deploy(_game.Home);
        _game.WithTitle();
    }

    public void Dispose()
    {
        _game.TakeErrors();
        _game.Dispose();
        _web.Dispose();
    }

    [Fact]
    public void A_new_player_is_asked_for_a_name()
    {
        Start("[]");
        _game.Until(() => _game.World.FindFirst<Login_RegistPopup>() is not null);
    }

    [Fact]
    public void The_key_to_the_account_stays()
    {
        StartWithAccount(KnownPlayer);
        UntilTitle();
        Assert.Equal((7, Key), StoredAccount());
    }

    [Theory]
    [InlineData("[]")]
    [InlineData("{}")]
    public void Whoever_moved_to_another_device_can_begin_anew_or_come_back(string data)
    {
        StartWithAccount(data);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesStart_AccountUnknown"), _game.NextMessage());
        _game.Until(() => _game.World.FindFirst<Login_RegistPopup>() is not null);
        Assert.Equal((7, Key), StoredAccount());
    }

    [Theory]
    [InlineData("[7]")]
    [InlineData("""{"m_UserID":""}""")]
    [InlineData("""{"m_UserID":[]}""")]
    [InlineData("""{"m_UserID":9}""")]
    [InlineData("""{"m_UserID":9,"m_ConnectionID":"short"}""")]
    [InlineData("""{"m_UserID":-1,"m_ConnectionID":"the key to the account"}""")]
    [InlineData("""{"m_T_DECK":[{"m_UnitIDJson":"[]"}]}""")]
    public void A_damaged_answer_doesnt_cost_the_account(string data)
    {
        StartWithAccount(data);
        Assert.Contains("CODE [R:1000001]", _game.NextMessage());
        Assert.Null(_game.World.FindFirst<Login_RegistPopup>());
        Assert.Equal((7, Key), StoredAccount());
    }

    [Theory]
    [InlineData("Regist", "[]")]
    [InlineData("Regist", """{"m_UserID":9,"m_NGWordCode":0}""")]
    [InlineData("Regist", """{"m_UserID":-1,"m_NGWordCode":0}""")]
    [InlineData("Transfer", """{"m_UserID":9,"m_ConnectionID":"short"}""")]
    [InlineData("Transfer", """{"m_UserID":-1}""")]
    public void A_new_account_replaces_the_old_one_only_if_it_came_whole(string way, string data)
    {
        StartWithAccount($$"""{"m_UserID":0,"m_NGWordCode":0,"m_ConnectionID":"{{Key}}"}""");
        _game.Until(() => _game.World.FindFirst<Login_RegistPopup>() is not null);
        Answer(data);
        if (way == "Regist")
        {
            Scene_LoginTitle.Instance.Regist("Rita", _ => { });
        }
        else
        {
            Transfer();
        }

        _game.Until(() => AppManager.Server.IsTaskEnd() || _game.TakeErrors().Any(error => error.Contains("Signup")));
        Assert.Equal((7, Key), StoredAccount());
    }

    [Fact]
    public void The_key_to_a_new_account_may_come_before_its_name()
    {
        Start($$"""{"m_UserID":0,"m_ConnectionID":"{{Key}}"}""");
        _game.Until(() => _game.World.FindFirst<Login_RegistPopup>() is not null);
        Answer("""{"m_UserID":9,"m_NGWordCode":0}""");
        var isRegistered = false;
        Scene_LoginTitle.Instance.Regist("Rita", registered => isRegistered = registered);
        _game.Until(() => isRegistered || _game.Manager.IsPopupMessage());
        Assert.Equal((9, Key), StoredAccount());
    }

    [Fact]
    public void Whoever_takes_over_an_account_doesnt_continue_at_the_previous_players_chapter()
    {
        StartWithAccount("[]");
        _game.Until(() => _game.World.FindFirst<Login_RegistPopup>() is not null);
        AppPlayerPrefs.Data.m_StoryChapter = 3;
        Answer($$"""{"m_UserID":9,"m_ConnectionID":"{{Key}}"}""");
        Transfer();
        _game.Until(() => AppPlayerPrefs.UserID == 9);
        Assert.Equal(0, AppPlayerPrefs.Data.m_StoryChapter);
    }

    [Fact]
    public void Bundles_without_a_size_are_downloaded()
    {
        StartWithAccount(KnownPlayer);
        UntilTitle();
        _game.Until(() =>
        {
            Scene_LoginTitle.Instance.TapStart();
            return _web.Asked.Any(address => address.Contains("unit.v00001.bin"));
        });
        Assert.Equal("0.00%", Scene_LoginTitle.Instance.m_LoadingText.Text);
    }

    private void Transfer()
    {
        var popup = _game.World.FindFirst<Login_RegistPopup>();
        (popup.m_Input_ID.Text, popup.m_Input_Pass.Text) = ("ID", "password");
        popup.ClickTransfer_Check();
    }

    private static (int UserID, string Key) StoredAccount()
    {
        AppPlayerPrefs.LoadData();
        return (AppPlayerPrefs.UserID, AppPlayerPrefs.ConnectionID);
    }

    private void StartWithAccount(string data)
    {
        Start(data);
        (AppPlayerPrefs.UserID, AppPlayerPrefs.ConnectionID) = (7, Key);
        AppPlayerPrefs.SaveData();
    }

    private void Start(string data)
    {
        Answer(data);
        _game.Start();
    }

    private void Answer(string data) => _web.Answer = context => context.Response.WriteAsync(
        context.Request.Method == "POST"
            ? $$"""{"assignStatus":{"statusCode":0,"DateTime":"2026-05-01 12:00:00"},"assignData":{{data}}}"""
            : "revision,1\nunit,1,5,\n");

    private void UntilTitle() => _game.Until(() => Scene_LoginTitle.IsInstance && Scene_LoginTitle.Instance.m_Btn_Nodes[0].ActiveInTree);
}
