/*
 * Draws a frame in one of two ways. If no camera has a target, blur or bloom, the shapes of all
 * cameras are gathered into one batch, which WindowPicture draws. Otherwise each camera is
 * cleared, gathered and sent by itself, with its effect applied before the next camera starts.
 * Both ways share Gather, which lists a camera's items and lets each visual draw through the
 * painter into the batch. The lists and the batch are reused, so one camera must be finished with
 * them before another begins.
 */
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>Draws a world through its cameras. Belongs to one graphics context, which must be current.</summary>
internal sealed class Renderer
{
    private readonly GL _gl;
    private readonly RenderTargets _targets;
    private readonly TexturePages _pages;
    /// <summary>
    /// Shared by the painter, the blur and the window. A camera's shapes must be sent before the
    /// blur adds its own rectangles.
    /// </summary>
    private readonly Batch _batch;
    private readonly Painter _painter;
    private readonly Blur _blur;
    private readonly WindowPicture _window;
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
        _window = new WindowPicture(gl, _batch);
    }

    public Batch Batch => _batch;

    /// <summary>Waits until the GPU is idle, for measurements.</summary>
    public void Finish() => _gl.Finish();

    /// <summary>Draws into the context's window.</summary>
    public void Draw(World world, int width, int height)
    {
        var window = Surface.Fitting(0, width, height, isPicture: false);
        Start(world);
        if (_cameras.TrueForAll(camera => camera is { Target: null, Blur: <= 0, Bloom: <= 0 }))
        {
            DrawTogether(window);
        }
        else
        {
            // DrawEach bypasses _window, so what it remembers of the last image no longer matches
            // the window.
            _window.Forget();
            DrawEach(window);
        }
    }

    /// <summary>Draws into a texture instead of the window.</summary>
    public void Draw(World world, RenderTarget target)
    {
        Start(world);
        // Cameras with a target of their own still draw into that one; the others draw into the
        // given target.
        DrawEach(SurfaceOf(target));
    }

    public Texture Read(RenderTarget target)
    {
        // Four bytes for each pixel. ReadPixels delivers the bottom row first.
        var pixels = new byte[target.Width * target.Height * 4];
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _targets.Find(target).Framebuffer);
        _gl.ReadPixels<byte>(0, 0, (uint)target.Width, (uint)target.Height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        return new Texture(target.Width, target.Height, pixels);
    }

    private void Start(World world)
    {
        _pages.StartFrame(world.ActiveScene);
        CameraOrder.Find(world, _cameras);
    }

    /// <summary>
    /// Looking up the framebuffer creates the target's texture if it has none yet.
    /// </summary>
    private Surface SurfaceOf(RenderTarget target) =>
        Surface.Fitting(_targets.Find(target).Framebuffer, target.Width, target.Height, isPicture: true);

    /// <summary>Draws all cameras into one batch.</summary>
    private void DrawTogether(in Surface window)
    {
        var background = Rgba.Black;
        foreach (var camera in _cameras)
        {
            if (camera.Background is { } colour)
            {
                background = colour;
                // A background covers all that earlier cameras drew, so their shapes are dropped
                // instead of drawn. The last camera with a background decides the colour, and
                // black remains if there is none.
                _batch.Clear();
            }

            Gather(camera, window);
        }

        _window.Draw(window, background);
    }

    private void DrawEach(in Surface window)
    {
        // Cameras without a background draw over what is there, so the first of them needs a
        // defined ground.
        window.Clear(_gl, Rgba.Black);
        foreach (var camera in _cameras)
        {
            // A target shows the camera's whole height, however narrow it is.
            Draw(camera, camera.Target is { } target ? SurfaceOf(target) with { Scale = target.Height / ReferenceScreen.Height } : window);
        }
    }

    private void Draw(Camera camera, in Surface surface)
    {
        if (camera.Background is { } background)
        {
            surface.Clear(_gl, background);
        }

        Gather(camera, surface);
        if (camera.Blur <= 0 && camera.Bloom <= 0)
        {
            surface.Open(_gl);
            _batch.Send(surface.View);
            return;
        }

        // Start also clears the target to transparent, so the effect can later be laid over the
        // surface's content. The fine kind is for blurs alone; a glow uses the ordinary sizes.
        var sharp = _blur.Start(surface.Width, surface.Height, camera is { Blur: > 0, BlursFinely: true });
        // The shapes were gathered for the original surface. They still fit, because the size,
        // origin and scale stay the same and just the framebuffer is another.
        var picture = surface with { Framebuffer = _targets.Find(sharp).Framebuffer, IsPicture = true };
        picture.Open(_gl);
        _batch.Send(picture.View);

        // Blur takes precedence: a camera with both gets no glow.
        if (camera.Blur <= 0)
        {
            _blur.Shine(camera.Bloom, surface.Framebuffer, surface.Width, surface.Height, surface.Up);
            return;
        }

        // Keeps the blur equally soft to the eye at any window size.
        var strength = camera.Blur + (MathF.Log2(surface.Scale) * Math.Min(camera.Blur, 1)) + (camera.BlursFinely ? 1 : 0);
        // At scale 2 a blur of 1.5 becomes 1.5 + 1 * 1 = 2.5 halvings, because twice the pixels
        // need one halving more. A fine blur adds another, since its first copy isn't halved.
        // Small windows have a negative logarithm: at scale 0.25 a blur of 0.5 gives 0.5 - 2 * 0.5
        // = -0.5, which is raised to 0.
        _blur.Finish(Math.Max(strength, 0), camera.BlurDetail, surface.Framebuffer, surface.Width, surface.Height, surface.Up);
    }

    private void Gather(Camera camera, in Surface surface)
    {
        _list.Fill(camera.Node.World, camera);
        _painter.StartCamera(camera.View, surface.Origin, surface.Scale, surface.Size);
        foreach (ref readonly var item in _list.Span)
        {
            // Invisible items are skipped before their visual runs at all.
            if (item.Opacity > 0)
            {
                Draw(item);
            }
        }
    }

    private void Draw(in DrawItem item)
    {
        // Caught for each item, so that one failing visual doesn't cost the rest of the image.
        try
        {
            _painter.StartVisual(item);
            item.Visual.Draw(_painter);
        }
        catch (Exception error)
        {
            // Disabled, because it would fail again in every frame.
            World.Report(item.Visual, error);
            item.Visual.Enabled = false;
        }
    }
}
