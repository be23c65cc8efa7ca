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
    private readonly Blur _blur;
    private readonly DrawList _list = new();
    private readonly List<Camera> _cameras = [];

    public Renderer(GL gl)
    {
        _gl = gl;
        _targets = new RenderTargets(gl);
        _pages = new TexturePages(gl, _targets);
        _batch = new Batch(gl, _pages);
        _painter = new Painter(_batch);
        _blur = new Blur(gl, _targets, _batch);
    }

    public Batch Batch => _batch;

    /// <summary>Waits until the graphics card has done everything, for measuring.</summary>
    public void Finish() => _gl.Finish();

    /// <summary>Draws into the window of the context.</summary>
    public void Draw(World world, int width, int height) => Draw(world, new Surface(0, width, height, false));

    /// <summary>Draws into a picture instead of the window.</summary>
    public void Draw(World world, RenderTarget target) =>
        Draw(world, new Surface(_targets.Find(target).Framebuffer, target.Width, target.Height, true));

    public Texture Read(RenderTarget target)
    {
        var pixels = new byte[target.Width * target.Height * 4];
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _targets.Find(target).Framebuffer);
        _gl.ReadPixels<byte>(0, 0, (uint)target.Width, (uint)target.Height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        return new Texture(target.Width, target.Height, pixels);
    }

    private void Draw(World world, Surface window)
    {
        _pages.StartFrame(world.ActiveScene);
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

        if (camera.Blur <= 0 && camera.Bloom <= 0)
        {
            Send(surface, origin, scale);
            return;
        }

        var sharp = _blur.Start(surface.Width, surface.Height);
        Send(new Surface(_targets.Find(sharp).Framebuffer, sharp.Width, sharp.Height, true), origin, scale);

        if (camera.Blur <= 0)
        {
            _blur.Shine(camera.Bloom, surface.Framebuffer, surface.Width, surface.Height, surface.Up);
            return;
        }

        // As soft to the eye in a large window as in a small one.
        var strength = camera.Blur + (MathF.Log2(scale) * Math.Min(camera.Blur, 1));
        _blur.Finish(Math.Max(strength, 0), surface.Framebuffer, surface.Width, surface.Height, surface.Up);
    }

    private void Send(Surface surface, Vector2 origin, float scale)
    {
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, surface.Framebuffer);
        _gl.Viewport(0, 0, (uint)surface.Width, (uint)surface.Height);
        _batch.Send(new Vector4(
            2 * scale / surface.Width,
            2 * scale / surface.Height * surface.Up,
            (2 * origin.X / surface.Width) - 1,
            ((2 * origin.Y / surface.Height) - 1) * surface.Up));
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

    private readonly record struct Surface(uint Framebuffer, int Width, int Height, bool IsPicture)
    {
        /// <summary>Pictures keep their upper row first, so what is drawn into one stands upside down for the graphics card.</summary>
        public int Up => IsPicture ? -1 : 1;
    }
}
