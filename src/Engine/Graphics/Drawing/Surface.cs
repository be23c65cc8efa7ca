using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>A drawing surface: the window or a texture. The whole reference screen is centred in it.</summary>
/// <param name="Scale">Pixels per reference pixel.</param>
internal readonly record struct Surface(uint Framebuffer, int Width, int Height, bool IsPicture, float Scale)
{
    /// <summary>
    /// Shifts everything up by this many pixels. An edge exactly in the middle of a row would include that row in a window but not in a
    /// texture, so lines would jump between the two.
    /// </summary>
    private const float OffMiddle = 1 / 128f;

    /// <summary>Textures store their top row first, so drawing into one has to be upside down.</summary>
    public int Up => IsPicture ? -1 : 1;

    public Vector2 Size => new(Width, Height);

    /// <summary>The reference screen's lower left corner in pixels from the surface's.</summary>
    public Vector2 Origin => (Size - (new Vector2(ReferenceScreen.Width, ReferenceScreen.Height) * Scale)) / 2;

    /// <summary>Scale and offset from reference pixels to clip space.</summary>
    public Vector4 View => new(
        2 * Scale / Width,
        2 * Scale / Height * Up,
        (2 * Origin.X / Width) - 1,
        ((2 * (Origin.Y + OffMiddle) / Height) - 1) * Up);

    /// <summary>Shows the whole reference screen, and more at its sides where there is space.</summary>
    public static Surface Fitting(uint framebuffer, int width, int height, bool isPicture) =>
        new(framebuffer, width, height, isPicture, Math.Min(width / ReferenceScreen.Width, height / ReferenceScreen.Height));

    /// <summary>Makes this the current render target.</summary>
    public void Open(GL gl)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    public void Clear(GL gl, Rgba colour)
    {
        Open(gl);
        gl.ClearColor(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }
}
