using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>The textures that cameras draw into. They go when their <see cref="RenderTarget"/> is no longer held by anybody.</summary>
internal sealed class RenderTargets(GL gl)
{
    private readonly ConditionalWeakTable<RenderTarget, Surface> _surfaces = [];
    private readonly List<(WeakReference<RenderTarget> Target, uint Texture, uint Framebuffer)> _made = [];

    public Surface Find(RenderTarget target) => _surfaces.TryGetValue(target, out var surface) ? surface : Make(target);

    private Surface Make(RenderTarget target)
    {
        RemoveForgotten();
        var texture = Textures.Create(gl, target.Width, target.Height, levels: 1, repeats: false);
        var framebuffer = Textures.CreateFramebuffer(gl, texture);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        var surface = new Surface(texture, framebuffer);
        _surfaces.Add(target, surface);
        _made.Add((new WeakReference<RenderTarget>(target), texture, framebuffer));
        return surface;
    }

    private void RemoveForgotten()
    {
        for (var i = _made.Count - 1; i >= 0; i--)
        {
            if (!_made[i].Target.TryGetTarget(out _))
            {
                gl.DeleteFramebuffer(_made[i].Framebuffer);
                gl.DeleteTexture(_made[i].Texture);
                _made.RemoveAt(i);
            }
        }
    }

    internal sealed record Surface(uint Texture, uint Framebuffer);
}
