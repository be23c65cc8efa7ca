using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>A ticker in a frame 200 wide, at ten frames per second.</summary>
public class TextAutoScrollTests
{
    private readonly World _world = new();
    private readonly Label _label;
    private readonly TextAutoScroll _ticker;

    public TextAutoScrollTests()
    {
        var frame = new Node("frame") { Size = new Vector2(200, 40) };
        var text = new Node("text", frame) { Pivot = new Vector2(0, 0.5f), LocalPosition = new Vector3(-100, 0, 0) };
        _label = text.Add<Label>();
        _ticker = text.Add<TextAutoScroll>();
    }

    private float Moved => -100 - _label.Node.LocalPosition.X;

    [Fact]
    public void A_text_that_fits_stays_where_it_is()
    {
        _ticker.SetText("short");
        Run(10);

        Assert.Equal(0, Moved);
        Assert.Equal("short", _label.Text);
    }

    [Fact]
    public void A_longer_text_waits_then_scrolls_without_a_jump()
    {
        const string Text = "王国から遠く離れた村の知らせです";
        _ticker.SetText(Text);
        Run(3);
        var waiting = Moved;
        Run(2);
        var running = Moved;
        var round = (Text.Length + 3) * _label.FontSize;
        Run((round / 60) - 1);

        Assert.Equal(0, waiting);
        Assert.InRange(running, 90, 120);
        Assert.InRange(Moved, 30, 70);
    }

    [Fact]
    public void A_frame_of_two_lines_shows_a_longer_text_at_rest()
    {
        _label.Node.Parent.Size = new Vector2(200, 80);
        _ticker.SetText("王国から遠く離れた村");
        Run(5);

        Assert.Equal(0, Moved);
        Assert.Equal((200, "王国から遠く離れた村"), (_label.Node.Size.X, _label.Text));
        _ticker.SetText("王国から遠く離れた村の知らせです");
        Run(5);
        Assert.InRange(Moved, 90, 120);
    }

    [Fact]
    public void A_text_may_be_set_before_it_is_shown()
    {
        var frame = new Node("hidden") { Active = false, Size = new Vector2(200, 40) };
        var text = new Node("text", frame);
        var label = text.Add<Label>();
        text.Add<TextAutoScroll>().SetText("short");
        frame.Active = true;
        Assert.Equal("short", label.Text);
    }

    [Fact]
    public void It_can_be_paused_and_a_new_text_restarts_it()
    {
        _ticker.SetText(new string('あ', 20));
        Run(5);
        _ticker.IsPause = true;
        var held = Moved;
        Run(1);

        Assert.Equal(held, Moved);
        _ticker.SetText("new");
        Assert.Equal(0, Moved);
        Assert.False(_ticker.IsPause);
    }

    private void Run(float seconds)
    {
        for (var i = 0; i < seconds * 10; i++)
        {
            _world.Frame(0.1);
        }
    }
}
