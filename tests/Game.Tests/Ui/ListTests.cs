using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>A view of 300 pixels with rows of 100, of which three or four are visible.</summary>
public class ListTests
{
    private readonly Stage _stage = new();
    private readonly ScrollView _view;
    private readonly Node _content;
    private readonly List<string> _filled = [];

    public ListTests()
    {
        _stage.Node.Size = new Vector2(200, 300);
        var viewport = new Node("Viewport", _stage.Node) { Size = _stage.Node.Size, Pivot = new Vector2(0.5f, 1) };
        _content = new Node("Content", viewport) { Size = new Vector2(200, 0), Pivot = new Vector2(0.5f, 1) };
        new Node("Row", _content) { Size = new Vector2(200, 100), Active = false }.Add<ListRow>();
        _view = _stage.Add<ScrollView>();
    }

    /// <summary>The visible texts from top to bottom.</summary>
    private IEnumerable<string> Seen => _content.Children
        .Where(row => row.Active && MathF.Abs(row.LocalPosition.Y + _content.LocalPosition.Y + 150) < 151)
        .OrderByDescending(row => row.LocalPosition.Y).Select(row => row.Get<ListRow>().Text);

    [Fact]
    public void A_long_list_fills_only_visible_rows()
    {
        var list = _stage.Add<LongList>();
        Fill(list, Items(2000));
        Assert.Equal(["0", "1", "2"], Seen);
        Assert.Equal(200_000, _content.Size.Y);
        var rows = _content.Children.Count;
        Assert.InRange(rows, 5, 8);

        _filled.Clear();
        _stage.Run(0.5);
        Assert.Empty(_filled);

        // One row further, then to the end and back to the middle.
        Scroll(250);
        Assert.Equal(["2", "3", "4", "5"], Seen);
        Assert.Equal(["6"], _filled);
        list.ScrollTo(1999);
        Assert.Equal(["1997", "1998", "1999"], Seen);
        list.ScrollTo(1000);
        Assert.Equal(["1000", "1001", "1002"], Seen);
        Assert.Equal(rows, _content.Children.Count);
    }

    /// <summary>Nine rows of 90: the last one is only fully visible with the first one cut off.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(4, 180)]
    [InlineData(7, 450)]
    [InlineData(8, 510)]
    public void A_list_opens_on_an_item_below_whole_rows(int item, float scrolled)
    {
        var list = _stage.Add<LongList>();
        list.Model<ListRow>().Node.Size = new Vector2(200, 80);
        list.m_Spacing = 10;
        Fill(list, Items(9));
        list.ScrollToSee(item, before: 2);
        Assert.Equal(scrolled, _content.LocalPosition.Y, 0.1f);

        Fill(list, []);
        list.ScrollToSee(0, before: 2);
        Assert.Empty(Seen);
    }

    [Fact]
    public void Rows_fade_in_in_scroll_direction()
    {
        var list = _stage.Add<LongList>();
        Fill(list, Items(20));
        _stage.Run(1, frames: 30);
        list.ScrollTo(10);
        _stage.Run(0.1);
        Assert.True(OpacityOf("9") > OpacityOf("11"));

        _stage.Run(1, frames: 30);
        list.ScrollTo(2);
        _stage.Run(0.1);
        Assert.True(OpacityOf("4") > OpacityOf("2"));
    }

    [Fact]
    public void New_items_appear_at_once_and_keep_the_position()
    {
        var list = _stage.Add<LongList>();
        var items = Items(20).ToList();
        Fill(list, items);
        _stage.Run(1, frames: 30);
        list.ScrollTo(5);
        _stage.Run(1, frames: 30);

        // An item that stays is refilled without a fade; those after a gap move up.
        items[5].Text = "changed";
        items.RemoveAt(6);
        Fill(list, items);
        Assert.Equal(["changed", "7", "8"], Seen);
        Assert.Equal(1, OpacityOf("changed"));

        Fill(list, items[..2]);
        Assert.Equal(["0", "1"], Seen);
        Fill(list, []);
        Assert.Empty(Seen);
    }

    [Fact]
    public void Items_can_have_individual_heights()
    {
        var list = _stage.Add<LongList>();
        Fill(list, Items(50), item => item.Text.EndsWith('0') ? 300 : 50);
        Assert.Equal((5 * 300) + (45 * 50), _content.Size.Y);
        Assert.Equal(1, list.GetTop());
        list.ScrollTo(11);
        Assert.Equal(["11", "12", "13", "14", "15", "16"], Seen);
        list.ScrollTo(list.GetTop() + 1);
        Assert.Equal("12", Seen.First());
    }

    [Fact]
    public void A_short_list_has_a_row_for_each_item_and_reuses_rows()
    {
        var list = _stage.Add<ShortList>();
        list.m_Content = _content;
        list.Fill(Items(3), (ListRow row, Item item) => row.Text = item.Text);
        list.Fill(Items(5).Skip(1), (ListRow row, Item item) => row.Text = item.Text);
        list.Fill(Items(9).Skip(7), (ListRow row, Item item) => row.Text = item.Text);
        Assert.Equal(["7", "8"], _content.Children.Where(row => row.Active).Select(row => row.Get<ListRow>().Text));
        Assert.Equal(5, _content.Children.Count);
    }

    private static Item[] Items(int count) => [.. Enumerable.Range(0, count).Select(i => new Item { Text = $"{i}" })];

    private void Fill(LongList list, IReadOnlyList<Item> items, Func<Item, float> height = null) => list.Fill(
        items,
        (ListRow row, Item item) =>
        {
            row.Text = item.Text;
            _filled.Add(item.Text);
        },
        height);

    private void Scroll(float pixels)
    {
        _view.VerticalPosition = 1 - (pixels / (_content.Size.Y - 300));
        _stage.Run(0.1, frames: 1);
    }

    private float OpacityOf(string text) =>
        _content.Children.First(row => row.Active && row.Get<ListRow>().Text == text).Get<Group>().Opacity;

    public sealed class ListRow : Component
    {
        public string Text { get; set; }
    }

    private sealed class Item
    {
        public string Text { get; set; }
    }
}
