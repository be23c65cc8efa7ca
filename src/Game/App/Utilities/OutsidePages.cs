using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The game's own pages on the web. The server's operator sets their addresses in its texts; pages without one are hidden.
/// </summary>
public static class OutsidePages
{
    /// <summary>Where players of a trial version answer questions.</summary>
    public const int Questionnaire = 3;

    /// <summary>Where they report faults.</summary>
    public const int Failure = 4;

    private static readonly string[] Addresses =
        ["urlView_Twitter", "urlView_Youtube", "urlView_GameWith", "cbtForum_Questionnaire", "cbtForum_Failure"];

    /// <param name="buttons">One for each page.</param>
    /// <param name="first">The first button's page.</param>
    public static void ShowButtons(Node[] buttons, int first = 0)
    {
        foreach (var (number, button) in buttons.Index())
        {
            button.Active = Util.IsWebPage(AddressOf(first + number));
        }
    }

    public static void Open(int page) => Util.OpenWeb(AddressOf(page));

    private static string AddressOf(int page) => M_MESSAGE_MULTI_DICT.FindForum(Addresses[page], AppManager.UserData);
}
