using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Why the server didn't do what a player wished about a competition.</summary>
public static class CompetitionRefusal
{
    /// <summary>Tells the player; nothing is said of reasons that nobody knows.</summary>
    public static void Tell(eCompetitionState reason, Action then)
    {
        var label = reason switch
        {
            eCompetitionState.WRONG_CODE => "mesUserGame_Entry_Fail1",
            eCompetitionState.CLOSED => "mesUserGame_Entry_Fail2",
            eCompetitionState.NO_TICKETS => "mesResource_Lack_Ticket",
            _ => null,
        };
        if (label is not null)
        {
            AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText(label), then);
        }
    }
}
