using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <content>Sends the gathered shapes to the GPU.</content>
internal sealed unsafe partial class Batch
{
    /// <summary>Drawing a few unneeded quads is cheaper than another draw call.</summary>
    private const int LargestGap = 8;

    /// <summary>Draws the gathered shapes.</summary>
    /// <param name="view">Scale and offset from reference pixels to clip space.</param>
    public void Send(Vector4 view)
    {
        if (_count > 0)
        {
            Upload();
            for (var call = 0; call < _calls.Count; call++)
            {
                Use(call, view);
                Draw(_calls[call].FirstQuad, EndOf(call));
            }
        }

        Clear();
    }

    /// <summary>Redraws only the parts of the surface that changed.</summary>
    public void Send(in Surface surface, Rgba background, PictureChanges changes)
    {
        if (_count > 0)
        {
            Upload();
        }

        _gl.Enable(EnableCap.ScissorTest);
        foreach (var part in changes.Parts)
        {
            var (x, y, width, height) = part.Pixels;
            _gl.Scissor(x, surface.IsPicture ? surface.Height - y - height : y, (uint)width, (uint)height);
            surface.Clear(_gl, background);
            for (var call = 0; call < _calls.Count; call++)
            {
                Draw(call, surface.View, part, changes);
            }
        }

        _gl.Disable(EnableCap.ScissorTest);
        Clear();
    }

    /// <summary>Draws the quads of a call that touch a part of the image.</summary>
    private void Draw(int call, Vector4 view, PictureChanges.Part part, PictureChanges changes)
    {
        var (first, end) = (-1, -1);
        for (var quad = _calls[call].FirstQuad; quad < EndOf(call); quad++)
        {
            if (!changes.Meets(quad, part))
            {
                continue;
            }

            if (first < 0)
            {
                Use(call, view);
                first = quad;
            }
            else if (quad - end > LargestGap)
            {
                Draw(first, end);
                first = quad;
            }

            end = quad + 1;
        }

        if (first >= 0)
        {
            Draw(first, end);
        }
    }

    private void Draw(int firstQuad, int endQuad) => _gl.DrawRangeElements(
        PrimitiveType.Triangles, (uint)firstQuad * 4, ((uint)endQuad * 4) - 1,
        (uint)(endQuad - firstQuad) * 6, DrawElementsType.UnsignedInt, (void*)(firstQuad * 6 * sizeof(uint)));

    private void Upload()
    {
        Sending?.Invoke();
        _gl.BindVertexArray(_vertexArray);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        _gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, _vertices.AsSpan(0, _count), BufferUsageARB.StreamDraw);
        GrowIndices(_count / 4);
        _gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        _gl.ActiveTexture(TextureUnit.Texture0);
    }

    /// <summary>Sets the GPU state for a call.</summary>
    private void Use(int index, Vector4 view)
    {
        var call = _calls[index];
        _programs[(int)call.Kind].Use(view);
        if (call.Holes is { } holes)
        {
            _holeProgram.Cut(holes, _pages);
        }

        _gl.BindTexture(TextureTarget.Texture2D, call.Texture);
        if (_quickSampler != 0)
        {
            _gl.BindSampler(0, call.IsQuick ? _quickSampler : 0);
        }

        if (call.Mixes)
        {
            _gl.Enable(EnableCap.Blend);
        }
        else
        {
            _gl.Disable(EnableCap.Blend);
        }
    }

    private void GrowIndices(int quads)
    {
        if (quads <= _indexedQuads)
        {
            return;
        }

        _indexedQuads = _vertices.Length / 4;
        var indices = new uint[_indexedQuads * 6];
        for (var i = 0; i < _indexedQuads; i++)
        {
            var first = (uint)i * 4;
            ReadOnlySpan<uint> quad = [first, first + 1, first + 2, first, first + 2, first + 3];
            quad.CopyTo(indices.AsSpan(i * 6));
        }

        _gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);
    }
}
