using Microsoft.AspNetCore.Http;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>The real first scenes: whatever fails, the player is told why and can try again.</summary>
public sealed class BootTests : IDisposable
{
    private readonly LocalWeb _web = new();
    private readonly GameWorld _game;

    public BootTests()
    {
        var home = Directory.CreateTempSubdirectory("quillmoor-").FullName;
        Directory.CreateDirectory(Path.Combine(home, "settings"));
        File.WriteAllText(Path.Combine(home, "settings", "settings.json"), "{ \"half");
        _game = new GameWorld(home);
        _web.Deploy(home);
        _game.WithTitle();
    }

    public void Dispose()
    {
        _game.Dispose();
        _web.Dispose();
    }

    [Theory]
    [InlineData("the game server", "CODE [R:-0001]")]
    [InlineData("the catalogue", "CODE [L:0001]")]
    public void The_title_names_a_failure_and_restarts(string what, string code)
    {
        _web.Answer = context => what == "the catalogue" && context.Request.Method == "POST"
            ? context.Response.WriteAsync(new ServerAnswer(new RESPONSE_STATUS(), "").Write())
            : LocalWeb.Error(context, 404);
        Assert.Contains(code, FirstMessage());

        _game.TapOK();
        _game.Until(() => _game.Manager.GetSceneName() == "Boot");
        _game.TakeErrors();
    }

    [Theory]
    [InlineData("develop", eServerType.DEVELOP, false)]
    [InlineData("staging", eServerType.STAGING, true)]
    public void Analytics_are_collected_only_where_players_play(string place, eServerType environment, bool isCollecting)
    {
        var redirect = $$$"""{"m_RedirectData":{"m_ID":1,"m_RedirectAPI":"{{{_web.Host}}}/{{{place}}}"}}""";
        _web.Answer = context => context.Response.WriteAsync(
            context.Request.Method == "POST" ? new ServerAnswer(new RESPONSE_STATUS(), redirect).Write() : "revision,1");
        FirstMessage();
        Assert.Equal((environment, isCollecting), (AppConfig.cServerType, Analytics.IsCollecting));
        _game.TakeErrors();
    }

    [Fact]
    public void The_title_reports_unreadable_settings()
    {
        _web.Answer = context => context.Response.WriteAsync(
            context.Request.Method == "POST" ? new ServerAnswer(new RESPONSE_STATUS(), "").Write() : "revision,1");

        var message = FirstMessage();
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesStart_SettingsUnreadable"), message);
        Assert.Contains("settings.json", _game.TakeErrors()[0]);
        Assert.Single(Directory.GetFiles(Path.Combine(_game.Home, "settings"), "*.damaged-*"));
    }

    [Fact]
    public void A_tap_skips_the_logo()
    {
        _web.Answer = context => context.Response.WriteAsync(
            context.Request.Method == "POST" ? new ServerAnswer(new RESPONSE_STATUS(), "").Write() : "revision,1");
        FirstMessage();
        _game.TapOK();
        _game.Run(0.5);
        var logo = Scene_LoginTitle.Instance.m_LogoAnim.Node;
        Assert.True(logo.Active);

        _game.Tap(logo);
        _game.Run(0.5);
        Assert.False(logo.Active);
        _game.TakeErrors();
    }

    [Fact]
    public void The_title_reports_decks_with_unknown_units()
    {
        const string deck = "[999990,999991,999992,999993,999994,999995,999996,999997]";
        const string state = $$"""{"m_UserID":7,"m_SSID":"session","m_ConnectionID":"the device's secret","m_T_DECK":[{"m_UnitIDJson":"{{deck}}"}]}""";
        _web.Answer = context => context.Response.WriteAsync(
            context.Request.Method == "POST" ? new ServerAnswer(new RESPONSE_STATUS(), state).Write() : "revision,1");
        FirstMessage();

        _game.TapOK();
        _game.Until(() => !_game.Manager.IsPopupMessage());
        Assert.EndsWith("[0] No[5] Unit[999995]", _game.NextMessage());
        Assert.Empty(TextFit.Check(_game.World));
        _game.Tap(_game.Manager.m_PopupNode.FindDeep("Tap_Page"));
        Assert.EndsWith("[0] No[7] Unit[999997]", _game.Message);
        Assert.Contains(_game.TakeErrors(), error => error.Contains("Unit[999997]"));
    }

    [Fact]
    public void The_title_shows_the_content_build_and_checks_the_bundles_afterwards()
    {
        _web.Answer = context => context.Request.Method == "POST"
            ? context.Response.WriteAsync(new ServerAnswer(new RESPONSE_STATUS(), "").Write())
            : LocalWeb.Error(context, 404);
        ContentInMaking.Begin(_game.Home, "sh", "-c", "echo [1/4] one; until [ -e done ]; do sleep 0.1; done");
        try
        {
            FirstMessage();
            var title = Scene_LoginTitle.Instance;
            title.LoadAssetBundle();
            _game.Until(() => title.m_LoadingText.Text == "25.00%");

            _web.Answer = context => context.Response.WriteAsync("revision,1");
            _web.Asked.Clear();
            File.WriteAllText(Path.Combine(_game.Home, "done"), "");
            _game.Until(() => _game.Manager.GetSceneName() == "MenuCube");
            Assert.Contains("ablist.ini", Assert.Single(_web.Asked));
        }
        finally
        {
            ContentInMaking.End();
            _game.TakeErrors();
        }
    }

    [Theory]
    [InlineData("/proc", "exit 1", "mesStart_DiskFull")]
    [InlineData("/", "exit 1", "mesStart_Making_Failed")]
    [InlineData("/", "kill -9 $$", "mesStart_MemoryShort")]
    public void The_title_reports_why_the_content_build_failed(string disk, string end, string text)
    {
        _web.Answer = context => context.Request.Method == "POST"
            ? context.Response.WriteAsync(new ServerAnswer(new RESPONSE_STATUS(), "").Write())
            : LocalWeb.Error(context, 404);
        ContentInMaking.Begin(disk, "sh", "-c", "echo No brush >&2; " + end);
        FirstMessage();
        _game.TapOK();
        _game.Until(() => !_game.Manager.IsPopupMessage());
        Scene_LoginTitle.Instance.LoadAssetBundle();
        Assert.StartsWith(M_MESSAGE_MULTI_DICT.GetText(text).Split("{0}")[0], _game.NextMessage(), StringComparison.Ordinal);
        _game.TakeErrors();
    }

    private string FirstMessage()
    {
        _game.World.LoadScene("Boot");
        _game.Until(() => AppManager.IsSetup);
        var message = _game.NextMessage();
        Assert.Equal("LoginTitle", _game.Manager.GetSceneName());
        return message;
    }
}
