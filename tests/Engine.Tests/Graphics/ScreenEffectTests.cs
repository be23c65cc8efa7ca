using System.Numerics;

namespace Quillmoor.Engine.Tests;

public class ScreenEffectTests
{
    private static readonly Rgba Red = new(1, 0, 0);

    private readonly Stage _stage = new();

    [Fact]
    public void A_mask_leaves_its_holes_open_where_they_are()
    {
        Stage.Add(0, 0, 100, 100, Red);
        var mask = new Node("mask") { Size = new Vector2(100, 100) }.Add<HoleMask>();
        mask.Tint = new Rgba(0, 0, 0, 0.5f);
        var shape = Sprite.Whole(Stage.Paint(Enumerable.Repeat(new string('W', 20), 20).ToArray()), pixelsPerUnit: 1);
        mask.Holes.Add(new Hole { Shape = shape, Place = new Vector2(-30, 30) });
        mask.Holes.Add(new Hole { Shape = shape, Place = new Vector2(20, 0), Scale = new Vector2(2, 0.5f) });
        mask.Holes.Add(new Hole { Shape = shape, Place = new Vector2(0, -30), Scale = Vector2.Zero });
        var picture = _stage.Draw();

        Stage.See(picture, 20, 80, Red);
        Stage.See(picture, 20, 65, new Rgba(0.5f, 0, 0));
        Stage.See(picture, 55, 50, Red);
        Stage.See(picture, 70, 60, new Rgba(0.5f, 0, 0));
        Stage.See(picture, 50, 20, new Rgba(0.5f, 0, 0));
    }

    [Theory]
    [InlineData(BlurSampleCount.High, false)]
    [InlineData(BlurSampleCount.Medium, false)]
    [InlineData(BlurSampleCount.Low, false)]
    [InlineData(BlurSampleCount.High, true)]
    public void Blur_softens_one_camera_and_leaves_the_others_sharp(BlurSampleCount detail, bool isFine)
    {
        (_stage.Camera.BlurDetail, _stage.Camera.BlursFinely) = (detail, isFine);
        Stage.Add(0, 0, 50, 100);
        Stage.Add(75, 0, 25, 100, Red).Node.Layer = 1;
        _stage.Camera.Layers = 1;
        _stage.Camera.Blur = 6;
        var above = new Node("above").Add<Camera>();
        (above.HalfHeight, above.Layers, above.Order) = (Stage.Side / 2f, 2, 1);
        var picture = _stage.Draw();

        Assert.Equal(1, picture[10, 50].R, 0.03f);
        Assert.InRange(picture[50, 50].R, 0.3f, 0.7f);
        Assert.InRange(picture[46, 50].R, picture[50, 50].R + 0.05f, 0.98f);
        Stage.See(picture, 74, 50, Rgba.Black);
        Stage.See(picture, 76, 50, Red);
    }

    [Fact]
    public void Bloom_lets_light_reach_beyond_a_sharp_edge()
    {
        Stage.Add(0, 0, 50, 100);
        _stage.Camera.Bloom = 0.5f;
        var picture = _stage.Draw();

        Assert.InRange(picture[10, 50].R, 0.95f, 1);
        Assert.InRange(picture[49, 50].R - picture[51, 50].R, 0.4f, 0.9f);
        Assert.InRange(picture[54, 50].R, 0.03f, 0.4f);
        Stage.See(picture, 98, 50, Rgba.Black);
    }
}
