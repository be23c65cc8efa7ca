/*
 * Creates a texture and framebuffer when a target is first looked up and returns the same pair
 * from then on. The weak table doesn't keep the target alive, so _made holds the OpenGL names
 * separately for deletion. That happens when the next canvas is made, which keeps OpenGL calls out
 * of finalizers.
 */
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>The textures that cameras draw into. They are deleted after their <see cref="RenderTarget"/> was collected.</summary>
internal sealed class RenderTargets(GL gl)
{
    private readonly ConditionalWeakTable<RenderTarget, Canvas> _canvases = [];
    private readonly List<(WeakReference<RenderTarget> Target, uint Texture, uint Framebuffer)> _made = [];

    public Canvas Find(RenderTarget target) => _canvases.TryGetValue(target, out var canvas) ? canvas : Make(target);

    private Canvas Make(RenderTarget target)
    {
        RemoveForgotten();
        var texture = Textures.Create(gl, target.Width, target.Height, levels: 1, repeats: false);
        var framebuffer = Textures.CreateFramebuffer(gl, texture);
        // Clear works on the bound framebuffer, so callers should bind their own after Find, not
        // before.
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        var canvas = new Canvas(texture, framebuffer);
        _canvases.Add(target, canvas);
        _made.Add((new WeakReference<RenderTarget>(target), texture, framebuffer));
        return canvas;
    }

    private void RemoveForgotten()
    {
        // Runs backwards, so that RemoveAt shifts just the entries that were already checked.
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

    internal sealed record Canvas(uint Texture, uint Framebuffer);
}
