using System.Numerics;

namespace Quillmoor.Engine.Tests;

/// <summary>Simulates the pointer, one frame per action. Positions are reference pixels from the centre of the screen.</summary>
internal sealed class Finger
{
    private readonly World _world;

    public Finger(World world)
    {
        _world = world;
        Devices.Pointer.IsDown = Devices.Pointer.WasPressed = Devices.Pointer.WasReleased = false;
        Devices.Pointer.Wheel = 0;
        Devices.Keyboard.Strokes.Clear();
    }

    public void Press(float x, float y) => Do(x, y, down: true, pressed: true);

    public void Move(float x, float y) => Do(x, y, Devices.Pointer.IsDown);

    public void Release(float x, float y) => Do(x, y, down: false, released: true);

    public void Tap(float x, float y)
    {
        Press(x, y);
        Release(x, y);
    }

    /// <summary>Presses and releases between two frames.</summary>
    public void QuickTap(float x, float y) => Do(x, y, down: false, pressed: true, released: true);

    public void Drag(float fromX, float fromY, float toX, float toY, int frames = 5)
    {
        Press(fromX, fromY);
        for (var i = 1; i <= frames; i++)
        {
            var t = i / (float)frames;
            Move(fromX + ((toX - fromX) * t), fromY + ((toY - fromY) * t));
        }
    }

    public void Wheel(float notches)
    {
        Devices.Pointer.Wheel = notches;
        Wait();
        Devices.Pointer.Wheel = 0;
    }

    public void Type(params KeyStroke[] strokes)
    {
        Devices.Keyboard.Strokes.AddRange(strokes);
        Wait();
        Devices.Keyboard.Strokes.Clear();
    }

    public void Wait(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            _world.Frame(1 / 30.0);
        }
    }

    private void Do(float x, float y, bool down, bool pressed = false, bool released = false)
    {
        var pointer = Devices.Pointer;
        pointer.Position = new Vector2(x + (ReferenceScreen.Width / 2), y + (ReferenceScreen.Height / 2));
        (pointer.IsDown, pointer.WasPressed, pointer.WasReleased) = (down, pressed, released);
        Wait();
        (pointer.WasPressed, pointer.WasReleased) = (false, false);
    }
}
