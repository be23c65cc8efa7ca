using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

public sealed class PagesTests : IDisposable
{
    private readonly GameWorld _world = new GameWorld().StartOpen();
    private readonly Pages _pages;
    private readonly List<int> _told = [];

    public PagesTests()
    {
        var window = new Node("window") { Active = false };
        for (var i = 0; i < 3; i++)
        {
            new Node("tab", window).Add<Tab>().m_On = new Node("on", window);
        }

        _pages = window.Add<Pages>();
        _pages.m_Pages = [.. Enumerable.Range(0, 3).Select(i => new Node($"{i}", window))];
        _pages.Changed += _told.Add;
        window.Active = true;
    }

    private IEnumerable<string> Shown => _pages.m_Pages.Where(page => page.Active).Select(page => page.Name);

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_tab_is_ignored_while_the_last_page_still_turns()
    {
        Assert.Equal(["0"], Shown);
        Click(1);
        Click(2);
        _world.Run(0.5);
        Assert.Equal(["1"], Shown);
        Click(2);
        _world.Run(0.5);
        Assert.Equal(["2"], Shown);
        Assert.Equal([false, false, true], _pages.Tabs.Select(tab => tab.m_On.Active));
        Assert.Equal([1, 2], _told);
    }

    [Fact]
    public void Code_can_turn_pages_during_a_change()
    {
        _pages.Turn(1);
        _world.Run(0.1);
        _pages.Turn(2);
        _world.Run(0.5);
        Assert.Equal(["2"], Shown);
        _pages.Show(0);
        Assert.Equal(["0"], Shown);
        Assert.Equal([1, 2, 0], _told);
    }

    private void Click(int tab) => _pages.Tabs[tab].Get<Taps>().Tell(PointerEventKind.Click, new PointerEvent());
}
