using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Shows a button as pressed: swaps its sprite and moves its children down. A disabled button can have a third sprite.</summary>
public sealed class PressedLook : Component
{
    private Sprite? _face;
    private Sprite? _faceWhenOn;
    private bool _isPressed;

    public Sprite? Sprite { get; set; }

    /// <summary>The sprite of a disabled button.</summary>
    public Sprite? Off { get; set; }

    /// <summary>How far the children move down, in local units.</summary>
    public float Sink { get; set; } = 8;

    public void SetOff(bool isOff)
    {
        Show(false);
        if (isOff == _faceWhenOn is null && Node.Find<Picture>() is { } picture)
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
        if (Node.Find<Picture>() is { } picture)
        {
            (_face, picture.Sprite) = pressed ? (picture.Sprite, Sprite ?? picture.Sprite) : (null, _face);
        }

        foreach (var child in Node.Children)
        {
            child.LocalPosition += new Vector3(0, pressed ? -Sink : Sink, 0);
        }
    }
}
