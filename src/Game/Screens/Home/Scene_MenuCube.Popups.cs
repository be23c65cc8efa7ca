using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Making windows, finding and closing them, and what many of them ask for.</content>
public sealed partial class Scene_MenuCube
{
    /// <summary>
    /// Something else, such as a lesson, a hint or a list of rewards, holds the home's windows: what would open now belongs to it.
    /// </summary>
    public bool IsHeld => GetPopupNode() != m_PopupNode;

    private IEnumerable<Menu_PopupWindowBase> Windows =>
        m_PopupNode.AllBelow<Menu_PopupWindowBase>().Concat(GetPopupNode().AllBelow<Menu_PopupWindowBase>()).Distinct().ToArray();

    /// <summary>Makes a window; the caller sets it up in the same frame.</summary>
    public T PopupCreate<T>()
        where T : Component => Util.Create<T>(GetPopupNode());

    /// <summary>The same by its name.</summary>
    public Node PopupCreate(string template) => PopupWindow(template);

    public WebViewPopup PopupWebView(string address, string title) => PopupWebViewCore(null, address, title);

    public void PopupNode_CloseAll()
    {
        foreach (var window in Windows)
        {
            window.AnimClose(eResSE.SE_NUM);
        }
    }

    public Node FindPopup(string name) => GetPopupNode().Find(name);

    /// <summary>A message among the home's own windows.</summary>
    public Menu_MessagePopup PopMessage(Menu_MessagePopup.eMode mode, string text)
    {
        var popup = PopupCreate<Menu_MessagePopup>();
        popup.AddMessage(text);
        popup.SetMode(mode);
        return popup;
    }

    /// <summary>Whether the player has so many of an item; tells how many are missing, and where to get them, if not.</summary>
    public bool HasEnough(int itemId, int needed)
    {
        var isEnough = AppManager.UserData.GetHaveItemNum(itemId) >= needed;
        if (!isEnough)
        {
            PopupCreate<Menu_LackWarningWindow>().Setup(itemId, needed);
        }

        return isEnough;
    }

    /// <summary>A banner leads to a page, to a place in the game or, without anything of its own, to the news.</summary>
    public void PopBannerLink(string link)
    {
        if (link == "")
        {
            PopInformationWindow();
        }
        else if (link.Contains(".html", StringComparison.Ordinal))
        {
            PopupWebView(link, "");
        }
        else
        {
            // Jumps wait until no window is open, such as the one that shows the banner.
            PopupNode_CloseAll();
            Queue_Push(link);
        }
    }

    /// <summary>Tells where to get an item; there is nothing to say about one that no table knows.</summary>
    public void PopItemSearch(T_ITEM item)
    {
        if (M_ITEM_DICT.Instance.Find(item.m_ItemID) is not null)
        {
            PopupCreate<Menu_ItemSearchPopup>().SetupSearchItem(item);
        }
    }

    /// <summary>Shows the unit of an icon above whatever holds the icon.</summary>
    private static void ShowUnit(T_UNIT_DATA unit) =>
        Util.Create<Menu_Profile_UnitWindow>(AppManager.GetPopupNode)
            .SetUnitDataViewMode(unit);
}
