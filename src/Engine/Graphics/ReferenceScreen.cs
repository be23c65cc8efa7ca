using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// The one mapping between window, reference pixels and units: 765 x 1360 pixels fitted whole into the window and centred, 100 pixels to
/// a unit, the origin in the middle. Drawing, pointer and cameras all use it.
/// </summary>
public sealed class ReferenceScreen
{
    public const float Width = 765;
    public const float Height = 1360;
    public const float PixelsPerUnit = 100;

    /// <summary>Size of the window's picture in its own pixels.</summary>
    public Vector2 Window { get; private set; } = new(Width, Height);

    /// <summary>Window pixels to one reference pixel.</summary>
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

    /// <summary>A window point, from its upper left corner, in reference pixels from the reference screen's lower left corner.</summary>
    public Vector2 FromWindow(Vector2 point) => new(
        ((point.X - (Window.X / 2)) / Scale) + (Width / 2),
        (((Window.Y / 2) - point.Y) / Scale) + (Height / 2));

    /// <summary>The way back: a window point for a place on the reference screen.</summary>
    public Vector2 ToWindow(Vector2 place) => new(
        ((place.X - (Width / 2)) * Scale) + (Window.X / 2),
        (Window.Y / 2) - ((place.Y - (Height / 2)) * Scale));

    /// <summary>Whether a place on the reference screen, or in the room at its sides, lies in the window.</summary>
    public bool Shows(Vector2 place) => ToWindow(place) is var point && point == Vector2.Clamp(point, Vector2.Zero, Window);

    /// <summary>Reference pixels to units around the middle.</summary>
    public static Vector2 ToUnits(Vector2 pixels) => (pixels - (new Vector2(Width, Height) / 2)) / PixelsPerUnit;
}
