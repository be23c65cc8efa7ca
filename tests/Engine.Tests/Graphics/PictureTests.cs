using System.Numerics;

namespace Quillmoor.Engine.Tests;

public class PictureTests
{
    private static readonly Rgba Red = new(1, 0, 0);
    private static readonly Rgba Green = new(0, 1, 0);
    private static readonly Rgba Blue = new(0, 0, 1);

    private readonly Stage _stage = new();

    [Fact]
    public void Later_nodes_cover_earlier_ones_or_blend_if_translucent()
    {
        Stage.Add(10, 10, 40, 40, Red);
        Stage.Add(30, 10, 40, 40, Green.WithAlpha(0.5f));
        var picture = _stage.Draw();

        Stage.See(picture, 20, 20, Red);
        Stage.See(picture, 40, 20, new Rgba(0.5f, 0.5f, 0));
        Stage.See(picture, 60, 20, new Rgba(0, 0.5f, 0));
        Stage.See(picture, 80, 20, Rgba.Black);
        Stage.See(picture, 10, 10, Red);
        Stage.See(picture, 9, 10, Rgba.Black);
        Stage.See(picture, 10, 49, Red);
        Stage.See(picture, 10, 50, Rgba.Black);
    }

    [Fact]
    public void A_sprite_stands_upright_and_flips()
    {
        var sprite = Stage.Paint("RG", "BW").Whole;
        Stage.Add(0, 0, 20, 20).Sprite = sprite;
        var flipped = Stage.Add(50, 0, 20, 20);
        (flipped.Sprite, flipped.FlipX) = (sprite, true);
        var picture = _stage.Draw();

        Stage.See(picture, 2, 17, Red);
        Stage.See(picture, 17, 17, Green);
        Stage.See(picture, 2, 2, Blue);
        Stage.See(picture, 67, 17, Red);
        Stage.See(picture, 52, 17, Green);
    }

    [Fact]
    public void Borders_keep_their_size_when_the_middle_stretches()
    {
        var (edge, middle) = (new string('R', 12), "RRRRGGGGRRRR");
        var texture = Stage.Paint([.. Enumerable.Repeat(edge, 4), .. Enumerable.Repeat(middle, 4), .. Enumerable.Repeat(edge, 4)]);
        var sliced = Stage.Add(0, 0, 40, 40);
        sliced.Sprite = new Sprite(texture, new SheetEntry("frame", 0, 0, 12, 12, 6, 6, 12, 12, new SheetBorder(4, 4, 4, 4)));
        sliced.Mode = PictureMode.Sliced;
        var picture = _stage.Draw();

        Stage.See(picture, 2, 20, Red);
        Stage.See(picture, 20, 37, Red);
        Stage.See(picture, 20, 20, Green);
        Stage.See(picture, 9, 9, Green);
    }

    [Fact]
    public void A_narrow_sliced_sprite_shows_what_adjoins_its_borders()
    {
        var texture = Stage.Paint([.. Enumerable.Repeat("RRRRGGGGBBBBBBBBGGGGRRRR", 12)]);
        var sliced = Stage.Add(0, 0, 14, 12);
        sliced.Sprite = new Sprite(texture, new SheetEntry("frame", 0, 0, 24, 12, 12, 6, 24, 12, new SheetBorder(4, 4, 4, 4)));
        sliced.Mode = PictureMode.Sliced;
        var picture = _stage.Draw();

        Stage.See(picture, 2, 6, Red);
        Stage.See(picture, 5, 6, Green);
        Stage.See(picture, 7, 6, Green);
        Stage.See(picture, 12, 6, Red);
    }

    [Theory]
    [InlineData(FillFrom.Left, 0.25f, 4, 20, 16, 20)]
    [InlineData(FillFrom.Right, 0.25f, 36, 20, 24, 20)]
    [InlineData(FillFrom.Bottom, 0.25f, 20, 4, 20, 16)]
    [InlineData(FillFrom.Top, 0.25f, 20, 36, 20, 24)]
    [InlineData(FillFrom.Round, 0.2f, 22, 36, 36, 18)]
    [InlineData(FillFrom.Round, 0.7f, 10, 4, 4, 30)]
    public void Fill_shows_a_part_from_its_side(FillFrom from, float fill, int inX, int inY, int outX, int outY)
    {
        var filled = Stage.Add(0, 0, 40, 40, Red);
        (filled.FillFrom, filled.Fill) = (from, fill);
        var picture = _stage.Draw();

        Stage.See(picture, inX, inY, Red);
        Stage.See(picture, outX, outY, Rgba.Black);
    }

    [Fact]
    public void Opacities_multiply_clips_intersect()
    {
        var outer = Stage.Add(0, 0, 50, 50, Rgba.Clear).Node;
        outer.Add<Clip>();
        outer.Add<Group>().Opacity = 0.5f;
        var inner = Stage.Add(20, 20, 80, 80, Rgba.Clear, outer).Node;
        inner.Add<Clip>();
        inner.Add<Group>().Opacity = 0.5f;
        Stage.Add(0, 0, 100, 100, Rgba.White, inner);
        var picture = _stage.Draw();

        Stage.See(picture, 30, 30, new Rgba(0.25f, 0.25f, 0.25f));
        Stage.See(picture, 10, 30, Rgba.Black);
        Stage.See(picture, 60, 60, Rgba.Black);
    }

    [Fact]
    public void Sprites_sharing_a_texture_look_different()
    {
        Style.TurnOpposing = pixels => pixels.Fill(0x80);
        var teal = Stage.Paint("TT", "TT").Whole;
        Stage.Add(0, 0, 20, 20).Sprite = teal;
        var opposing = Stage.Add(20, 0, 20, 20);
        (opposing.Sprite, opposing.IsOpposing) = (teal, true);
        var flashing = Stage.Add(40, 0, 20, 20);
        (flashing.Sprite, flashing.Flash) = (teal, Rgba.White);
        var gone = Stage.Add(60, 0, 20, 20);
        (gone.Sprite, gone.Dissolve) = (teal, 1);
        var outlined = Stage.Add(85, 5, 10, 10);
        (outlined.Sprite, outlined.Outline, outlined.OutlineTint) = (teal, 3, Red);
        var picture = _stage.Draw();

        Stage.See(picture, 10, 10, Rgba.Parse("#22A9A3"));
        Stage.See(picture, 30, 10, Rgba.Parse("#808080"));
        Stage.See(picture, 50, 10, Rgba.White);
        Stage.See(picture, 70, 10, Rgba.Black);
        Stage.See(picture, 83, 10, Red);
        Stage.See(picture, 90, 10, Rgba.Parse("#22A9A3"));
    }

    [Fact]
    public void A_trimmed_figure_fades_out_at_its_edges_when_drawn_larger()
    {
        var texture = Stage.Paint("......", "......", "..RR..", "..RR..", "......", "......");
        var trimmed = new SheetEntry("figure", 2, 2, 2, 2, 1, 1, 6, 6);
        var figure = Stage.Add(50, 50, 0, 0);
        (figure.Sprite, figure.Mode) = (new SpriteSheet(texture, new SheetDescription(0.1f, [trimmed])).Sprites[0], PictureMode.Natural);
        var picture = _stage.Draw();

        Stage.See(picture, 50, 50, Red);
        foreach (var (x, y) in new[] { (37, 50), (62, 50), (50, 37), (50, 62) })
        {
            Stage.See(picture, x, y, new Rgba(0.25f, 0, 0));
        }
    }

    [Fact]
    public void A_rim_runs_around_the_shape_and_leaves_its_inside_open()
    {
        var square = Stage.Paint(Enumerable.Repeat(new string('T', 20), 20).ToArray()).Whole;

        var rim = square.Rim;

        Assert.Equal((square.Entry.PivotX / square.PixelsPerUnit) + 0.06f, rim.Entry.PivotX / rim.PixelsPerUnit, 0.001f);
        Assert.Equal([0, 1, 0], new[] { 0, 2, 8 }.Select(x => MathF.Round(rim.Texture[x, 8].A)));
    }

    [Fact]
    public void Neighbours_on_a_texture_page_never_bleed_at_any_size()
    {
        var red = Stage.Paint(Enumerable.Repeat(new string('R', 37), 37).ToArray());
        var green = Stage.Paint(Enumerable.Repeat(new string('G', 37), 37).ToArray());
        for (var i = 0; i < 10; i++)
        {
            var picture = Stage.Add(i * 10, 0, 9.5f, 9.5f);
            picture.Sprite = (i % 2 == 0 ? red : green).Whole;
        }

        var drawn = _stage.Draw();
        for (var x = 0; x < 100; x++)
        {
            var seen = drawn[x, 95];
            Assert.True(seen.R * seen.G == 0, $"{seen} at {x}");
        }
    }

    /// <summary>Together they need more than one texture page.</summary>
    [Fact]
    public void Sprites_of_all_sizes_are_packed_without_overlap()
    {
        var sizes = new Random(1);
        Rgba[] colours = [Red, Green, Blue];
        for (var i = 0; i < 100; i++)
        {
            var row = new string("RGB"[i % 3], sizes.Next(1, 1000));
            var rows = Enumerable.Repeat(row, sizes.Next(1, 1000));
            Stage.Add(i % 10 * 10, i / 10 * 10, 10, 10).Sprite = Stage.Paint([.. rows]).Whole;
        }

        var picture = _stage.Draw();
        for (var i = 0; i < Stage.Side * Stage.Side; i++)
        {
            var (x, y) = (i % Stage.Side, i / Stage.Side);
            Stage.See(picture, x, y, colours[((y / 10 * 10) + (x / 10)) % 3]);
        }
    }

    [Fact]
    public void Changed_pixels_are_uploaded()
    {
        var texture = Stage.Paint("RR", "RR", "RR", "RR", "RR", "RR");
        Stage.Add(0, 0, 60, 60).Sprite = texture.Whole;
        _stage.Draw();
        texture.Pixels.AsSpan(5 * 2 * 4).Fill(255);
        texture.MarkChanged(5, 5);
        var picture = _stage.Draw();

        Stage.See(picture, 30, 2, Rgba.White);
        Stage.See(picture, 30, 55, Red);
    }

    /// <summary>The GPU's memory doesn't fit all of them, so the first has to be uploaded again.</summary>
    [Fact]
    public void Unused_large_pictures_are_packed_in_memory_and_restored()
    {
        const int count = 10;
        var shown = Stage.Add(0, 0, Stage.Side, Stage.Side);
        byte[][] files = [PictureFile.EncodePng(Plain(Red)), PictureFile.EncodePng(Plain(Green))];
        var sprites = Enumerable.Range(0, count).Select(i => PictureFile.Open(files[i % 2]).Whole).ToArray();
        SeeAll();
        Assert.True(SpinWait.SpinUntil(AllRest, TimeSpan.FromMinutes(1)), "The pixels weren't released.");
        SeeAll();
        Assert.All(sprites, sprite => Assert.Equal(255, sprite.Texture.Pixels[^1]));

        void SeeAll()
        {
            for (var i = 0; i < count; i++)
            {
                shown.Sprite = sprites[i];
                Stage.See(_stage.Draw(), 50, 50, i % 2 == 0 ? Red : Green);
            }
        }

        bool AllRest()
        {
            SystemMemory.ReleaseUnusedMemory();
            return Array.TrueForAll(sprites, sprite => sprite.Texture.Shown!.IsPacked);
        }
    }

    [Theory]
    [InlineData(0, 0, 90, 201)]
    [InlineData(7, 60, 30, 100)]
    [InlineData(0, 64, 90, 64)]
    [InlineData(89, 200, 1, 1)]
    public void Any_part_of_a_packed_picture_is_restored(int x, int y, int width, int height)
    {
        var random = new Random(1);
        var pixels = new byte[90 * 201 * 4];
        random.NextBytes(pixels);
        var part = new byte[width * height * 4];
        new PackedPixels(pixels, 90, 201).Copy(x, y, width, height, part);

        for (var row = 0; row < height; row++)
        {
            Assert.Equal(pixels.Skip((((y + row) * 90) + x) * 4).Take(width * 4), part.Skip(row * width * 4).Take(width * 4));
        }
    }

    /// <summary>Large pictures are uploaded in strips, which must also fit together in the mipmaps.</summary>
    [Theory]
    [InlineData(Stage.Side)]
    [InlineData(Stage.Side / 2)]
    public void A_large_picture_keeps_its_rows_in_place_at_any_size(int side)
    {
        const int stripes = 5;
        const int height = 1283;
        Rgba[] colours = [Red, Green, Blue];
        var rows = Enumerable.Range(0, height).Select(y => new string("RGB"[y * stripes / height % 3], 30));
        Stage.Add(0, 0, side, side).Sprite = Stage.Paint([.. rows]).Whole;
        var picture = _stage.Draw();

        for (var i = 0; i < stripes; i++)
        {
            Stage.See(picture, side / 2, side - 1 - ((2 * i + 1) * side / (2 * stripes)), colours[i % 3]);
        }
    }

    private static Texture Plain(Rgba colour)
    {
        const int side = 2048;
        var pixels = new byte[side * side * 4];
        for (var i = 0; i < pixels.Length; i += 4)
        {
            (pixels[i], pixels[i + 1], pixels[i + 3]) = ((byte)(colour.R * 255), (byte)(colour.G * 255), 255);
        }

        return new Texture(side, side, pixels);
    }
}
