using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Explains why the server has refused a player's request about a competition.</summary>
public static class CompetitionRefusal
{
    /// <summary>Shows a message for the reason; unknown reasons have none.</summary>
    public static void Tell(eCompetitionState reason, Action? then)
    {
        var label = reason switch
        {
            eCompetitionState.WRONG_CODE => "mesUserGame_Entry_Fail1",
            eCompetitionState.CLOSED => "mesUserGame_Entry_Fail2",
            eCompetitionState.NO_TICKETS => "mesResource_Lack_Ticket",
            eCompetitionState.UNDECIDED => "mesUserGame_Undecided",
            _ => null,
        };
        if (label is not null)
        {
            AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText(label), then);
        }
    }
}
