using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

public sealed class InputTests
{
    private readonly World _world = new();
    private readonly AppInput _input = new();

    [Theory]
    [InlineData(200, 0, 6, AppInput.eDirection.RIGHT)]
    [InlineData(-200, 30, 6, AppInput.eDirection.LEFT)]
    [InlineData(20, 200, 6, AppInput.eDirection.UP)]
    [InlineData(0, -200, 6, AppInput.eDirection.DOWN)]
    [InlineData(200, 0, 20, AppInput.eDirection.NONE)]
    [InlineData(100, 0, 6, AppInput.eDirection.NONE)]
    [InlineData(200, 200, 6, AppInput.eDirection.NONE)]
    [InlineData(160, -160, 6, AppInput.eDirection.NONE)]
    [InlineData(150, 0, 6, AppInput.eDirection.NONE)]
    [InlineData(0, 151, 6, AppInput.eDirection.UP)]
    public void A_quick_straight_stroke_is_a_flick_in_the_frame_of_its_release(int x, int y, int frames, AppInput.eDirection flick)
    {
        Step(0, 0, down: true, pressed: true);
        Assert.True(_input.IsStart);
        for (var i = 1; i <= frames; i++)
        {
            Step(x * i / frames, y * i / frames, down: true);
            Assert.True(_input.IsDrag && _input.GetFlick == AppInput.eDirection.NONE);
        }

        Step(x, y, released: true);
        Assert.Equal((flick, true), (_input.GetFlick, _input.IsTouch));
        Step(x, y);
        Assert.Equal((AppInput.eDirection.NONE, false), (_input.GetFlick, _input.IsOn));
    }

    [Fact]
    public void A_tap_within_one_frame_has_a_beginning_and_an_end()
    {
        var states = "";
        foreach (var pressed in new[] { true, false, false })
        {
            Step(0, 0, pressed: pressed, released: pressed);
            states += _input.IsStart ? "start " : _input.IsTouch ? "end " : "none ";
        }

        Assert.Equal("start end none ", states);
    }

    [Fact]
    public void Positions_are_relative_to_the_screen_centre()
    {
        Step(100, -300, down: true, pressed: true);
        Assert.True(Vector2.Distance(new Vector2(1, -3), _input.GetPos_UI()) < 0.02f);
        Step(150, -300, down: true);
        Assert.True(Vector2.Distance(new Vector2(0.5f, 0), _input.GetDragMove_UI()) < 0.02f);
    }

    private void Step(float x, float y, bool down = false, bool pressed = false, bool released = false)
    {
        var pointer = Devices.Pointer;
        pointer.Position = new Vector2(x, y) + (new Vector2(ReferenceScreen.Width, ReferenceScreen.Height) / 2);
        (pointer.IsDown, pointer.WasPressed, pointer.WasReleased) = (down, pressed, released);
        _world.Frame(1 / 30.0);
        _input.Update();
    }
}
