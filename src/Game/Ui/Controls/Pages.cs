using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows one of several pages that lie on each other. Tabs among this node's children turn them.</summary>
public sealed class Pages : Component
{
    public Node[] m_Pages = [];

    /// <summary>Another page shows; tells its number.</summary>
    public event Action<int> Changed;

    public int Current { get; private set; }

    /// <summary>In the order of the pages; none where buttons turn them.</summary>
    public Tab[] Tabs => field ??= [.. Node.Children.Select(child => child.Get<Tab>()).Where(tab => tab is not null)];

    private CanvasGroupChange Change => Node.GetOrAdd<CanvasGroupChange>();

    /// <summary>Shows a page at once, such as the one on which a window opens.</summary>
    public void Show(int page)
    {
        Current = page;
        Settle();
        Changed?.Invoke(page);
    }

    /// <summary>Fades over to a page.</summary>
    public void Turn(int page)
    {
        if (page == Current)
        {
            return;
        }

        // A change under way knows nothing of the third page.
        Settle();
        Change.ChangeStart(Group(Current), Group(page));
        Current = page;
        LightTab();
        Changed?.Invoke(page);
    }

    protected override void OnCreate()
    {
        Settle();
        foreach (var (number, tab) in Tabs.Index())
        {
            tab.Node.GetOrAdd<Taps>().On(PointerEventKind.Click, _ => ClickTab(number));
        }
    }

    /// <summary>
    /// Tabs wait until the last change has ended. While the server is asked for what a page shows, nothing can be tapped anyway.
    /// </summary>
    private void ClickTab(int page)
    {
        if (page != Current && !Change.IsExec())
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            Turn(page);
        }
    }

    private void Settle()
    {
        Change.Reset();
        for (var i = 0; i < m_Pages.Length; i++)
        {
            CanvasGroupChange.Set(Group(i), i == Current);
        }

        LightTab();
    }

    private void LightTab()
    {
        foreach (var (number, tab) in Tabs.Index())
        {
            tab.m_On.Active = number == Current;
        }
    }

    private Group Group(int page) => m_Pages[page].GetOrAdd<Group>();
}
