using System.Numerics;

namespace Quillmoor.Engine.Tests;

public class LinesTests
{
    private static readonly Rgba Red = new(1, 0, 0);
    private static readonly Rgba Blue = new(0, 0, 1);

    private readonly Stage _stage = new();
    private readonly Lines _lines = new Node("lines").Add<Lines>();

    [Fact]
    public void A_line_runs_from_its_first_colour_and_width_to_its_last()
    {
        (_lines.Width, _lines.EndWidth, _lines.StartTint, _lines.EndTint) = (20, 4, Red, Blue);
        _lines.SetLine(new Vector3(-40, 0, 0), new Vector3(40, 0, 0));
        var picture = _stage.Draw();

        Stage.See(picture, 10, 50, Red);
        Stage.See(picture, 50, 50, new Rgba(0.5f, 0, 0.5f));
        Stage.See(picture, 89, 50, Blue);
        Stage.See(picture, 12, 58, new Rgba(0.97f, 0, 0.03f));
        Stage.See(picture, 88, 58, Rgba.Black);
    }

    [Fact]
    public void Circles_and_rectangles_close_without_gaps()
    {
        _lines.Width = 6;
        _lines.SetCircle(30, corners: 12);
        var circle = _stage.Draw();
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            Stage.See(circle, 50 + (int)(sin * 29.5f), 50 + (int)(cos * 29.5f), Rgba.White);
        }

        _lines.SetRectangle(60, 40);
        var rectangle = _stage.Draw();
        Stage.See(rectangle, 18, 28, Rgba.White);
        Stage.See(rectangle, 81, 71, Rgba.White);
        Stage.See(rectangle, 50, 50, Rgba.Black);
    }

    [Fact]
    public void A_texture_that_repeats_scrolls_along()
    {
        var halves = Stage.Paint("RRRRRRRRBBBBBBBB");
        _lines.Sprite = new Texture(16, 1, halves.Pixels) { Repeats = true }.Whole;
        (_lines.Width, _lines.RepeatLength) = (10, 40);
        _lines.SetLine(new Vector3(-40, 0, 0), new Vector3(40, 0, 0));
        var still = _stage.Draw();
        _lines.TextureOffset = 0.5f;
        var moved = _stage.Draw();

        Stage.See(still, 20, 50, Red);
        Stage.See(still, 40, 50, Blue);
        Stage.See(still, 60, 50, Red);
        Stage.See(moved, 20, 50, Blue);
        Stage.See(moved, 40, 50, Red);
    }
}
