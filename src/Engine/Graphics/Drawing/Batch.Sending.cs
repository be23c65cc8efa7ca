using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <content>From the gathered shapes to the graphics card.</content>
internal sealed unsafe partial class Batch
{
    /// <summary>A few quads that needn't be drawn cost less than another call.</summary>
    private const int LargestGap = 8;

    /// <summary>Draws what was gathered.</summary>
    /// <param name="view">From reference pixels to the picture's -1 to 1: scale and offset.</param>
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

    /// <summary>Draws what was gathered where it differs from what the surface shows.</summary>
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

    /// <summary>Draws the quads of a call that touch a part of the picture.</summary>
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

    /// <summary>Readies the graphics card for a call's shapes.</summary>
    private void Use(int index, Vector4 view)
    {
        var call = _calls[index];
        _programs[(int)call.Kind].Use(view);
        if (call.Holes is { } holes)
        {
            _holeProgram.Cut(holes, _pages);
        }

        _gl.BindTexture(TextureTarget.Texture2D, call.Texture);
        _gl.BindSampler(0, call.IsQuick ? _quickSampler : 0);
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
