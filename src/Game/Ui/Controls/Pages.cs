using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows one of several overlapping pages. Tabs among this node's children switch between them.</summary>
public sealed class Pages : Component
{
    public Node[] m_Pages = [];

    /// <summary>Raised with the number of the new page.</summary>
    public event Action<int>? Changed;

    public int Current { get; private set; }

    /// <summary>In the order of the pages; empty where buttons switch them.</summary>
    public Tab[] Tabs => field ??= [.. Node.Children.Select(child => child.Find<Tab>()).OfType<Tab>()];

    private CanvasGroupChange Change => Node.GetOrAdd<CanvasGroupChange>();

    /// <summary>Shows a page immediately, such as a window's first one.</summary>
    public void Show(int page)
    {
        Current = page;
        Settle();
        Changed?.Invoke(page);
    }

    /// <summary>Fades to a page.</summary>
    public void Turn(int page)
    {
        if (page == Current)
        {
            return;
        }

        // A running fade doesn't include the third page.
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
    /// Tabs ignore taps until the last change has ended. While a page's data is requested from the server, nothing can be tapped anyway.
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
