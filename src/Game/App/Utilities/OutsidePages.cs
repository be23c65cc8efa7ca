using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The game's own pages on the web. The server's operator sets their addresses in its texts; pages without one are hidden.
/// </summary>
public static class OutsidePages
{
    private static readonly string[] Addresses = ["urlView_Twitter", "urlView_Youtube", "urlView_GameWith"];

    /// <param name="buttons">One for each page.</param>
    public static void ShowButtons(Node[] buttons)
    {
        foreach (var (page, button) in buttons.Index())
        {
            button.Active = Util.IsWebPage(M_MESSAGE_MULTI_DICT.FindUrl(Addresses[page]));
        }
    }

    public static void Open(int page) => Util.OpenWeb(M_MESSAGE_MULTI_DICT.FindUrl(Addresses[page]));
}
