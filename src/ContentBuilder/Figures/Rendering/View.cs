namespace Quillmoor.ContentBuilder;

/// <summary>The camera angle, size and resolution with which a model is painted.</summary>
/// <param name="OriginX">Position of the model's origin in the picture, in pixels from the left.</param>
/// <param name="OriginY">The same from the top.</param>
public sealed record View(int Width, int Height, float PixelsPerUnit, float OriginX, float OriginY)
{
    /// <summary>0 faces the viewer, a quarter turn faces left, half a turn faces away. In radians.</summary>
    public float Turn { get; init; }

    /// <summary>How far the camera looks down, in radians.</summary>
    public float Tilt { get; init; } = Field;

    /// <summary>Samples per pixel, in each direction.</summary>
    public int Samples { get; init; } = 4;

    /// <summary>Width of the outer ink line in pixels.</summary>
    public float Outline { get; init; } = 2.4f;

    /// <summary>Darkens the feet slightly, so that the figure appears to stand on the ground.</summary>
    public bool Grounded { get; init; } = true;

    /// <summary>The tilt of the battlefield's camera.</summary>
    public const float Field = 34 * MathF.PI / 180;

    /// <summary>The tilt of portraits.</summary>
    public const float Portrait = 17 * MathF.PI / 180;
}
