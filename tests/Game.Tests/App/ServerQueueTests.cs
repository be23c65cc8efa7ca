using Microsoft.AspNetCore.Http;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The queue of calls, with a server that gives arbitrary answers.</summary>
public sealed class ServerQueueTests : IDisposable
{
    /// <summary>Player 7 with a new session.</summary>
    private const string Account = """{"m_UserID":7,"m_ConnectionID":"0123456789abcdef","m_SSID":"new"}""";

    private readonly LocalWeb _web = new();
    private readonly GameWorld _game = new();

    public ServerQueueTests()
    {
        _web.Deploy(_game.Home);
        _game.StartOpen();
        AppManager.Server.Reset();
        AppManager.Server.SetPopupOff(false);
    }

    public void Dispose()
    {
        _game.Dispose();
        _web.Dispose();
    }

    /// <summary>The answers begin with a byte order mark, as those of some servers do.</summary>
    [Fact]
    public void Calls_are_answered_one_after_the_other_and_block_input_until_then()
    {
        _web.Answer = context => context.Response.WriteAsync('\uFEFF' + Answer(0));
        var calls = new[] { new Call(), new Call(), new Call() };
        Assert.True(calls[0].Request());
        Assert.False(calls[0].Request());
        Assert.True(calls[1].Request() && calls[2].Request());
        Assert.True(_game.Manager.IsClickMask());
        _game.Until(() => calls[0].IsStateOK);
        Assert.Equal((AppServerTask.eState.READY, AppServerTask.eState.READY), (calls[1].State, calls[2].State));

        _game.Until(AppManager.Server.IsTaskEnd);
        Assert.All(calls, c => Assert.Equal("[1]", c.Data));
        Assert.False(_game.Manager.IsClickMask());
    }

    [Theory]
    [InlineData(1_000_005, "CODE [R:1000005]")]
    [InlineData(700, "the server's own words")]
    [InlineData(RESPONSE_STATUS.NotNow, "the server's own words")]
    [InlineData(-5, "CODE [R:-0005]")]
    public void A_refused_call_shows_a_message_and_restarts(int status, string message)
    {
        _web.Answer = context => context.Response.WriteAsync(Answer(status, data: ""));
        ExpectError(message);
        CloseAndExpectRestart();
    }

    /// <summary>Servers that others have written don't know these calls.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_refused_call_without_which_the_game_can_go_on_is_forgotten(bool hasAnswer)
    {
        _web.Answer = context => context.Response.WriteAsync(hasAnswer ? Answer(1_000_005, data: "") : "");
        new SERVER_TASK_LOST_REWARDS("1").Request();
        new SERVER_TASK_BATTLE_CALL_OFF(7, eBattleType.ARENA, "room").Request();
        _game.Until(() => AppManager.Server.IsIdle || _game.Manager.IsPopupMessage());
        Assert.False(_game.Manager.IsPopupMessage() || _game.Manager.IsClickMask());
        _game.TakeErrors();
    }

    [Fact]
    public void A_broken_connection_is_tried_three_times_with_a_new_key_each()
    {
        _web.Answer = context => LocalWeb.Break(context);
        ExpectError("CODE [N:0102]");
        Assert.Equal(3, _web.Asked.Distinct().Count());
        CloseAndExpectRestart();

        _web.Answer = context => context.Response.WriteAsync(Answer(0));
        var call = new Call();
        call.Request();
        _game.Until(() => call.IsStateOK);
    }

    [Fact]
    public void Calls_wait_for_a_restarting_server()
    {
        _web.Answer = context => LocalWeb.Break(context);
        var call = new Call();
        call.Request();
        _game.Until(() => _web.Asked.Count == 1);
        _game.Run(4);
        Assert.Single(_web.Asked);
        _web.Answer = context => context.Response.WriteAsync(Answer(0));
        _game.Until(() => call.IsStateOK);
        Assert.False(_game.Manager.IsPopupMessage());
    }

    [Fact]
    public void Calls_wait_for_the_games_own_server_without_a_timeout()
    {
        _web.Answer = context => context.Response.WriteAsync(Answer(0));
        var arrival = new TaskCompletionSource();
        Deployment.Arrival = arrival.Task;
        var call = new Call();
        call.Request();
        _game.Run(60);
        Assert.Empty(_web.Asked);
        arrival.SetResult();
        _game.Until(() => call.IsStateOK);
    }

    [Fact]
    public void Background_calls_are_retried_until_the_server_is_back_and_block_nothing()
    {
        _web.Answer = context => LocalWeb.Break(context);
        var (asker, heard) = (new Node("window").Add<TapArea>(), "");
        AppManager.Server.Ask(asker, new Call { m_MaskOn = false }, call => heard += call.Data);
        _game.Until(() => _web.Asked.Count > 4 && AppManager.Server.IsAway);
        Assert.Equal((true, false), (AppManager.Server.IsTaskEnd(), AppManager.Server.IsIdle));
        Assert.False(_game.Manager.IsPopupMessage() || _game.Manager.IsClickMask());

        // The player's own calls come first.
        _web.Answer = context => context.Response.WriteAsync(Answer(0, "[2]"));
        var own = new Call();
        own.Request();
        _game.Until(() => own.IsStateOK);
        Assert.Equal("", heard);
        _game.Until(() => heard == "[2]");
        _game.Frames(3);
        Assert.True(AppManager.Server.IsIdle);
    }

    /// <summary>A laptop that wakes up has no network yet, and other servers may have ended its silent player's session.</summary>
    [Theory]
    [InlineData(Account, "new")]
    [InlineData("""{"m_UserID":0}""", "---")]
    [InlineData("""{"m_UserID":8,"m_ConnectionID":"0123456789abcdef","m_SSID":"other"}""", "---")]
    public void Coming_back_to_the_game_before_the_network_does_shows_no_message_and_renews_the_session(string account, string session)
    {
        _web.Answer = context => LocalWeb.Break(context);
        AppManager.UserData.m_UserID = 7;
        AppManager.Server.SetLoginFlag(true);
        _game.World.Pause(true);
        _game.World.Pause(false);
        _game.Until(() => _web.Asked.Count > 3 || _game.Manager.IsPopupMessage());
        Assert.False(_game.Manager.IsPopupMessage() || _game.Manager.IsClickMask());

        _web.Answer = context => context.Response.WriteAsync(Answer(0, account));
        _game.Until(() => AppManager.Server.IsIdle);
        Assert.Equal((7, session), (AppManager.UserData.m_UserID, AppManager.UserData.m_SSID));
    }

    /// <summary>Calls with the ended session would be refused, and many lost ones would count as a lost server.</summary>
    [Fact]
    public void However_often_the_player_comes_back_and_whatever_they_tap_nothing_is_sent_before_the_session_is_renewed()
    {
        var (status, asked) = (AppServerUtil.NoAnswer, new List<string>());
        AppManager.Server.Rules = call =>
        {
            asked.Add($"{call[AppConfigParam.API_SWITCH]} {call[AppConfigParam.SSID]}");
            return new ServerAnswer(new RESPONSE_STATUS { statusCode = status }, Account);
        };
        AppManager.UserData.m_UserID = 7;
        AppManager.Server.SetLoginFlag(true);
        for (var time = 0; time < 20; time++)
        {
            _game.World.Pause(true);
            _game.World.Pause(false);
            _game.Frames(5);
        }

        Assert.Equal(["Signup ---"], asked);
        status = 0;
        new Call().Request();
        _game.Until(() => asked.Count == 4);
        Assert.Equal(["Signup ---", "Test new", "LoadUser new"], asked[1..]);
        Assert.False(_game.Manager.IsClickMask());
    }

    /// <summary>On a slow line, every further check would hold up what the player taps next.</summary>
    [Fact]
    public void However_often_the_player_comes_back_before_a_late_answer_the_session_is_renewed_once()
    {
        var late = new TaskCompletionSource();
        _web.Answer = async context =>
        {
            await late.Task;
            await context.Response.WriteAsync(Answer(0, Account));
        };
        AppManager.UserData.m_UserID = 7;
        AppManager.Server.SetLoginFlag(true);
        for (var time = 0; time < 4; time++)
        {
            _game.World.Pause(true);
            _game.World.Pause(false);
            _game.Frames(5);
        }

        var call = new Call();
        call.Request();
        late.SetResult();
        _game.Until(() => call.IsStateOK);
        Assert.Equal(2, _web.Asked.Count);
    }

    /// <summary>
    /// Whoever only minimised the window still has their session. The same answer again would show its notices twice, and undo what the player
    /// has changed since then.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void Calls_from_before_a_sleep_are_only_sent_again_if_their_session_has_ended(bool isMinimised, bool hasEnded)
    {
        const int otherSession = 101;
        var (asked, isBack) = (new List<string>(), false);
        AppManager.Server.Rules = call =>
        {
            var (api, session) = (call[AppConfigParam.API_SWITCH], call[AppConfigParam.SSID]);
            if (api != "Signup" && !isBack)
            {
                return null;
            }

            asked.Add($"{api} {session}");
            var isRefused = hasEnded && api != "Signup" && session != "new";
            return new ServerAnswer(new RESPONSE_STATUS { statusCode = isRefused ? otherSession : 0 }, Account);
        };
        AppManager.UserData.m_UserID = 7;
        AppManager.Server.SetLoginFlag(true);
        if (isMinimised)
        {
            _game.World.Pause(true);
        }

        var call = new Call { m_MaskOn = false };
        call.Request();
        _game.Frames(5);
        _game.World.Pause(true);
        _game.World.Pause(isMinimised);
        isBack = true;
        _game.Until(() => AppManager.Server.IsIdle);
        Assert.True(call.IsStateOK);
        Assert.Equal(hasEnded ? ["Test ---", "Signup ---", "Test new"] : ["Test ---", "Signup ---"], asked);
    }

    [Fact]
    public void Whoever_comes_back_to_a_message_gets_no_second_one()
    {
        var asked = 0;
        AppManager.Server.Rules = _ =>
        {
            asked++;
            return new ServerAnswer(new RESPONSE_STATUS { statusCode = 700, dispMessage = "the server's own words" }, "");
        };
        AppManager.UserData.m_UserID = 7;
        AppManager.Server.SetLoginFlag(true);
        _game.World.Pause(true);
        new Call { m_MaskOn = false }.Request();
        _game.NextMessage();
        _game.World.Pause(false);
        _game.Run(1);
        Assert.Equal(1, asked);
        CloseAndExpectRestart();
    }

    /// <summary>The recording itself may be unavailable too, and one message is enough.</summary>
    [Fact]
    public void A_replay_view_that_cant_be_counted_shows_no_message()
    {
        _web.Answer = context => LocalWeb.Break(context);
        new SERVER_TASK_BATTLE_REPLAY().Request(logID: 1);
        _game.Until(() => _web.Asked.Count > 0);
        _game.Run(4);
        Assert.False(_game.Manager.IsPopupMessage() || _game.Manager.IsClickMask());
    }

    /// <summary>Without a player the server would treat the call as one from an old session.</summary>
    [Fact]
    public void Postponed_calls_are_dropped_by_a_restart()
    {
        _web.Answer = context => LocalWeb.Break(context);
        new Call { m_MaskOn = false }.Request();
        _game.Until(() => AppManager.Server.IsAway);
        _game.WithTitle();
        _game.World.LoadScene("Boot");
        _game.Frames(2);
        Assert.False(AppManager.Server.IsAway);
        AppManager.Server.TaskClear();
    }

    [Fact]
    public void Running_background_calls_are_dropped_by_a_restart()
    {
        _web.Answer = context => Task.Delay(Timeout.Infinite, context.RequestAborted);
        new Call { m_MaskOn = false }.Request();
        new Call { m_MaskOn = false }.Request();
        _game.Until(() => _web.Asked.Count == 1);
        Assert.False(AppManager.Server.IsIdle);
        AppManager.Server.Reset();
        Assert.True(AppManager.Server.IsIdle);
    }

    [Fact]
    public void A_call_is_sent_for_its_player_even_after_a_restart()
    {
        var end = new TaskCompletionSource();
        _web.Answer = async context =>
        {
            await end.Task;
            await context.Response.WriteAsync(Answer(0));
        };
        new Call { m_MaskOn = false }.Request();
        _game.Until(() => _web.Asked.Count == 1);
        AppManager.Server.Reset();
        var players = new List<string>();
        AppManager.Server.Rules = parameters =>
        {
            players.Add(parameters[AppConfigParam.VIEWER_ID]);
            return new ServerAnswer(new RESPONSE_STATUS(), "[1]");
        };
        AppManager.UserData.m_UserID = 7;
        var call = new Call();
        call.Request();
        _game.Until(() => call.State == AppServerTask.eState.REQ);
        AppManager.UserData.m_UserID = 0;
        end.SetResult();
        _game.Until(() => call.IsStateOK);
        Assert.Equal(["7"], players);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_calls_that_block_taps_block_scene_changes_and_the_back_key(bool isAwaited)
    {
        _web.Answer = context => Task.Delay(Timeout.Infinite, context.RequestAborted);
        var answers = 0;
        _game.Manager.SetAndroidBackEnable(true);
        _game.Manager.PushAndroidBackFunc(new AndroidBackFunc(new Node("window"), () => ++answers > 0));
        new Call { m_MaskOn = isAwaited }.Request();
        _game.Until(() => _web.Asked.Count == 1);
        Assert.Equal((!isAwaited, false), (AppManager.Server.IsTaskEnd(), AppManager.Server.IsIdle));
        _game.PressBack();
        Assert.Equal(isAwaited ? 0 : 1, answers);
    }

    [Fact]
    public void Background_calls_give_up_after_minutes_without_a_server()
    {
        _web.Answer = context => LocalWeb.Break(context);
        new Call { m_MaskOn = false }.Request();
        Assert.Contains("CODE [N:0102]", _game.NextMessage());
        Assert.InRange(_web.Asked.Count, 25, 100);
        CloseAndExpectRestart();
    }

    [Fact]
    public void A_silent_server_causes_a_timeout()
    {
        _web.Answer = context => Task.Delay(Timeout.Infinite, context.RequestAborted);
        AppServerUtil.AnswerPatience = 0;
        ExpectError("CODE [N:0101]");
    }

    /// <summary>A connection can fail so quickly that the next attempt starts in the same frame.</summary>
    [Fact]
    public void Every_attempt_has_its_own_key()
    {
        var request = new ApiRequest(ApiRequest.Parameters("Test", [], AppManager.UserData), new AppCrypt(Deployment.Current.Keys));
        Assert.Equal(3, Enumerable.Range(0, 3).Select(_ => request.Send().OneTimeKey).Distinct().Count());
    }

    [Theory]
    [InlineData(500, "CODE [H:0500]")]
    [InlineData(404, "CODE [H:0404]")]
    public void An_error_status_is_not_retried(int status, string message)
    {
        _web.Answer = context => LocalWeb.Error(context, status);
        ExpectError(message);
        Assert.Single(_web.Asked);
    }

    [Theory]
    [InlineData("<html>Log in to the hotel's network</html>", "CODE [R:1000001]")]
    [InlineData("""{"assignStatus":{"statusCode":0}}""", "CODE [R:1000001]")]
    [InlineData("""{"assignOutput":"abcd","digest":"wrong"}""", "データ不一致")]
    public void An_invalid_answer_is_reported_and_ignored(string answer, string message)
    {
        _web.Answer = context => context.Response.WriteAsync(answer);
        (AppServerUtil.gCASH_CTRL_VER, AppServerUtil.gUpdate_CASH_CTRL) = (7, 0);
        var call = new Call();
        call.Request();
        _game.Until(_game.Manager.IsPopupMessage);
        _game.Run(1);

        Assert.Contains(message, _game.Message);
        Assert.Null(call.Data);
        Assert.Equal(0, AppServerUtil.gUpdate_CASH_CTRL);
        _game.TakeErrors();
    }

    public static TheoryData<string, Action> DamagedData => new()
    {
        { "[1]", () => new SERVER_TASK_BOOT().Request() },
        { "", () => AppManager.UserData.LoadUserData() },
        { "{\"m_T_DECK\":[]}", () => AppManager.UserData.LoadUserData() },
    };

    [Theory]
    [MemberData(nameof(DamagedData), DisableDiscoveryEnumeration = true)]
    public void Invalid_data_is_reported_like_any_failure(string data, Action request)
    {
        _web.Answer = context => context.Response.WriteAsync(Answer(0, data));
        request();
        _game.Until(_game.Manager.IsPopupMessage);
        _game.Run(1);

        Assert.Contains("CODE [R:1000001]", _game.Message);
        Assert.True(_game.Manager.m_PopupNode.FindDeep("Btn_OK_Page").ActiveInTree);
        _game.TakeErrors();
    }

    [Fact]
    public void In_maintenance_one_can_only_read_or_quit()
    {
        _web.Answer = context => context.Response.WriteAsync(Answer(3_000_000));
        ExpectError("the server's own words");
        _game.PressBack();
        _game.Tap(new System.Numerics.Vector2(0, 5));
        _game.Run(1);

        Assert.True(_game.Manager.IsPopupMessage());
        Assert.True(_game.Manager.m_PopupNode.FindDeep("Btn_Quit").ActiveInTree);
    }

    [Fact]
    public void In_quiet_mode_the_first_code_is_kept_and_no_window_opens()
    {
        AppManager.Server.SetPopupOff(true);
        foreach (var status in new[] { 501, 502 })
        {
            _web.Answer = context => context.Response.WriteAsync(Answer(status));
            new Call().Request();
            new Call().Request();
            _game.Until(AppManager.Server.IsTaskEnd);
        }

        Assert.True(AppManager.Server.IsPopupError());
        Assert.Contains("[R:0501]", AppManager.Server.GetPopupErrorCode());
        Assert.False(_game.Manager.IsPopupMessage());
        Assert.Equal(2, _web.Asked.Count);
    }

    [Fact]
    public void A_late_answer_after_a_reset_is_ignored()
    {
        var late = new TaskCompletionSource();
        _web.Answer = async context =>
        {
            await late.Task;
            await context.Response.WriteAsync(Answer(0, "[\"old\"]"));
        };
        var call = new Call();
        call.Request();
        _game.Until(() => !_web.Asked.IsEmpty);
        AppManager.Server.TaskClear();
        Assert.False(_game.Manager.IsClickMask());

        // The same call again: the old request's answer still doesn't belong to it.
        call.Request();
        _game.Frames(3);
        _web.Answer = context => context.Response.WriteAsync(Answer(0, "[\"new\"]"));
        late.SetResult();
        _game.Until(() => call.IsStateOK);

        Assert.Equal(["[\"new\"]"], call.All);
        Assert.True(AppManager.Server.IsTaskEnd());
    }

    [Fact]
    public void A_caller_gets_one_answer_and_the_mask_is_always_released()
    {
        _web.Answer = context => context.Response.WriteAsync(Answer(0));
        var (asker, gone) = (new Node("window").Add<TapArea>(), new Node("closed").Add<TapArea>());
        var heard = "";
        AppManager.Server.Ask(asker, new Call(), call => heard += call.Data);
        AppManager.Server.Ask(gone, new Call(), _ => heard += " closed");
        AppManager.Server.Ask(asker, new Call(), _ => throw new InvalidOperationException("It can't be shown."));
        var sentBefore = new Call();
        sentBefore.Request();
        AppManager.Server.Ask(asker, sentBefore, _ => heard += " last");
        gone.Node.Destroy();
        Assert.True(_game.Manager.IsClickMask());
        _game.Until(AppManager.Server.IsTaskEnd);
        _game.Frames(3);

        Assert.Equal("[1] last", heard);
        Assert.Equal(4, _web.Asked.Count);
        Assert.Contains("It can't be shown.", Assert.Single(_game.TakeErrors()));
        Assert.False(_game.Manager.IsClickMask());
    }

    [Fact]
    public void A_call_that_fails_in_quiet_mode_is_dropped()
    {
        AppManager.Server.SetPopupOff(true);
        _web.Answer = context => context.Response.WriteAsync(Answer(501));
        AppManager.Server.Ask(AppManager.Server, new Call(), _ => Assert.Fail("There is no answer."));
        _game.Until(AppManager.Server.IsTaskEnd);
        _game.Frames(3);
        Assert.False(_game.Manager.IsClickMask());
    }

    [Fact]
    public void New_data_is_signalled_once()
    {
        foreach (var (version, signal) in new[] { (7, 0), (7, 0), (0, 0), (8, 2), (9, 2) })
        {
            _web.Answer = context => context.Response.WriteAsync(Answer(0, version: version));
            new Call().Request();
            _game.Until(AppManager.Server.IsTaskEnd);
            Assert.Equal((7, signal), (AppServerUtil.gCASH_CTRL_VER, AppServerUtil.gUpdate_CASH_CTRL));
        }
    }

    /// <summary>
    /// Copies of the same files may know different dates. Earlier servers send no sum, and a small number as their date; the first ones send
    /// none. Those that others have written send none either, or the date of the newest client that they know.
    /// </summary>
    [Fact]
    public void A_server_of_another_version_is_signalled()
    {
        var (sum, date) = (VersionManager.Sum, VersionManager.Date);
        (int? Sum, int Date, int Signal)[] cases =
        [
            (sum, date, 0), (sum, date + 1, 0), (sum + 1, date + 1, 1), (sum + 1, date - 1, 3), (sum + 1, 0, 2), (null, 50019, 3), (null, 0, 0),
            (null, date - 1, 0), (null, date, 0), (null, date + 1, 1)
        ];
        foreach (var (theirs, made, signal) in cases)
        {
            AppServerUtil.gUpdate_CASH_CTRL = 0;
            var sent = $"\"CASH_CTRL_SRC\":{made}" + (theirs is null ? "" : $",\"CASH_CTRL_SUM\":{theirs}");
            _web.Answer = context => context.Response.WriteAsync(Answer(0).Replace($"\"CASH_CTRL_SRC\":0,\"CASH_CTRL_SUM\":{sum}", sent));
            new Call().Request();
            _game.Until(AppManager.Server.IsTaskEnd);
            Assert.Equal(signal, AppServerUtil.gUpdate_CASH_CTRL);
        }
    }

    private static string Answer(int status, string data = "[1]", int version = 0) => new ServerAnswer(
        new RESPONSE_STATUS
        {
            statusCode = status,
            dispMessage = "the server's own words {}",
            DateTime = "2026-05-01 12:00:00",
            CASH_CTRL_VER = version,
        },
        data).Write();

    private void ExpectError(string message)
    {
        var call = new Call();
        call.Request();
        _game.Until(_game.Manager.IsPopupMessage);
        _game.Run(1);
        Assert.Contains(message, _game.Message);
        Assert.Equal(AppServerTask.eState.REQ, call.State);
        Assert.False(AppManager.Server.IsTaskEnd());
    }

    private void CloseAndExpectRestart()
    {
        var scene = _game.World.ActiveScene;
        _game.TapOK();
        _game.Until(() => _game.World.ActiveScene != scene);
        AppManager.Server.Reset();
        Assert.Equal("Boot", _game.Manager.GetSceneName());
        Assert.True(AppManager.Server.IsTaskEnd());
        Assert.False(_game.Manager.IsClickMask());
    }

    private sealed class Call() : AppServerTask("Test")
    {
        public List<string> All { get; } = [];

        public string Data => All.LastOrDefault();

        public override void ResponseJson(string json) => All.Add(json);
    }
}
