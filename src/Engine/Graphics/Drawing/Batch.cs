using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>Gathers shapes and sends them to the GPU in as few draw calls as their textures allow.</summary>
internal sealed unsafe partial class Batch
{
    /// <summary>Shapes up to this area, in reference pixels, join a call with a costlier shader rather than start their own.</summary>
    private const float SmallArea = 25_000;

    /// <summary>From this area on, an opaque shape is worth its own call without blending.</summary>
    private const float LargeArea = 100_000;

    /// <summary>Sprites drawn below this scale use mipmaps; they would flicker otherwise.</summary>
    private const float SmallScale = 0.6f;

    private readonly GL _gl;
    private readonly TexturePages _pages;
    private readonly ShapeProgram[] _programs;
    private readonly HoleProgram _holeProgram;
    private readonly uint _vertexArray;
    private readonly uint _vertexBuffer;
    private readonly uint _indexBuffer;
    private readonly uint _quickSampler;
    private readonly List<Call> _calls = [];
    private Vertex[] _vertices = new Vertex[4096];
    private int[] _versions = new int[1024];
    private int _count;
    private int _indexedQuads;

    public Batch(GL gl, TexturePages pages)
    {
        _gl = gl;
        _pages = pages;
        _holeProgram = new HoleProgram(gl);
        _programs =
        [
            new ShapeProgram(gl, Shaders.Plain),
            new ShapeProgram(gl, Shaders.Changed),
            new ShapeProgram(gl, Shaders.Dissolving),
            _holeProgram,
        ];
        _vertexArray = gl.GenVertexArray();
        _vertexBuffer = gl.GenBuffer();
        _indexBuffer = gl.GenBuffer();
        _quickSampler = Textures.CreateQuickSampler(gl);
        gl.BindVertexArray(_vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indexBuffer);
        Attribute(0, 2, VertexAttribPointerType.Float, nameof(Vertex.Place));
        Attribute(1, 2, VertexAttribPointerType.Float, nameof(Vertex.Texel));
        Attribute(2, 4, VertexAttribPointerType.UnsignedByte, nameof(Vertex.Tint));
        Attribute(3, 4, VertexAttribPointerType.UnsignedByte, nameof(Vertex.Flash));
        Attribute(4, 4, VertexAttribPointerType.UnsignedByte, nameof(Vertex.Change));
    }

    /// <summary>Raised before the shapes are uploaded, for benchmarks.</summary>
    public event Action? Sending;

    public enum Kind
    {
        Plain,
        Changed,
        Dissolving,
        WithHoles,
    }

    /// <summary>The vertices gathered so far, four per quad.</summary>
    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, _count);

    /// <summary>The texture slot version of each quad; it changes with the slot's pixels.</summary>
    public ReadOnlySpan<int> Versions => _versions.AsSpan(0, _count / 4);

    public ReadOnlySpan<Call> Calls => CollectionsMarshal.AsSpan(_calls);

    /// <summary>The index after a call's last quad.</summary>
    public int EndOf(int call) => call + 1 < _calls.Count ? _calls[call + 1].FirstQuad : _count / 4;

    /// <summary>Adds a convex shape in reference pixels; without a sprite it is filled with its corners' colours.</summary>
    /// <param name="scale">Pixels of the target per reference pixel.</param>
    /// <param name="holes">Holes to leave in the shape; must not change until everything is sent.</param>
    public void Add(Sprite? sprite, ReadOnlySpan<Corner> corners, float opacity, in Looks looks, float scale, HoleCuts? holes = null)
    {
        var slot = sprite is null ? _pages.White(_calls.Count > 0 ? _calls[^1].Texture : 0) : _pages.Find(sprite, looks.IsOpposing);
        if (slot is null)
        {
            return;
        }

        if (holes is null)
        {
            ChooseCall(slot, corners, opacity, looks, scale);
        }
        else
        {
            _calls.Add(new Call(slot.Texture, Kind.WithHoles, false, true, _count / 4) { Holes = holes });
        }

        var change = Vertex.Pack(looks.Grey, looks.Dissolve, 0, 0);
        var flash = Vertex.Pack(looks.Flash.R, looks.Flash.G, looks.Flash.B, looks.Flash.A);
        var cover = 1 - Math.Clamp(looks.Glow, 0, 1);
        var (texel, texelSize) = (slot.Texels.Min, slot.Texels.Size);

        // A shape of n corners becomes a fan of quads; with an odd n the last quad repeats a corner.
        for (var i = 1; i + 1 < corners.Length; i += 2)
        {
            var quad = RoomForQuad();
            _versions[(_count / 4) - 1] = slot.Version;
            Put(ref quad[0], corners[0]);
            Put(ref quad[1], corners[i]);
            Put(ref quad[2], corners[i + 1]);
            Put(ref quad[3], corners[Math.Min(i + 2, corners.Length - 1)]);
        }

        void Put(ref Vertex vertex, in Corner corner)
        {
            var tint = corner.Tint;
            var alpha = tint.A * opacity;
            vertex.Place = corner.Place;
            vertex.Texel = texel + (corner.Part * texelSize);
            vertex.Tint = Vertex.Pack(tint.R * alpha, tint.G * alpha, tint.B * alpha, alpha * cover);
            vertex.Flash = flash;
            vertex.Change = change;
        }
    }

    public void Clear()
    {
        _calls.Clear();
        _count = 0;
    }

    private void ChooseCall(TextureSlot slot, ReadOnlySpan<Corner> corners, float opacity, in Looks looks, float scale)
    {
        var kind = looks.IsPlain ? Kind.Plain : looks.Dissolve > 0 ? Kind.Dissolving : Kind.Changed;
        var (a, b, c) = (corners[0], corners[1], corners[2]);
        var area = MathF.Abs(Cross(b.Place - a.Place, c.Place - a.Place));
        var painted = MathF.Abs(Cross((b.Part - a.Part) * slot.Size, (c.Part - a.Part) * slot.Size));
        var isQuick = !slot.Repeats && area * scale * scale >= painted * SmallScale * SmallScale;
        var mixes = !slot.IsOpaque || area < LargeArea || kind != Kind.Plain || opacity * a.Tint.A < 1 || looks.Glow > 0;
        if (_calls.Count > 0)
        {
            var last = _calls[^1];
            var isSmall = area <= SmallArea;
            if (last.Texture == slot.Texture && last.Mixes == mixes
                && (last.Kind == kind || (isSmall && last.Kind == Kind.Changed && kind == Kind.Plain))
                && (last.IsQuick == isQuick || (isSmall && !last.IsQuick)))
            {
                return;
            }
        }

        _calls.Add(new Call(slot.Texture, kind, isQuick, mixes, _count / 4));
    }

    private static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);

    private Span<Vertex> RoomForQuad()
    {
        if (_count == _vertices.Length)
        {
            Array.Resize(ref _vertices, _vertices.Length * 2);
            Array.Resize(ref _versions, _vertices.Length / 4);
        }

        _count += 4;
        return _vertices.AsSpan(_count - 4, 4);
    }

    private void Attribute(uint index, int size, VertexAttribPointerType type, string field)
    {
        _gl.EnableVertexAttribArray(index);
        _gl.VertexAttribPointer(index, size, type, type == VertexAttribPointerType.UnsignedByte, (uint)sizeof(Vertex),
            (void*)Marshal.OffsetOf<Vertex>(field));
    }

    /// <param name="IsQuick">Uses the quick sampler instead of the texture's own.</param>
    /// <param name="Mixes">Needs blending.</param>
    public readonly record struct Call(uint Texture, Kind Kind, bool IsQuick, bool Mixes, int FirstQuad)
    {
        public HoleCuts? Holes { get; init; }
    }
}
