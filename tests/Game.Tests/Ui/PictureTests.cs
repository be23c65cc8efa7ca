using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

public class PictureTests
{
    private readonly Stage _stage = new();
    private readonly Sprite[] _sprites = [.. Enumerable.Range(0, 4).Select(i => Sprite.Whole(new Texture(1, 1, new byte[4]), $"{i}"))];

    [Fact]
    public void Indices_beyond_the_list_hide_a_picture_and_valid_ones_show_it()
    {
        var picture = _stage.Add<Picture>();
        var change = _stage.Add<Image_Change>();
        change.m_sprite = _sprites[..2];
        foreach (var (index, shown, name) in new[] { (1, true, "1"), (2, false, "1"), (0, true, "0") })
        {
            change.ChangeIndex(index);
            Assert.Equal((shown, name), (picture.Enabled, picture.Sprite.Name));
        }
    }

    /// <summary>The third star is missing from this row.</summary>
    [Theory]
    [InlineData(0, "0000")]
    [InlineData(3, "1100")]
    [InlineData(5, "1111")]
    public void As_many_stars_are_lit_as_a_unit_has(int count, string expected)
    {
        foreach (var number in new[] { 1, 2, 4, 5 })
        {
            var star = new Node($"icon_star_{number}", _stage.Node);
            star.Add<Picture>();
            star.Add<Image_Change>().m_sprite = _sprites[..2];
        }

        _stage.Add<Menu_Profile_ExceededStar>().SetExceededStar(count);
        Assert.Equal(expected, string.Concat(_stage.Node.Children.Select(star => star.Get<Picture>().Sprite.Name)));
    }

    [Fact]
    public void Looks_dont_show_a_hidden_picture_again()
    {
        var picture = _stage.Add<Picture>();
        var change = _stage.Add<Material_Change>();
        change.m_material = [new Looks { Grey = 1 }];
        change.ChangeIndex(1);
        change.ChangeIndex(0);

        Assert.Equal((false, 1), (picture.Enabled, picture.Grey));
    }

    [Fact]
    public void Sprites_loop_every_second_with_a_quarter_each()
    {
        var picture = _stage.Add<Picture>();
        _stage.Add<Sprites_Anim>().SetSprites(_sprites);
        var seen = "";
        for (var i = 0; i < 8; i++)
        {
            _stage.Run(0.25, 1);
            seen += picture.Sprite.Name;
        }

        Assert.Equal("12301230", seen);
    }

    [Theory]
    [InlineData(765, 1360, 6.8f)]
    [InlineData(1600, 900, 6.8f)]
    [InlineData(765, 1500, 7.5f)]
    [InlineData(1080, 2400, 8.1f)]
    public void Elements_follow_the_window_edge_within_limits(int width, int height, float edge)
    {
        _stage.World.Screen.Resize(width, height);
        Assert.Equal(edge, ScreenFit.GetFitPos(ScreenFit.eFitType.TOP).Y, 0.001f);
        Assert.Equal(-edge, ScreenFit.GetFitPos(ScreenFit.eFitType.BOTTOM).Y, 0.001f);
    }

    [Fact]
    public void A_cover_grows_only_in_windows_larger_than_itself()
    {
        _stage.Node.Size = new Vector2(2295, 1700);
        _stage.Add<ScreenCover>();
        _stage.Run(0.1);
        Assert.Equal(1, _stage.Node.LocalScale.X);

        _stage.World.Screen.Resize(765, 3400);
        Assert.Equal(new Vector3(2, 2, 1), _stage.Node.LocalScale);

        _stage.World.Screen.Resize(6120, 1360);
        Assert.Equal(6120 / 2295f, _stage.Node.LocalScale.X, 0.001f);
    }

    [Theory]
    [InlineData(SimpleImage_Script.eState.SLIDE_IN_U, 0, -10)]
    [InlineData(SimpleImage_Script.eState.SLIDE_IN_D, 0, 10)]
    [InlineData(SimpleImage_Script.eState.SLIDE_IN_L, -10, 0)]
    [InlineData(SimpleImage_Script.eState.SLIDE_IN_R, 10, 0)]
    public void A_picture_slides_in_waits_and_leaves_on_the_other_side(SimpleImage_Script.eState state, int x, int y)
    {
        var slide = _stage.Add<SimpleImage_Script>();
        slide.SetMoveState(state);
        Assert.Equal(new Vector3(x, y, 0), _stage.Node.Position);

        _stage.Run(1);
        Assert.Equal(Vector3.Zero, _stage.Node.Position);
        Assert.False(slide.IsEndState());

        _stage.Run(1.1);
        Assert.Equal(new Vector3(-x, -y, 0), _stage.Node.Position);
        Assert.True(slide.IsEndState());
    }

    [Fact]
    public void A_loading_mark_can_fade_out_while_fading_in()
    {
        var mark = _stage.Add<Picture>();
        var turning = _stage.Add<Loading_Rot>();
        _stage.Node.Active = false;
        turning.In();
        _stage.Run(0.1);
        Assert.Equal(0.5f, mark.Tint.A, 0.01f);

        turning.Out();
        _stage.Run(0.05);
        Assert.Equal(0.25f, mark.Tint.A, 0.01f);
        _stage.Run(0.06);
        Assert.False(_stage.Node.Active);
    }

    [Fact]
    public void A_blinking_picture_fades_in_and_out()
    {
        var picture = _stage.Add<Picture>();
        _stage.Add<FadeBlink_Script>();
        foreach (var alpha in new[] { 0.5f, 1, 1, 1, 0.5f, 0, 0.5f })
        {
            _stage.Run(0.5);
            Assert.Equal(alpha, picture.Tint.A, 0.01f);
        }
    }

    [Fact]
    public void A_camera_blurs_while_its_effect_is_on()
    {
        var camera = _stage.Add<Camera>();
        var blur = _stage.Add<Gauss>();
        var strong = camera.Blur;
        blur.maxBlurSize = 5;
        Assert.InRange(camera.Blur, 1, strong - 1);
        foreach (var (size, enabled) in new[] { (0, true), (-3, true), (5, false) })
        {
            (blur.maxBlurSize, blur.Enabled) = (size, enabled);
            Assert.Equal(0, camera.Blur);
        }
    }

    [Fact]
    public void An_effect_ends_with_its_last_particle()
    {
        var particles = _stage.Add<Particles>();
        (particles.Burst, particles.Duration, particles.Life) = (1, 0.5f, 1);
        particles.Play();
        var flight = _stage.Add<DragEffect_Script>();
        (flight.Direction, flight.Velocity) = (Vector3.UnitX, 2);
        _stage.Run(0.9);

        // A third of the distance at full speed in half a second.
        Assert.Equal(2 * 0.5f / 3, _stage.Node.Position.X, 0.1f);
        Assert.True(_stage.Node.IsAlive());
        _stage.Run(0.3);
        Assert.False(_stage.Node.IsAlive());
    }
}
