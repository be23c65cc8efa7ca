using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>What is drawn on: the window, or a picture. The reference screen stands whole in the middle of it.</summary>
/// <param name="Scale">Pixels to a reference pixel.</param>
internal readonly record struct Surface(uint Framebuffer, int Width, int Height, bool IsPicture, float Scale)
{
    /// <summary>
    /// Pixels by which all stands higher. An edge on the very middle of a row would take that row in a window and leave it in a picture,
    /// and lines would jump whenever something is drawn into the one instead of the other.
    /// </summary>
    private const float OffMiddle = 1 / 128f;

    /// <summary>Pictures keep their upper row first, so what is drawn into one stands upside down for the graphics card.</summary>
    public int Up => IsPicture ? -1 : 1;

    public Vector2 Size => new(Width, Height);

    /// <summary>Where the reference screen's lower left corner lies, in pixels from the surface's.</summary>
    public Vector2 Origin => (Size - (new Vector2(ReferenceScreen.Width, ReferenceScreen.Height) * Scale)) / 2;

    /// <summary>From reference pixels to the graphics card's -1 to 1: scale and offset.</summary>
    public Vector4 View => new(
        2 * Scale / Width,
        2 * Scale / Height * Up,
        (2 * Origin.X / Width) - 1,
        ((2 * (Origin.Y + OffMiddle) / Height) - 1) * Up);

    /// <summary>Shows the whole reference screen, and what lies at its sides where there is room.</summary>
    public static Surface Fitting(uint framebuffer, int width, int height, bool isPicture) =>
        new(framebuffer, width, height, isPicture, Math.Min(width / ReferenceScreen.Width, height / ReferenceScreen.Height));

    /// <summary>What is drawn from now on goes here.</summary>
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
