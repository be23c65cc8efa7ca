using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Opening the home's windows, by a button or by a jump.</content>
public sealed partial class Scene_MenuCube
{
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
        var missing = needed - AppManager.UserData.GetHaveItemNum(itemId);
        if (missing > 0)
        {
            PopupCreate<Menu_LackWarningWindow>().SetupSearchItem(new T_ITEM { m_ItemID = itemId, m_Num = missing });
        }

        return missing <= 0;
    }

    [Jump("ItemList")]
    public void PopItemListWindow() => PopupCreate<Menu_ItemListWindow>();

    /// <summary>Tells where to get an item; there is nothing to say about one that no table knows.</summary>
    public void PopItemSearch(T_ITEM item)
    {
        if (M_ITEM_DICT.Instance.Find(item.m_ItemID) is not null)
        {
            PopupCreate<Menu_ItemSearchPopup>().SetupSearchItem(item);
        }
    }

    /// <summary>A capsule that opens above everything else of the home.</summary>
    public Event_Treasure_Capsule PopTreasureCapsuleWindow() => PopupCreate("event_treasure_chest").Get<Event_Treasure_Capsule>();

    /// <summary>The visitor's chest was tapped.</summary>
    public void ClickHisoChest() => PopTreasureCapsuleWindow().PlayOmake();

    [Jump("Information")]
    public void PopInformationWindow()
    {
        if (AppManager.UserData.IsNewsFlag(NewsFlag.Information))
        {
            AppManager.UserData.SendNewsFlag(NewsFlag.Information, on: false);
            UpdateUserInfo();
        }

        PopupWebView("", "");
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

    /// <summary>Shows a unit; the player's own can grow there.</summary>
    public Menu_Profile_UnitWindow PopProfileUnit(T_UNIT_DATA unit)
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        var window = PopupCreate<Menu_Profile_UnitWindow>();
        if (AppManager.UserData.FindHaveUnitID(unit.m_UnitID) is { } owned)
        {
            window.SetUnitData(owned);
        }
        else
        {
            window.SetUnitDataViewMode(unit);
        }

        return window;
    }

    /// <summary>Shows a unit by its id; nothing opens for one that no table knows.</summary>
    [Jump("ProfileUnit")]
    public void PopProfileUnit(JumpWords words)
    {
        var unitId = words.Number(0, 1);
        var tab = words.Number(1, 1);
        if (tab >= 0)
        {
            Menu_Profile_UnitWindow.SetCurrentTab(tab);
        }

        if (M_UNIT_PARAM_DICT.Instance.IsID(unitId))
        {
            PopProfileUnit(new T_UNIT_DATA { m_UnitID = unitId, m_ClassID = M_UNIT_PARAM_DICT.Instance.Find(unitId).m_ClassID });
        }
    }

    /// <summary>The game was closed before the player had seen what came out.</summary>
    [Jump("UnseenCapsules")]
    private void PopUnseenCapsules()
    {
        PopupCreate<Battle_ResultRewardWindow>().SetupAll(AppPlayerPrefs.Data.m_UnseenCapsules, "mesGacha_Unseen");
        AppPlayerPrefs.Data.m_UnseenCapsules = [];
        AppPlayerPrefs.SaveData();
    }

    [Jump("HighTouch")]
    public void PopHighTouchWindow() => PopupCreate("Menu_HighTouchWindow");

    [Jump("LoginBonus")]
    public void PopLoginBonusWindow() => PopupCreate("Menu_LoginBonusContent");

    [Jump("Replay")]
    public void PopReplayWindow() => PopupCreate<Menu_ReplayWindow>();

    [Jump("EmblemList")]
    public void PopEmblemList() => PopSelected("Menu_EmblemListWindow");

    [Jump("FriendWindow")]
    public void PopFriendWindow() => PopSelected("Menu_FriendWindow");

    [Jump("Mission")]
    public void PopMissionListWindow() => PopSelected("Menu_MissionListWindow");

    [Jump("Option")]
    public void PopOptionWindow() => PopSelected("Menu_OptionWindow");

    [Jump("Present")]
    public void PopPresentBoxWindow() => PopSelected("Menu_PresentBoxWindow");

    /// <summary>Shows the unit of an icon above whatever holds the icon.</summary>
    private static void ShowUnit(T_UNIT_DATA unit) =>
        Util.Create<Menu_Profile_UnitWindow>(AppManager.GetPopupNode)
            .SetUnitDataViewMode(unit);

    private void PopSelected(string template)
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        PopupCreate(template);
    }
}
