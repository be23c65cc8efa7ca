using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The result of a battle whose answer never came, because the connection was lost and the game had to begin anew.</content>
public sealed partial class Scene_LoginTitle
{
    private bool _reportAgain;

    /// <summary>Sends it once more, before the player's state is loaded, and tells what became of it.</summary>
    private bool IsLastReportSettled()
    {
        var report = Scene_Battle.s_LastReport;
        if (!_reportAgain)
        {
            if (report?.State is not (AppServerTask.eState.READY or AppServerTask.eState.REQ))
            {
                TellOfBattleLeft();
                return true;
            }

            // A refusal must not send the player back to the beginning each time.
            AppManager.Server.SetPopupOff(true);
            _reportAgain = report.Request();
            return false;
        }

        if (report.IsStateOK)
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

        // The server is away again: the next login tries anew.
        _step = eStep.NET_WAIT;
        ShowAndReStart(M_MESSAGE_MULTI_DICT.GetText("mesRetry_ConnectionFailed") + AppManager.Server.GetPopupErrorCode());
        return false;
    }

    private void EndReport(string message)
    {
        Scene_Battle.s_LastReport = null;
        _reportAgain = false;
        AppManager.Server.SetPopupOff(false);

        // A failure has ended the login's signs of life.
        AppManager.Server.SetLoginFlag(true);
        Tell(message);
    }

    /// <summary>The game has ended in the middle of a battle.</summary>
    private static void TellOfBattleLeft()
    {
        if (RelayConnectManager.GetLastRoomData() is { name.Length: > 0 } room)
        {
            RelayConnectManager.DeleteLastRoomData();
            Tell(room.enable ? "mesBattle_WentOn" : "mesBattle_BrokenOff");
        }
    }
}
