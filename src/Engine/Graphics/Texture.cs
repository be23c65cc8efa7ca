namespace Quillmoor.Engine;

/// <summary>A picture for drawing. Its pixels (RGBA, premultiplied, top row first) go to the graphics card when it is first drawn.</summary>
public sealed class Texture(int width, int height, byte[] pixels)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    public byte[] Pixels { get; } = pixels;

    /// <summary>Repeats outside of its rim instead of stretching the last row.</summary>
    public bool Repeats { get; init; }
}
