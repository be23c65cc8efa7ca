using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Why the server didn't do what a player wished about a competition.</summary>
public static class CompetitionRefusal
{
    public const int WrongCode = 1;

    private const int Closed = 2;
    private const int NoTickets = 3;

    /// <summary>Tells the player; nothing is said of reasons that nobody knows.</summary>
    public static void Tell(int reason, Action then)
    {
        var label = reason switch
        {
            WrongCode => "mesUserGame_Entry_Fail1",
            Closed => "mesUserGame_Entry_Fail2",
            NoTickets => "mesResource_Lack_Ticket",
            _ => null,
        };
        if (label is not null)
        {
            AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText(label), then);
        }
    }
}
