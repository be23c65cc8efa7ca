using System.Numerics;

namespace Quillmoor.Engine.Tests;

public class TapTests
{
    private readonly World _world = new();
    private readonly Finger _finger;
    private readonly List<string> _log = [];
    private readonly Node _canvas;

    public TapTests()
    {
        _finger = new Finger(_world);
        new Node("camera").Add<Camera>().Layers = 1 << 0;
        _canvas = NewCanvas();
    }

    [Fact]
    public void An_error_window_can_be_tapped_above_the_click_mask_and_the_curtain()
    {
        Button("scene", _canvas, 0, 0);
        var camera = new Node("upper camera").Add<Camera>();
        (camera.Order, camera.Layers) = (1, 1 << 5);
        var above = NewCanvas();
        Area("mask", above, 765, 1360);
        Area("curtain", above, 765, 1360);
        var window = Area("window", above, 400, 300);
        Button("ok", window, 0, -100);
        above.SetLayerBelow(5);

        _finger.Tap(0, 0);
        _finger.Tap(0, -100);

        Assert.Equal(["down ok", "up ok", "click ok"], _log);
    }

    [Fact]
    public void Hidden_clipped_and_disabled_nodes_let_taps_through()
    {
        Button("below", _canvas, 0, 0);
        Button("hidden", _canvas, 0, 0).Active = false;
        var closed = new Node("closed", _canvas);
        closed.Add<Group>().TakesTaps = false;
        Button("in closed group", closed, 0, 0);
        var clip = new Node("clip", _canvas) { Size = new Vector2(50, 50), LocalPosition = new Vector3(200, 0, 0) };
        clip.Add<Clip>();
        Button("clipped away", clip, -200, 0);
        Button("invisible", _canvas, 0, 300).Get<Picture>().Tint = Rgba.Clear;

        _finger.QuickTap(0, 0);
        _finger.QuickTap(0, 300);

        Assert.Equal(["down below", "up below", "click below", "down invisible", "up invisible", "click invisible"], _log);
    }

    [Fact]
    public void A_release_elsewhere_reaches_the_pressed_node_and_is_no_click()
    {
        Button("a", _canvas, 0, 0);
        Button("b", _canvas, 0, 200);

        _finger.Press(0, 0);
        _finger.Release(0, 200);

        Assert.Equal(["down a", "up a"], _log);
    }

    [Fact]
    public void A_second_finger_ends_the_first_ones_press_without_a_click()
    {
        Button("a", _canvas, 0, 0);
        Button("b", _canvas, 0, 200);

        _finger.Press(0, 0);
        _finger.Press(0, 200);
        _finger.Release(0, 200);

        Assert.Equal(["down a", "up a", "down b", "up b", "click b"], _log);
    }

    [Fact]
    public void A_press_on_a_part_counts_for_the_button_it_belongs_to()
    {
        var button = Button("button", _canvas, 0, 0);
        Area("icon", button, 30, 30);

        _finger.Press(0, 0);
        _finger.Release(40, 0);

        Assert.Equal(["down button", "up button", "click button"], _log);
    }

    [Fact]
    public void A_drag_from_a_button_goes_to_the_list_around_it_and_ends_the_press()
    {
        var list = Area("list", _canvas, 400, 800);
        Listen(list, PointerEventKind.BeginDrag, PointerEventKind.Drag, PointerEventKind.EndDrag);
        Button("row", list, 0, 0);

        _finger.Drag(0, 0, 0, 40, frames: 2);
        _finger.Release(0, 40);
        _finger.Press(0, 0);
        _finger.Move(0, TapDispatcher.DragThreshold - 1);
        _finger.Release(0, 0);

        Assert.Equal(
            ["down row", "begindrag list", "up row", "drag list", "drag list", "enddrag list", "down row", "up row", "click row"],
            _log);
    }

    [Fact]
    public void A_node_can_pass_its_drag_to_a_node_behind_it()
    {
        var list = Area("list", _canvas, 400, 800);
        Listen(list, PointerEventKind.BeginDrag, PointerEventKind.Drag);
        var card = Button("card", _canvas, 0, 0);
        card.Get<Taps>().On(PointerEventKind.BeginDrag, e => e.Dragged = e.Hits.First(n => n != card));

        _finger.Drag(0, 0, 0, 40, frames: 1);
        _finger.Release(0, 40);

        Assert.Equal(["down card", "begindrag list", "up card", "drag list"], _log);
    }

    [Fact]
    public void A_dragged_node_is_dropped_on_the_node_below_it()
    {
        var slot = Area("slot", _canvas, 100, 100);
        slot.LocalPosition = new Vector3(0, 300, 0);
        Listen(slot, PointerEventKind.Enter, PointerEventKind.Exit, PointerEventKind.Drop);
        var card = Area("card", _canvas, 100, 100);
        Listen(card, PointerEventKind.Click, PointerEventKind.Drag, PointerEventKind.EndDrag);
        card.Get<Taps>().On(PointerEventKind.BeginDrag, _ => card.Get<Picture>().TakesTaps = false);
        card.Get<Taps>().On(PointerEventKind.Drag, e => card.Position = e.Position);

        _finger.Drag(0, 0, 0, 300, frames: 1);
        _finger.Release(0, 300);

        Assert.Equal(["enter slot", "drag card", "drop slot", "enddrag card"], _log.Distinct());
        Assert.Equal(300, card.LocalPosition.Y, 2);
    }

    [Fact]
    public void A_node_destroyed_by_one_event_gets_no_other()
    {
        var button = Button("button", _canvas, 0, 0);
        button.Get<Taps>().On(PointerEventKind.Up, _ => button.Destroy());

        _finger.Tap(0, 0);

        Assert.Equal(["down button", "up button"], _log);
    }

    [Fact]
    public void Disabling_taps_ends_a_press_without_a_click()
    {
        Button("button", _canvas, 0, 0);

        _finger.Press(0, 0);
        _world.Taps.Enabled = false;
        _finger.Release(0, 0);
        _finger.Tap(0, 0);

        Assert.Equal(["down button", "up button"], _log);
    }

    [Theory]
    [InlineData(Caution.Usual, 0, 0.3f, "first")]
    [InlineData(Caution.Usual, 20, 0.3f, "first")]
    [InlineData(Caution.Usual, 0, 0.6f, "first second")]
    [InlineData(Caution.None, 0, 0.3f, "first second")]
    public void The_second_half_of_a_double_tap_misses_what_has_come_under_the_finger(
        Caution caution,
        float slip,
        float pause,
        string clicked)
    {
        var first = Button("first", _canvas, 0, 0);
        var second = Button("second", _canvas, 0, 200);
        second.Get<Taps>().Caution = caution;
        first.Get<Taps>().On(PointerEventKind.BeginDrag, static _ => { });
        first.Get<Taps>().On(PointerEventKind.Click, _ =>
        {
            first.Active = false;
            second.LocalPosition = Vector3.Zero;
        });

        _finger.Press(0, 0);
        _finger.Move(slip, 0);
        _finger.Release(slip, 0);
        _finger.Wait((int)(pause * 30));
        _finger.Tap(0, 0);

        Assert.Equal(clicked, string.Join(' ', _log.Where(entry => entry.StartsWith("click")).Select(entry => entry[6..])));
    }

    [Fact]
    public void What_stays_or_lies_elsewhere_takes_quick_taps()
    {
        var first = Button("first", _canvas, 0, 0);
        Button("second", _canvas, 0, 200);
        _finger.Tap(0, 0);
        _finger.Tap(0, 0);
        first.Active = false;
        _finger.Tap(0, 200);
        Assert.Equal(["click first", "click first", "click second"], _log.Where(entry => entry.StartsWith("click")));
    }

    private static Node NewCanvas() => new("canvas") { LocalScale = new Vector3(0.01f) };

    private static Node Area(string name, Node parent, float width, float height)
    {
        var node = new Node(name, parent) { Size = new Vector2(width, height) };
        node.Add<Picture>().TakesTaps = true;
        return node;
    }

    private Node Button(string name, Node parent, float x, float y)
    {
        var node = Area(name, parent, 100, 60);
        node.LocalPosition = new Vector3(x, y, 0);
        Listen(node, PointerEventKind.Down, PointerEventKind.Up, PointerEventKind.Click);
        return node;
    }

    private void Listen(Node node, params PointerEventKind[] kinds)
    {
        foreach (var kind in kinds)
        {
            node.GetOrAdd<Taps>().On(kind, _ => _log.Add($"{kind.ToString().ToLowerInvariant()} {node.Name}"));
        }
    }
}
