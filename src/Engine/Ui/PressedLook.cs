using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// A button's face while a finger is on it: another sprite, and what lies on the face sinks with it. One more while it is off.
/// </summary>
public sealed class PressedLook : Component
{
    private Sprite? _face;
    private Sprite? _faceWhenOn;
    private bool _isPressed;

    public Sprite? Sprite { get; set; }

    /// <summary>The face of a button that can't be pressed now.</summary>
    public Sprite? Off { get; set; }

    /// <summary>How far the children go down, in the node's measure.</summary>
    public float Sink { get; set; } = 8;

    public void SetOff(bool isOff)
    {
        Show(false);
        if (isOff == _faceWhenOn is null && Node.Get<Picture>() is { } picture)
        {
            (_faceWhenOn, picture.Sprite) = isOff ? (picture.Sprite, Off) : (null, _faceWhenOn);
        }
    }

    protected internal override void OnCreate()
    {
        var taps = Node.GetOrAdd<Taps>();
        taps.On(PointerEventKind.Down, _ => Show(true));
        taps.On(PointerEventKind.Up, _ => Show(false));
        taps.On(PointerEventKind.Exit, _ => Show(false));
    }

    protected internal override void OnDisable() => Show(false);

    private void Show(bool pressed)
    {
        if (_isPressed == pressed)
        {
            return;
        }

        _isPressed = pressed;
        if (Node.Get<Picture>() is { } picture)
        {
            (_face, picture.Sprite) = pressed ? (picture.Sprite, Sprite ?? picture.Sprite) : (null, _face);
        }

        foreach (var child in Node.Children)
        {
            child.LocalPosition += new Vector3(0, pressed ? -Sink : Sink, 0);
        }
    }
}
