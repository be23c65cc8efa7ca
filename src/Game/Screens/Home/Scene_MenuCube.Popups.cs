using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Creating, finding and closing windows, and helpers that many windows use.</content>
public sealed partial class Scene_MenuCube
{
    /// <summary>
    /// Whether a lesson, a hint or a list of rewards has replaced the home's popup node: new windows would open below it.
    /// </summary>
    public bool IsHeld => GetPopupNode() != m_PopupNode;

    private IEnumerable<Menu_PopupWindowBase> Windows =>
        m_PopupNode.AllBelow<Menu_PopupWindowBase>().Concat(GetPopupNode().AllBelow<Menu_PopupWindowBase>()).Distinct().ToArray();

    /// <summary>Creates a window; the caller has to set it up in the same frame.</summary>
    public T PopupCreate<T>()
        where T : Component => Util.Create<T>(GetPopupNode());

    /// <summary>Creates a window by its template's name.</summary>
    public Node PopupCreate(string template) => PopupWindow(template);

    public WebViewPopup PopupWebView(string address, string title) => PopupWebViewCore(null, address, title);

    /// <summary>Also closes the page of a capsule machine, and units' pages that icons have opened above the home's windows.</summary>
    public void PopupNode_CloseAll()
    {
        foreach (var window in Windows.Concat(AppManager.GetPopupNode.AllBelow<Menu_Profile_UnitWindow>()))
        {
            window.AnimClose(eResSE.SE_NUM);
        }

        m_PopupNode.FindBelow<Menu_GachaPopupWindow>()?.Close();
    }

    public Node? FindPopup(string name) => GetPopupNode().Find(name);

    /// <summary>Shows a message as one of the home's windows.</summary>
    public Menu_MessagePopup PopMessage(Menu_MessagePopup.eMode mode, string text)
    {
        var popup = PopupCreate<Menu_MessagePopup>();
        popup.AddMessage(text);
        popup.SetMode(mode);
        return popup;
    }

    /// <summary>Whether the player has enough of an item; if not, shows how many are missing and where to get them.</summary>
    public bool HasEnough(int itemId, int needed)
    {
        var isEnough = AppManager.UserData.GetHaveItemNum(itemId) >= needed;
        if (!isEnough)
        {
            PopupCreate<Menu_LackWarningWindow>().Setup(itemId, needed);
        }

        return isEnough;
    }

    /// <summary>
    /// Asks before energy is spent, and says how much the player has. The window stands above the middle: its "yes" must not lie over the
    /// button that opened it, or two taps in one place would pay.
    /// </summary>
    /// <param name="question">The key of a text with places for the price and the player's energy.</param>
    public void AskForEnergy(string question, int price, Action pay)
    {
        const float aboveMiddle = 1.6f;
        var window = PopMessage(
            Menu_MessagePopup.eMode.YES_NO, M_MESSAGE_MULTI_DICT.GetText(question, price, AppManager.UserData.GetEnergy()));
        window.m_Window.LocalPosition += new Vector3(0, aboveMiddle, 0);
        window.SetFunc(
            () =>
            {
                if (HasEnough(ITEM_ID.ENERGY, price))
                {
                    pay();
                }
            },
            closeAnim: true);
    }

    /// <summary>Opens a banner's link: a web page, a place in the game or, when it is empty, the news.</summary>
    public void PopBannerLink(string link)
    {
        if (link == "")
        {
            PopInformationWindow();
        }
        else if (link.Contains(".html", StringComparison.Ordinal))
        {
            PopupWebView(AppNameRule.GetURL_Event(link), "");
        }
        else
        {
            // Jumps wait until no window is open, and the banner may be in one.
            PopupNode_CloseAll();
            Queue_Push(link);
        }
    }

    /// <summary>Shows where to get an item; does nothing when the tables don't contain it.</summary>
    public void PopItemSearch(T_ITEM item)
    {
        if (M_ITEM_DICT.Instance.Find(item.m_ItemID) is not null)
        {
            PopupCreate<Menu_ItemSearchPopup>().SetupSearchItem(item);
        }
    }

    /// <summary>Shows an icon's unit above the window that contains the icon; does nothing when the tables don't contain it.</summary>
    private static void ShowUnit(T_UNIT_DATA unit)
    {
        if (M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID) is not null)
        {
            Util.Create<Menu_Profile_UnitWindow>(AppManager.GetPopupNode).SetUnitDataViewMode(unit);
        }
    }
}
