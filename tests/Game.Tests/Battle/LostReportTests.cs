using Microsoft.AspNetCore.Http;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>A battle ends while the server is unreachable; the player continues when it is back.</summary>
public sealed class LostReportTests : IDisposable
{
    private readonly LocalWeb _web = new();
    private readonly GameWorld _game = new();
    private readonly List<string> _reports = [];
    private readonly SERVER_TASK_BATTLE_RESULT _report = new(
        userID: 7, eBattleType.FREE_MULTI, "room", result: 1, stars: 1, mvpUnitID: 0, log: "", score: 0, replay: "")
    {
        CallID = ApiRequest.NewId(),
    };

    /// <summary>The server's status for the report; null while it is unreachable.</summary>
    private int? _status;

    public LostReportTests()
    {
        _web.Deploy(_game.Home);
        _web.Answer = Answer;
        _game.StartOpen();
        AppManager.Server.Reset();
        AppManager.Server.SetPopupOff(false);
        _game.WithTitle();
    }

    public void Dispose()
    {
        _game.Dispose();
        _web.Dispose();
    }

    [Theory]
    [InlineData(0, "mesBattle_ResultCounted")]
    [InlineData(103, "mesBattle_ResultLost")]
    [InlineData(4_000_001, "mesBattle_ResultLost")]
    public void A_battle_result_is_resent_until_answered_and_the_player_is_informed(int status, string message)
    {
        Scene_Battle.s_LastReport = _report;
        _report.Request();
        Assert.Contains("CODE [N:0102]", _game.NextMessage());
        CloseMessage();
        Assert.Contains("CODE [R:-0001]", _game.NextMessage());
        _status = status;
        CloseMessage();
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText(message), _game.NextMessage());

        Assert.Equal(3 + 3 + 1, _reports.Count);
        Assert.Single(_reports.Distinct());
        Assert.Null(Scene_Battle.s_LastReport);
    }

    [Theory]
    [InlineData(true, "mesBattle_WentOn")]
    [InlineData(false, "mesBattle_BrokenOff")]
    public void After_quitting_in_a_battle_the_player_learns_its_outcome(bool goesOn, string message)
    {
        _report.Request();
        Assert.Contains("CODE [N:0102]", _game.NextMessage());
        AppPlayerPrefs.Data.m_Node_Entering_Room =
            azSerializer.Serialize(new RelayConnectManager.RoomParam { enable = goesOn, name = "room", stage = 1 });
        AppPlayerPrefs.SaveData();
        CloseMessage();
        var told = _game.NextMessage();
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText(message), told);
        Assert.Equal("", AppPlayerPrefs.Data.m_Node_Entering_Room);
    }

    /// <summary>The battle was decided, but the game closed before the server answered.</summary>
    [Fact]
    public void A_result_kept_by_the_last_game_is_reported_by_the_next()
    {
        UnansweredReport.Keep(_report);
        _report.Request();
        Assert.Contains("CODE [N:0102]", _game.NextMessage());
        _status = 0;
        CloseMessage();
        var told = _game.NextMessage();
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesBattle_ResultCounted"), told);

        Assert.Equal(3 + 1, _reports.Count);
        Assert.Null(UnansweredReport.Read());
    }

    [Fact]
    public void Another_player_on_the_same_device_isnt_notified()
    {
        AppPlayerPrefs.UserID = 5;
        AppPlayerPrefs.AddToastData(new Menu_ToastData { m_Message = "A friend waits." });
        AppPlayerPrefs.SaveData();
        Scene_Battle.s_LastReport = _report;
        _report.Request();
        Assert.Contains("CODE [N:0102]", _game.NextMessage());
        CloseMessage();
        _game.Until(() => AppPlayerPrefs.UserID == 7);
        _game.Run(1);

        Assert.Equal(3, _reports.Count);
        Assert.Null(Scene_Battle.s_LastReport);
        Assert.Equal(0, AppPlayerPrefs.GetToastNum());
    }

    private async Task Answer(HttpContext context)
    {
        if (context.Request.Method != "POST")
        {
            await context.Response.WriteAsync("revision,1");
            return;
        }

        var form = await context.Request.ReadFormAsync();
        var call = RequestBody.Read(new AppCrypt(Deployment.Current.Keys).DecryptPsw(form[AppConfigParam.PACKAGE].ToString()));
        if (call[AppConfigParam.API_SWITCH] == "LoadUser")
        {
            // The title continues immediately, and this server has no player's state to send.
            await Task.Delay(Timeout.Infinite, context.RequestAborted);
        }

        var isReport = call.GetValueOrDefault(AppConfigParam.MODE) == "Result";
        if (isReport)
        {
            _reports.Add(call[AppConfigParam.REQUEST_CALL]);
            if (_status is null)
            {
                context.Abort();
                return;
            }
        }

        var status = new RESPONSE_STATUS { statusCode = isReport ? _status.Value : 0 };
        var data = call[AppConfigParam.API_SWITCH] == "Signup" ? """{"m_UserID":7,"m_SSID":"session","m_ConnectionID":"the device's secret"}""" : "";
        await context.Response.WriteAsync(new ServerAnswer(status, data).Write());
    }

    private void CloseMessage()
    {
        _game.TapOK();
        _game.Until(() => !_game.Manager.IsPopupMessage());
    }
}
