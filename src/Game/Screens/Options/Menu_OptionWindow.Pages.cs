using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The rows that open pages, in the game or in the browser.</content>
public sealed partial class Menu_OptionWindow
{
    private const int News = 0;
    private const int Support = 6;
    private const int FirstOutside = 100;

    /// <summary>Keys of the pages' addresses and titles, by row number.</summary>
    private static readonly Dictionary<int, (string Address, string Title)> Pages = new()
    {
        [5] = ("webView_Help", "mesOption_100_03"),
        [Support] = ("webView_Support", "mesOption_100_04"),
        [7] = ("webView_Credits", "mesOption_100_05"),
        [8] = ("webView_License", "mesOption_100_10"),
        [9] = ("webView_Terms", "mesOption_100_06"),
        [10] = ("webView_Privacypolicy", "mesOption_100_07"),
        [12] = ("webView_Aosct", "mesOption_100_11"),
        [13] = ("webView_Nx_Accounts", "mesOption_100_12"),
    };

    /// <summary>The rows of <see cref="OutsidePages"/>.</summary>
    public Node[] m_OutsideRows = [];

    private static void OpenPage(int row)
    {
        if (row == News)
        {
            Scene_MenuCube.Instance.PopupWebView("", "");
        }
        else if (Pages.TryGetValue(row, out var page))
        {
            // The support page is on the game server, not with the other pages.
            var host = row == Support ? AppConfig.cServerHost : "";
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            Scene_MenuCube.Instance.PopupWebView(host + M_MESSAGE_MULTI_DICT.FindUrl(page.Address), M_MESSAGE_MULTI_DICT.GetText(page.Title));
        }
        else if (row >= FirstOutside)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            OutsidePages.Open(row - FirstOutside);
        }
    }
}
