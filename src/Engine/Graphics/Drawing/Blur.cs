using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>Blurs an image by halving it several times and scaling it up again.</summary>
internal sealed class Blur(GL gl, RenderTargets targets, Batch batch)
{
    private const int MostHalvings = 5;
    private const int HalvingsOfLight = 4;

    /// <summary>For ordinary and for fine blurs.</summary>
    private readonly List<RenderTarget>[] _kinds = [[], []];

    private List<RenderTarget> _sizes = [];

    /// <summary>Returns a cleared target of the given size to draw into.</summary>
    /// <param name="isFine">Whether the first copy isn't halved yet.</param>
    public RenderTarget Start(int width, int height, bool isFine = false)
    {
        _sizes = _kinds[isFine ? 1 : 0];
        if (_sizes.Count == 0 || _sizes[0].Width != width || _sizes[0].Height != height)
        {
            _sizes.Clear();
            for (var i = 0; i <= MostHalvings; i++)
            {
                var halvings = isFine ? Math.Max(0, i - 1) : i;
                _sizes.Add(new RenderTarget(Math.Max(1, width >> halvings), Math.Max(1, height >> halvings)));
            }
        }

        Open(_sizes[0]);
        return _sizes[0];
    }

    /// <summary>Draws the blurred image over the framebuffer's content.</summary>
    /// <param name="strength">Number of halvings; fractions blend between two of them.</param>
    /// <param name="detail">The lowest leaps from the smallest size straight to the largest, the highest passes all in between.</param>
    /// <param name="up">-1 when the surface is a texture, which is drawn upside down.</param>
    public void Finish(float strength, BlurSampleCount detail, uint framebuffer, int width, int height, int up)
    {
        var deepest = Math.Clamp((int)MathF.Ceiling(strength), 1, MostHalvings);
        var part = strength >= deepest ? 1 : strength - (deepest - 1);
        Soften(deepest, part, detail switch { BlurSampleCount.Low => deepest, BlurSampleCount.Medium => 2, _ => 1 });
        Return(framebuffer, width, height);
        var soft = deepest == 1 ? part : 1;
        if (soft < 1)
        {
            Put(_sizes[0], Rgba.White, up);
        }

        Put(_sizes[1], Rgba.White.WithAlpha(soft), up);
    }

    /// <summary>Draws the sharp image with a glow around its bright areas.</summary>
    public void Shine(float strength, uint framebuffer, int width, int height, int up)
    {
        // The added light is taken from the image first; otherwise everything would only get paler.
        var rest = 1 - (0.8f * strength);
        Soften(HalvingsOfLight, 1);
        Return(framebuffer, width, height);
        Put(_sizes[0], new Rgba(rest, rest, rest), up);
        Put(_sizes[1], Rgba.White.WithAlpha(strength), up, new Looks { Glow = 1 });
    }

    /// <summary>Leaves the blurred image in the half-size target.</summary>
    private void Soften(int deepest, float part, int leap = 1)
    {
        for (var i = 1; i <= deepest; i++)
        {
            Open(_sizes[i]);
            Put(_sizes[i - 1], Rgba.White, -1);
        }

        for (int i = deepest, next; i > 1; i = next)
        {
            // A part is blended with the next size.
            next = Math.Max(1, i - (i == deepest && part < 1 ? 1 : leap));
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, targets.Find(_sizes[next]).Framebuffer);
            gl.Viewport(0, 0, (uint)_sizes[next].Width, (uint)_sizes[next].Height);
            if (i < deepest || part >= 1)
            {
                gl.Clear(ClearBufferMask.ColorBufferBit);
            }

            Put(_sizes[i], Rgba.White.WithAlpha(i == deepest ? part : 1), -1);
        }
    }

    private void Return(uint framebuffer, int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.Viewport(0, 0, (uint)width, (uint)height);
    }

    private void Open(RenderTarget target)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, targets.Find(target).Framebuffer);
        gl.Viewport(0, 0, (uint)target.Width, (uint)target.Height);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    private void Put(RenderTarget picture, Rgba tint, int up, Looks looks = default)
    {
        Span<Corner> corners = stackalloc Corner[4];
        Corner.SetRectangle(corners, new Box(-Vector2.One, Vector2.One), Box.Unit, tint);
        batch.Add(picture.Sprite, corners, 1, looks, 1);
        batch.Send(new Vector4(1, up, 0, 0));
    }
}
