using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Handles the result of a battle that got no response, because the connection was lost or the game was closed.</content>
public sealed partial class Scene_LoginTitle
{
    private bool _reportAgain;

    /// <summary>
    /// Sends the result again before the player's data is loaded, and tells the player whether it was counted. Called in every frame until
    /// it returns true.
    /// </summary>
    private bool SettleLastReport()
    {
        var report = Scene_Battle.s_LastReport;
        if (!_reportAgain)
        {
            if (report?.State is not (AppServerTask.eState.READY or AppServerTask.eState.REQ))
            {
                report = UnansweredReport.Read();
            }

            if (report is null)
            {
                TellOfBattleLeft();
                return true;
            }

            // If the result is refused, the player must not be sent back to the start every time.
            AppManager.Server.SetPopupOff(true);
            Scene_Battle.s_LastReport = report;
            _reportAgain = report.Request();
            return false;
        }

        if (report is { IsStateOK: true })
        {
            Scene_MenuCube.TakeGains(report);
            EndReport("mesBattle_ResultCounted");
            return true;
        }

        if (!AppManager.Server.IsPopupError())
        {
            return false;
        }

        if (AppConfigError.IsRefusal(AppManager.Server.PopupErrorStatus))
        {
            EndReport("mesBattle_ResultLost");
            return true;
        }

        // The server is unreachable again; the next login will retry.
        _step = eStep.NET_WAIT;
        ShowAndReStart(ServerTrouble.Describe(AppManager.Server.GetPopupErrorCode()));
        return false;
    }

    private void EndReport(string message)
    {
        Scene_Battle.s_LastReport = null;
        UnansweredReport.Forget();
        _reportAgain = false;
        AppManager.Server.SetPopupOff(false);

        // A failure has stopped the requests that keep the login alive.
        AppManager.Server.SetLoginFlag(true);
        Tell(message);
    }

    /// <summary>Tells the player about a battle during which the game was closed.</summary>
    private static void TellOfBattleLeft()
    {
        if (RelayConnectManager.GetLastRoomData() is { name.Length: > 0 } room)
        {
            RelayConnectManager.DeleteLastRoomData();
            Tell(room.enable ? "mesBattle_WentOn" : "mesBattle_BrokenOff");
        }
    }
}
