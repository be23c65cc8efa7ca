using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// Maps between window, reference pixels and units: 765 x 1360 pixels fitted into the window and centred, 100 pixels per unit, the origin
/// in the middle. Drawing, pointer and cameras all use it.
/// </summary>
public sealed class ReferenceScreen
{
    public const float Width = 765;
    public const float Height = 1360;
    public const float PixelsPerUnit = 100;

    /// <summary>The window's size in its own pixels.</summary>
    public Vector2 Window { get; private set; } = new(Width, Height);

    /// <summary>Window pixels per reference pixel.</summary>
    public float Scale { get; private set; } = 1;

    public event Action? Resized;

    public void Resize(int width, int height)
    {
        var window = new Vector2(Math.Max(1, width), Math.Max(1, height));
        if (window != Window)
        {
            Window = window;
            Scale = Math.Min(Window.X / Width, Window.Y / Height);
            Resized?.Invoke();
        }
    }

    /// <summary>Converts a window point, from the upper left, to reference pixels from the reference screen's lower left corner.</summary>
    public Vector2 FromWindow(Vector2 point) => new(
        ((point.X - (Window.X / 2)) / Scale) + (Width / 2),
        (((Window.Y / 2) - point.Y) / Scale) + (Height / 2));

    /// <summary>The inverse of <see cref="FromWindow"/>.</summary>
    public Vector2 ToWindow(Vector2 place) => new(
        ((place.X - (Width / 2)) * Scale) + (Window.X / 2),
        (Window.Y / 2) - ((place.Y - (Height / 2)) * Scale));

    /// <summary>Whether a point on the reference screen, or in the space at its sides, lies in the window.</summary>
    public bool Shows(Vector2 place) => ToWindow(place) is var point && point == Vector2.Clamp(point, Vector2.Zero, Window);

    /// <summary>Converts reference pixels to units around the centre.</summary>
    public static Vector2 ToUnits(Vector2 pixels) => (pixels - (new Vector2(Width, Height) / 2)) / PixelsPerUnit;
}
