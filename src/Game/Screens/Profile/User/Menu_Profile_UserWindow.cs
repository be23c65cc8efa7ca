using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A player's page: the player's own with battle records and items, or another player's.</summary>
public sealed class Menu_Profile_UserWindow : Menu_PopupWindowBase
{
    private const int ItemTab = 2;

    public Pages m_Tabs;
    public Menu_Profile_UserGroup_Profile m_Profile;
    public Menu_ItemList m_Items;

    private bool _isOther;

    /// <summary>Shows another player, without battle records and items.</summary>
    public void RequestUser(int userId)
    {
        _isOther = true;
        m_Tabs.Node.Active = false;

        // The hint is about the player's own page.
        Node.Get<OneshotHint>().Enabled = false;
        Ask(new SERVER_TASK_PROFILE(userId), answer => m_Profile.Setup(answer.m_ProfileUser));
    }

    /// <param name="tab">The tab to open; the first one if this isn't a number.</param>
    public void SetupReturn(string? tab)
    {
        if (!_isOther && Util.IntTryParseDef(tab, 0) is > 0 and <= ItemTab and var number)
        {
            m_Tabs.Show(number);

            // The hint is about the first page.
            Node.Get<OneshotHint>().Enabled = false;
        }
    }

    public void ShowTab(int tab)
    {
        if (tab == ItemTab)
        {
            m_Items.Setup(Menu_ItemList.eListType.DISP, ownedOnly: true, click: null);
        }
    }

    public override void RefreshParameters()
    {
        if (!_isOther)
        {
            m_Profile.Reflash();
            m_Items.Refresh();
        }
    }

    protected override void OnStart()
    {
        if (!_isOther)
        {
            m_Profile.Reflash();
        }
    }
}
