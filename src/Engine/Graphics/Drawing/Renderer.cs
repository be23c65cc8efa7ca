using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>Draws a world as its cameras see it. Belongs to one graphics context, which has to be current.</summary>
internal sealed class Renderer
{
    private readonly GL _gl;
    private readonly RenderTargets _targets;
    private readonly TexturePages _pages;
    private readonly Batch _batch;
    private readonly Painter _painter;
    private readonly DrawList _list = new();
    private readonly List<Camera> _cameras = [];

    public Renderer(GL gl)
    {
        _gl = gl;
        _targets = new RenderTargets(gl);
        _pages = new TexturePages(gl, _targets);
        _batch = new Batch(gl, _pages);
        _painter = new Painter(_batch);
    }

    public Batch Batch => _batch;

    /// <summary>Waits until the graphics card has done everything, for measuring.</summary>
    public void Finish() => _gl.Finish();

    /// <summary>Draws into the window of the context.</summary>
    public void Draw(World world, int width, int height) => Draw(world, new Surface(0, width, height, false));

    /// <summary>Draws into a picture of its own and reads it back.</summary>
    public Texture Capture(World world, RenderTarget target)
    {
        var framebuffer = _targets.Find(target).Framebuffer;
        Draw(world, new Surface(framebuffer, target.Width, target.Height, true));
        return Read(framebuffer, target.Width, target.Height);
    }

    private Texture Read(uint framebuffer, int width, int height)
    {
        var pixels = new byte[width * height * 4];
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        _gl.ReadPixels<byte>(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        return new Texture(width, height, pixels);
    }

    private void Draw(World world, Surface window)
    {
        _pages.StartFrame();
        Clear(window, Rgba.Black);
        CameraOrder.Find(world, _cameras);
        foreach (var camera in _cameras)
        {
            Draw(world, camera, camera.Target is { } target
                ? new Surface(_targets.Find(target).Framebuffer, target.Width, target.Height, true)
                : window);
        }

        _cameras.Clear();
    }

    private void Draw(World world, Camera camera, Surface surface)
    {
        if (camera.Background is { } background)
        {
            Clear(surface, background);
        }

        var size = new Vector2(surface.Width, surface.Height);
        var scale = camera.Target is null
            ? Math.Min(size.X / ReferenceScreen.Width, size.Y / ReferenceScreen.Height)
            : size.Y / ReferenceScreen.Height;
        var origin = (size - (new Vector2(ReferenceScreen.Width, ReferenceScreen.Height) * scale)) / 2;

        _list.Fill(world, camera);
        _painter.StartCamera(camera.View, origin, scale, size);
        foreach (ref readonly var item in _list.Span)
        {
            if (item.Opacity > 0)
            {
                Draw(item);
            }
        }

        // Pictures keep their upper row first, so what is drawn into one stands upside down for the graphics card.
        var up = surface.IsPicture ? -1 : 1;
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, surface.Framebuffer);
        _gl.Viewport(0, 0, (uint)surface.Width, (uint)surface.Height);
        _batch.Send(new Vector4(
            2 * scale / size.X,
            2 * scale / size.Y * up,
            (2 * origin.X / size.X) - 1,
            ((2 * origin.Y / size.Y) - 1) * up));
    }

    private void Draw(in DrawItem item)
    {
        try
        {
            _painter.StartVisual(item);
            item.Visual.Draw(_painter);
        }
        catch (Exception error)
        {
            // Switched off, or it would fail again in every frame.
            World.Report(item.Visual, error);
            item.Visual.Enabled = false;
        }
    }

    private void Clear(Surface surface, Rgba colour)
    {
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, surface.Framebuffer);
        _gl.ClearColor(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A);
        _gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    private readonly record struct Surface(uint Framebuffer, int Width, int Height, bool IsPicture);
}
