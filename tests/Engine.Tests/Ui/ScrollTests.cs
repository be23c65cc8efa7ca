using System.Numerics;

namespace Quillmoor.Engine.Tests;

/// <summary>A view of 400 x 840 pixels with a narrower content of 1160, but measured in units: 11.6 at a scale of 100.</summary>
public class ScrollTests
{
    private readonly World _world = new();
    private readonly Finger _finger;
    private readonly Node _content;
    private readonly ScrollView _view;

    public ScrollTests()
    {
        _finger = new Finger(_world);
        new Node("camera").Add<Camera>();
        var canvas = new Node("canvas") { LocalScale = new Vector3(0.01f) };
        var root = new Node("list", canvas) { Size = new Vector2(400, 840) };
        var viewport = new Node("Viewport", root)
        {
            Size = root.Size,
            Pivot = new Vector2(0.5f, 1),
            LocalPosition = new Vector3(0, 420, 0),
        };
        _content = new Node("Content", viewport)
        {
            Size = new Vector2(3, 11.6f),
            Pivot = new Vector2(0.5f, 1),
            LocalScale = new Vector3(100),
        };
        _view = root.Add<ScrollView>();
        _finger.Wait();
    }

    private float Scrolled => _content.LocalPosition.Y;

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0.5f, 160)]
    [InlineData(0, 320)]
    public void The_scroll_position_places_the_content(float position, float scrolled)
    {
        _view.VerticalPosition = position;

        Assert.Equal(scrolled, Scrolled, 2);
        Assert.Equal(position, _view.VerticalPosition, 3);
    }

    [Fact]
    public void The_content_follows_the_finger_and_runs_on()
    {
        _finger.Drag(0, 0, 0, 100);
        var dragged = Scrolled;
        _finger.Release(0, 100);
        _finger.Wait(10);

        Assert.Equal(100 - TapDispatcher.DragThreshold, dragged, 1);
        Assert.InRange(Scrolled, 110, 320);
    }

    [Fact]
    public void A_finger_stops_a_gliding_list_and_taps_nothing_there()
    {
        var clicks = 0;
        var row = new Node("row", _content) { Size = new Vector2(4, 20) };
        row.Add<TapArea>();
        row.Add<Taps>().On(PointerEventKind.Click, _ => clicks++);
        _finger.Drag(0, 0, 0, 100);
        _finger.Release(0, 100);
        _finger.Wait(2);
        _finger.Press(0, 0);
        var stopped = Scrolled;
        _finger.Wait(10);
        _finger.Release(0, 0);
        Assert.Equal((stopped, 0), (Scrolled, clicks));

        _finger.Tap(0, 0);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Content_dragged_past_an_end_resists_and_springs_back()
    {
        _finger.Drag(0, 200, 0, -200);
        var pulled = Scrolled;
        var position = _view.VerticalPosition;
        _finger.Release(0, -200);
        _finger.Wait(30);

        Assert.InRange(pulled, -399, -120);
        Assert.True(position > 1);
        Assert.Equal(0, Scrolled, 2);
    }

    [Fact]
    public void Without_elasticity_it_stops_at_its_ends()
    {
        _view.Elasticity = 0;

        _finger.Drag(0, 0, 0, 420);
        var pulled = Scrolled;
        _finger.Release(0, 420);
        _finger.Wait(5);

        Assert.Equal(320, pulled, 2);
        Assert.Equal(320, Scrolled, 2);
    }

    [Fact]
    public void It_settles_on_shorter_content_at_once()
    {
        _view.VerticalPosition = 0;
        _content.Size = new Vector2(4, 5);
        _view.Settle();

        Assert.Equal(0, Scrolled, 2);
        Assert.Equal(1, _view.VerticalPosition);
    }

    [Fact]
    public void A_listener_can_pin_the_bar_and_with_it_the_list()
    {
        var bar = new Node("bar", _view.Node) { Size = new Vector2(20, 840) }.Add<Scrollbar>();
        bar.Changed += _ => bar.Value = 1;
        _view.Bar = bar;

        _finger.Drag(0, 0, 0, 200);
        _finger.Release(0, 200);
        _finger.Wait();

        Assert.Equal(1, _view.VerticalPosition, 3);
    }

    [Fact]
    public void The_wheel_scrolls()
    {
        _finger.Move(0, 0);
        _finger.Wheel(-1);

        Assert.Equal(120, Scrolled, 1);
    }
}
