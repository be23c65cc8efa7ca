using System.Numerics;
using Quillmoor.Game;
using SkiaSharp;

namespace Quillmoor.ContentBuilder.Tests;

public sealed class FigureTests
{
    private static readonly Materials Materials = new("""
        side color=#22A9A3 side
        blue color=#4A9FD4
        steel color=#A9B4CA metal=1
        light-brass color=#FFD768
        """);

    [Theory]
    [InlineData("ball colour=blue", "colour")]
    [InlineData("bal color=blue", "bal")]
    [InlineData("ball color=bleu", "bleu")]
    [InlineData("ball size=big", "big")]
    public void A_recipe_error_is_reported(string part, string slip)
    {
        var recipe = Recipe(part);

        var error = Assert.Throws<FormatException>(() => FigureBuilder.Make(new Model(), recipe, Materials, default));

        Assert.Contains(slip, error.Message);
    }

    [Theory]
    [InlineData("side", true)]
    [InlineData("blue", false)]
    [InlineData("steel", false)]
    public void Only_side_colours_change_with_the_side(string material, bool changes)
    {
        var picture = new FigurePainter(Materials).Paint(Recipe($"ball color={material} size=.5"), new Pose(),
            new View(64, 64, 40, 32, 32));

        var changed = picture.Pixels.Count(p => p.Alpha == 255 && SideColour.Amount(new Vector3(p.Red, p.Green, p.Blue)) > 1);

        Assert.Equal(changes, changed > 200);
        Assert.True(changes || changed == 0);
    }

    [Fact]
    public void The_opposing_side_is_coral()
    {
        byte[] brass = [0xFF, 0xD7, 0x68, 0xFF];
        byte[] seen = [0x22, 0xA9, 0xA3, 0xFF, 0x11, 0x55, 0x52, 0x80, .. brass];

        SideColour.TurnOpposing(seen);

        Assert.Equal([0xEE, 0x5F, 0x52, 0xFF, 0x78, 0x30, 0x29, 0x80, .. brass], seen);
    }

    [Fact]
    public void A_standing_foot_does_not_slide()
    {
        var motion = new Motion();

        var steps = Enumerable.Range(0, 4).Select(frame => motion.Walk(frame).Foot.Z).ToArray();

        Assert.Equal(steps[0] - steps[1], steps[1] - steps[2], 4);
        Assert.Equal(steps[1] - steps[2], steps[2] - steps[3], 4);
    }

    [Fact]
    public void A_large_picture_shows_no_seams()
    {
        var recipe = Recipe("ball color=side size=.9\nball color=blue at=.3,.2,.5 size=.5\nring color=steel radius=.6 thick=.1");
        var painter = new FigurePainter(Materials);
        var whole = painter.Paint(recipe, new Pose(), new View(600, 600, 280, 300, 300) { Samples = 3 });

        // The low strip isn't split into bands; it may only differ near its edges, where its surroundings are missing.
        const int top = 150, height = 160, rim = 30;
        var strip = painter.Paint(recipe, new Pose(), new View(600, height, 280, 300, 300 - top) { Samples = 3 });

        var different = Enumerable.Range(rim, height - 2 * rim).Sum(y => Enumerable.Range(0, 600).Count(x =>
            Math.Abs(whole.GetPixel(x, top + y).Red - strip.GetPixel(x, y).Red) > 2));
        Assert.True(different < 10, $"{different} pixels differ");
    }

    [Fact]
    public void Sheet_entries_describe_where_frames_lie()
    {
        var frames = new[] { Frame(new SKRectI(3, 4, 9, 15)), Frame(new SKRectI(10, 2, 14, 6)) };

        var sheet = SheetPacker.Pack(frames, 100);

        foreach (var (entry, frame) in sheet.Description.Entries.Zip(frames))
        {
            var left = (int)(frame.Width / 2f - entry.PivotX);
            var top = (int)(frame.Height / 2f + entry.PivotY) - entry.Height;
            for (var i = 0; i < entry.Width * entry.Height; i++)
            {
                var (x, y) = (i % entry.Width, i / entry.Width);
                Assert.Equal(frame.GetPixel(left + x, top + y), sheet.Picture.GetPixel(entry.X + x, entry.Y + y));
            }
        }
    }

    [Fact]
    public void Every_written_figure_stays_in_its_frame()
    {
        var book = new FigureBook(new ContentFolder(ContentPath()));
        var painter = new FigurePainter(book.Materials);
        var rows = Enumerable.Range(0, BattleSheets.FrameCount / Motion.Frames);

        // The frames with the widest poses: wind-up, strike and follow-through.
        int[] frames = [2, 4, 5];
        var cut = book.Figures.AsParallel()
            .Where(figure => rows.Any(row => frames.Any(f => !painter.Fits(figure, figure.Motion.Attack(f), BattleSheets.ViewOf(row)))))
            .Select(figure => figure.Name);

        Assert.Empty(cut);
    }

    private static string ContentPath()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder!.FullName, "content")))
        {
            folder = folder.Parent;
        }

        return Path.Combine(folder.FullName, "content");
    }

    private static SKBitmap Frame(SKRectI filled)
    {
        var frame = new SKBitmap(20, 20, SKColorType.Rgba8888, SKAlphaType.Premul);
        for (var i = 0; i < filled.Width * filled.Height; i++)
        {
            frame.SetPixel(filled.Left + i % filled.Width, filled.Top + i / filled.Width, new SKColor((byte)(i * 3), 80, 90));
        }

        return frame;
    }

    private static FigureRecipe Recipe(string parts) =>
        FigureRecipe.Parse($"unit: 1\nname: N\nname in Japanese: N\nrole: r\ncharacter: c\n\n{parts}\n", _ => "");
}
