using System.Numerics;

namespace Quillmoor.Engine.Tests;

public class ControlTests
{
    private readonly World _world = new();
    private readonly Finger _finger;
    private readonly Node _canvas;

    public ControlTests()
    {
        _finger = new Finger(_world);
        new Node("camera").Add<Camera>();
        _canvas = new Node("canvas") { LocalScale = new Vector3(0.01f) };
    }

    [Fact]
    public void A_text_field_only_takes_text_typed_while_focused()
    {
        var field = NewField();
        field.Text = "old";
        var ended = "";
        field.Ended += text => ended = text;
        field.Limit = 5;

        _finger.Type(Typed("x"));
        _finger.Tap(0, 0);
        _finger.Type(Typed("王a"), new(EditKey.Backspace), Typed("様\t1\n"), new(EditKey.Left), Typed("<😀"));
        _finger.Type(new(EditKey.SelectAll), new(EditKey.Copy), new(EditKey.End), Typed("long"));
        _finger.Tap(0, 500);
        _finger.Type(Typed("x"));

        Assert.Equal("王様<😀1", field.Text);
        Assert.Equal("王様<😀1", Devices.Keyboard.Clipboard.Text);
        Assert.Equal(field.Text, ended);
        Assert.Null(Devices.Keyboard.TextArea);
    }

    [Theory]
    [InlineData(TextKind.Digits, "121")]
    [InlineData(TextKind.AlphaNumeric, "a1B21")]
    [InlineData(TextKind.Ascii, "a1-B21")]
    [InlineData(TextKind.Any, "a1-Bé2１")]
    public void A_text_field_takes_only_its_kind_of_text(TextKind kind, string expected)
    {
        var field = NewField();
        field.Kind = kind;
        field.Begin();

        _finger.Type(Typed("a1-Bé2１"));

        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void A_listener_can_remove_typed_text_without_moving_the_caret()
    {
        var field = NewField();
        field.Changed += text => field.Text = text.Replace(".", "");
        field.Begin();

        _finger.Type(Typed("ad"), new(EditKey.Left), Typed("b."), Typed("c"));

        Assert.Equal("abcd", field.Text);
    }

    [Fact]
    public void The_tab_key_goes_round_the_fields_of_a_form()
    {
        TextField[] fields = [NewField(), NewField(), NewField()];
        fields[1].Node.Active = false;
        fields[0].Begin();

        _finger.Type(Typed("id"), new(EditKey.Tab), Typed("pass"));
        _finger.Type(Typed("word"), new(EditKey.Tab));
        _finger.Type(Typed("instead"), new(EditKey.Tab, Shift: true));
        _finger.Type(new(EditKey.End), Typed("!"));

        Assert.Equal(["instead", "", "password!"], fields.Select(f => f.Text));
    }

    [Fact]
    public void Text_being_composed_is_shown_but_not_yet_in_the_field()
    {
        var field = NewField();
        field.Begin();
        Devices.Keyboard.Composition = "おう";
        _finger.Wait();
        var shown = field.Node.Find("Text")!.Get<Label>().Text;
        Devices.Keyboard.Composition = "";

        Assert.Equal("おう", shown);
        Assert.Equal("", field.Text);
        Assert.False(field.Node.Find("Placeholder")!.Active);
    }

    [Fact]
    public void Text_being_composed_replaces_the_selection_and_stays_when_the_field_is_left()
    {
        var field = NewField();
        field.Text = "みかん";
        field.Begin();
        Devices.Keyboard.Composition = "おう";
        _finger.Wait();
        var shown = field.Node.Find("Text")!.Get<Label>().Text;
        field.End();

        Assert.Equal("おう", shown);
        Assert.Equal("おう", field.Text);
        Assert.Equal("", Devices.Keyboard.Composition);
    }

    [Fact]
    public void An_option_is_chosen_from_the_list_that_drops_down()
    {
        var dropdown = NewDropdown();
        var told = new List<int>();
        dropdown.Changed += told.Add;
        var window = new Node("later window", _canvas) { Size = new Vector2(700, 700) };
        window.Add<Picture>().TakesTaps = true;
        window.Active = false;

        _finger.Tap(0, 0);
        window.Active = true;
        _finger.Tap(0, -20 - 40 - 20);
        dropdown.SetSilently(99);

        Assert.Equal([1], told);
        Assert.Equal(2, dropdown.Value);
        Assert.Equal("third", dropdown.Node.Find("Label")!.Get<Label>().Text);
        Assert.Null(dropdown.Node.Find("Dropdown List"));
    }

    [Fact]
    public void A_tap_beside_the_open_list_only_closes_it()
    {
        var dropdown = NewDropdown();

        _finger.Tap(0, 0);
        var wasOpen = dropdown.IsOpen;
        _finger.Tap(0, 0);

        Assert.True(wasOpen);
        Assert.False(dropdown.IsOpen);
        Assert.Equal(0, dropdown.Value);
    }

    [Fact]
    public void A_tap_on_something_in_front_of_the_open_list_also_closes_it()
    {
        var dropdown = NewDropdown();
        _world.FindFirst<Camera>()!.Layers = 1;
        var camera = new Node("camera in front").Add<Camera>();
        (camera.Order, camera.Layers) = (1, 2);
        var header = new Node("header", _canvas) { Size = new Vector2(200, 40), LocalPosition = new Vector3(0, 300, 0), Layer = 1 };
        header.Add<Picture>().TakesTaps = true;
        var taps = 0;
        header.Add<Taps>().On(PointerEventKind.Click, _ => taps++);

        _finger.Tap(0, 0);
        var wasOpen = dropdown.IsOpen;
        _finger.Tap(0, 300);

        Assert.Equal((true, false, 1), (wasOpen, dropdown.IsOpen, taps));
    }

    [Fact]
    public void Nested_layouts_settle_in_one_frame()
    {
        var column = new Node("column", _canvas) { Pivot = new Vector2(0.5f, 1) };
        column.Add<VerticalLayout>().Spacing = 10;
        column.Add<FitToContent>();
        new Node("hidden", column) { Size = new Vector2(900, 900), Active = false };
        var row = new Node("row", column);
        row.Add<HorizontalLayout>().Padding = new Vector2(5, 5);
        row.Add<FitToContent>();
        new Node("icon", row) { Size = new Vector2(2, 3), LocalScale = new Vector3(10) };
        var text = new Node("text", row);
        text.Add<Label>().Text = "Lv 7";
        text.Add<FitToContent>();
        var last = new Node("last", column) { Size = new Vector2(40, 20) };

        _world.Frame(0.033);

        var height = text.Get<Label>().PreferredHeight + 10;
        Assert.Equal(new Vector2(text.Get<Label>().PreferredWidth + 30, height + 30), column.Size);
        Assert.Equal(-height - 20, last.LocalPosition.Y, 3);
    }

    [Theory]
    [InlineData(TextAlign.Left)]
    [InlineData(TextAlign.Centre)]
    [InlineData(TextAlign.Right)]
    public void A_row_that_is_too_wide_shrinks_into_its_node(TextAlign align)
    {
        var row = new Node("row", _canvas) { Size = new Vector2(100, 50) };
        (row.Add<HorizontalLayout>().Align, row.Get<HorizontalLayout>().Shrinks) = (align, true);
        var cells = Enumerable.Range(0, 4).Select(_ => new Node("cell", row) { Size = new Vector2(50, 50) }).ToArray();

        _world.Frame(0.033);

        Assert.Equal([-37.5f, -12.5f, 12.5f, 37.5f], cells.Select(cell => _canvas.ToLocal(cell.Position).X));
    }

    [Fact]
    public void A_column_that_is_too_high_shrinks_into_its_node()
    {
        var column = new Node("column", _canvas) { Size = new Vector2(50, 100) };
        column.Add<VerticalLayout>().Shrinks = true;
        var cells = Enumerable.Range(0, 4).Select(_ => new Node("cell", column) { Size = new Vector2(50, 50) }).ToArray();

        _world.Frame(0.033);

        Assert.Equal([37.5f, 12.5f, -12.5f, -37.5f], cells.Select(cell => _canvas.ToLocal(cell.Position).Y));
        Assert.All(cells, cell => Assert.Equal(0, _canvas.ToLocal(cell.Position).X));
    }

    [Fact]
    public void A_grid_starts_rows_at_the_left_and_fits_their_size()
    {
        var grid = new Node("grid", _canvas) { Pivot = new Vector2(0.5f, 1) };
        (grid.Add<GridLayout>().Columns, grid.Get<GridLayout>().Spacing) = (2, 10);
        grid.Add<FitToContent>();
        var cells = new[] { 40, 20, 40, 40 }.Select(height => new Node("cell", grid) { Size = new Vector2(100, height) }).ToArray();
        cells[2].Active = false;

        _world.Frame(0.033);

        Assert.Equal(new Vector2(210, 90), grid.Size);
        Assert.Equal(
            [new Vector3(-55, -20, 0), new Vector3(55, -20, 0), new Vector3(-55, -70, 0)],
            cells.Where(cell => cell.Active).Select(cell => cell.LocalPosition));
    }

    private static KeyStroke Typed(string text) => new(EditKey.Text, text);

    private TextField NewField()
    {
        var node = new Node("field", _canvas) { Size = new Vector2(300, 50) };
        new Node("Placeholder", node);
        new Node("Text", node) { Size = new Vector2(280, 50) }.Add<Label>();
        return node.Add<TextField>();
    }

    /// <summary>Its list opens below it, with rows of 40 pixels.</summary>
    private Dropdown NewDropdown()
    {
        var node = new Node("dropdown", _canvas) { Size = new Vector2(200, 40) };
        node.Add<Picture>().TakesTaps = true;
        new Node("Label", node).Add<Label>();
        var top = new Vector2(0.5f, 1);
        var size = new Vector2(200, 300);
        var list = new Node("Template", node) { Active = false, Size = size, Pivot = top, LocalPosition = new Vector3(0, -20, 0) };
        list.Add<ScrollView>();
        var viewport = new Node("Viewport", list) { Size = size, Pivot = top };
        var content = new Node("Content", viewport) { Size = size, Pivot = top };
        var item = new Node("Item", content) { Size = new Vector2(200, 40) };
        new Node("Label", item).Add<Label>();
        var dropdown = node.Add<Dropdown>();
        dropdown.SetOptions(["first", "second", "third"]);
        return dropdown;
    }
}
