using Quillmoor.Engine;
using SkiaSharp;

namespace Quillmoor.ContentBuilder.Tests;

public class SheetWriterTests
{
    [Fact]
    public void Sprites_keep_their_order_their_borders_and_their_pixels()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var path = Path.Combine(folder, "kit.png");
        var sheet = new SheetWriter(200);
        sheet.Add("low", Filled(40, 10, SKColors.Red), [3, 1, 4, 2]);
        sheet.Add("high", Filled(10, 60, SKColors.Blue), []);
        sheet.Add("same", Filled(40, 10, SKColors.Red), []);
        sheet.Save(path);

        var description = SheetDescription.Parse(File.ReadAllText(Path.ChangeExtension(path, ".sheet")));
        using var picture = SKBitmap.Decode(path);
        Directory.Delete(folder, recursive: true);
        var (low, high, same) = (description.Entries[0], description.Entries[1], description.Entries[2]);
        Assert.Equal(["low", "high", "same"], description.Entries.Select(e => e.Name));
        Assert.Equal(new SheetBorder(6, 2, 8, 4), low.Border);
        Assert.Equal((low.X, low.Y), (same.X, same.Y));
        Assert.Equal(SKColors.Red, picture.GetPixel(low.X + 39, low.Y + 9));
        Assert.Equal(SKColors.Blue, picture.GetPixel(high.X, high.Y + 59));
        Assert.Equal(SKColors.Blue, picture.GetPixel(high.X - 1, high.Y));
    }

    private static SKBitmap Filled(int width, int height, SKColor color)
    {
        var picture = new SKBitmap(width, height);
        picture.Erase(color);
        return picture;
    }
}
