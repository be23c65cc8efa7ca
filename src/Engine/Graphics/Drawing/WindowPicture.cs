using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>
/// The window's content. The previous frame is kept and only its changed parts are redrawn, which saves most of the work without a GPU.
/// </summary>
internal sealed unsafe class WindowPicture(GL gl, Batch batch)
{
    private readonly PictureChanges _changes = new();
    private Surface _kept;
    private uint _texture;

    /// <summary>Call after cameras drew into textures: their content changed although the shapes that show them did not.</summary>
    public void Forget() => _changes.Forget();

    /// <summary>Draws the gathered shapes into the window.</summary>
    public void Draw(in Surface window, Rgba background)
    {
        if (_kept.Size != window.Size)
        {
            MakeRoom(window);
        }

        _changes.Find(batch, window, background);
        batch.Send(_kept, background, _changes);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _kept.Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, window.Framebuffer);
        gl.BlitFramebuffer(0, window.Height, window.Width, 0, 0, 0, window.Width, window.Height,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    /// <summary>Uses the row order and pixel format of most windows, so that without a GPU the blit is a plain copy.</summary>
    private void MakeRoom(in Surface window)
    {
        _texture = _texture == 0 ? gl.GenTexture() : _texture;
        gl.BindTexture(TextureTarget.Texture2D, _texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba, (uint)window.Width, (uint)window.Height,
            0, PixelFormat.Bgra, PixelType.UnsignedInt8888Rev, null);
        var framebuffer = _kept.Framebuffer == 0 ? Textures.CreateFramebuffer(gl, _texture) : _kept.Framebuffer;
        _kept = window with { Framebuffer = framebuffer, IsPicture = true };
    }
}
