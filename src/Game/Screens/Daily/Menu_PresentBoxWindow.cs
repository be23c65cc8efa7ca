using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game;

/// <summary>The player's waiting and opened presents, in the server's pages.</summary>
public sealed class Menu_PresentBoxWindow : Menu_PopupWindowBase
{
    private const int Waiting = 0;

    public Pages m_Tabs;

    /// <summary>One list per tab.</summary>
    public LongList[] m_Lists = [];

    public Node m_PageNode;
    public Label m_PageText;
    public Node m_PageLeft;
    public Node m_PageRight;
    public Node m_NothingText;
    public Node m_BulkReception;

    private readonly PAGE_DATA[] _pageData = [new(), new()];

    private PAGE_DATA Page => _pageData[m_Tabs.Current];

    public void ShowTab(int tab) => LoadPage(0);

    public void ClickPage(int direction)
    {
        var page = Page.m_PageNow + direction;
        if (page >= 0 && page < Page.m_PageMax)
        {
            AppManager.Audio.PlaySE(eResSE.SE_PAPER);
            LoadPage(page);
        }
    }

    public void ClickReceivePage() => PopupReceive(null);

    /// <summary>Collects a present, or all of the page for null.</summary>
    public void PopupReceive(PRESENT_DATA? present)
    {
        var call = new SERVER_TASK_PRESENT_DATA();
        call.RequestReceive(Waiting, Page.m_PageNow, present?.m_T_PRESENT.m_PresentID ?? SERVER_TASK_PRESENT_DATA.WholePage);
        Ask(call, answer => Receive(answer, present));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_NothingText.Active = m_PageNode.Active = false;
        m_Tabs.Show(Waiting);
    }

    private void LoadPage(int page)
    {
        m_NothingText.Active = false;
        var call = new SERVER_TASK_PRESENT_LIST();
        call.RequestList(m_Tabs.Current, page);
        Ask(call, answer => SetupContent(answer.m_PageData, answer.m_PresentList, answer.m_IsPresentBatch));
    }

    private void Receive(SERVER_TASK_PRESENT_DATA answer, PRESENT_DATA? present)
    {
        if (answer.m_PresentList is { } presents)
        {
            SetupContent(answer.m_PageData, presents, answer.m_IsPresentBatch, isOneLess: present is not null);
        }
        else
        {
            LoadPage(Page.m_PageNow);
        }

        if (answer.m_PresentCount == 0)
        {
            return;
        }

        if (answer.m_PresentCount == answer.m_PresentError)
        {
            AppManager.Instance.ErrorMessage(
                Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesPresent_99_003"), eRecoveryMode.NONE);
            return;
        }

        // Not every server tells what was in them.
        if (answer.m_RewardList.Count > 0)
        {
            var reason = present?.GetReasonComment_Text() ?? M_MESSAGE_MULTI_DICT.GetText("mesPresent_03_GotAltogether");
            Scene_MenuCube.Instance.PopupCreate<Menu_PresentGetWindow>().SetupPresent(answer.m_RewardList, "mesPresent_Title", reason);
        }

        Scene_MenuCube.Instance.RefreshUnit(reload: true);
    }

    /// <param name="isOneLess">Whether only one present is gone, so that the player may want the next one.</param>
    private void SetupContent(PAGE_DATA page, List<PRESENT_DATA> presents, bool isWaiting, bool isOneLess = false)
    {
        var tab = m_Tabs.Current;
        _pageData[tab] = page;

        // The page itself may be gone once all its presents are collected.
        m_PageLeft.Active = page.m_PageNow > 0 && page.m_PageMax > 0;
        m_PageRight.Active = page.m_PageNow < page.m_PageMax - 1;
        m_PageNode.Active = page.m_PageMax > 0;
        m_PageText.Text = string.Create(CultureInfo.InvariantCulture, $"{page.m_PageNow + 1}/{page.m_PageMax}");
        m_NothingText.Active = presents.Count == 0;
        m_Lists[tab].Fill(presents, (Menu_PresentContent row, PRESENT_DATA present) => row.Setup(this, present));
        if (!isOneLess)
        {
            m_Lists[tab].ScrollTo(0);
        }

        Util.SetBtnEnable(m_BulkReception, tab == Waiting && presents.Count > 0);
        if (tab == Waiting)
        {
            AppManager.UserData.SetNewsFlag(NEWS_FLAG_PRESENT, isWaiting);
            Scene_MenuCube.Instance.UpdateMenuBatch();
        }
    }
}
