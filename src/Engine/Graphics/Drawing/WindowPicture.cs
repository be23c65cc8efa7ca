using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>
/// What the window shows. The last picture is kept, and only the parts that changed are drawn into it: that saves most of the work where no
/// graphics card helps.
/// </summary>
internal sealed unsafe class WindowPicture(GL gl, Batch batch)
{
    private readonly PictureChanges _changes = new();
    private Surface _kept;
    private uint _texture;

    /// <summary>Cameras drew into pictures: what those show changed, though the same shapes show them.</summary>
    public void Forget() => _changes.Forget();

    /// <summary>Draws what was gathered into the window.</summary>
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

    /// <summary>Rows and colours lie there as in most windows, so that without a card they are copied and not drawn once more.</summary>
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
