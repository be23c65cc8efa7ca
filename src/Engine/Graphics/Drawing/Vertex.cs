using System.Numerics;
using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <summary>A vertex as the GPU receives it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Vertex
{
    /// <summary>In reference pixels.</summary>
    public Vector2 Place;

    public Vector2 Texel;

    /// <summary>Premultiplied; alpha goes down to 0 where an image only adds light.</summary>
    public uint Tint;

    public uint Flash;

    /// <summary>The grey and dissolve values.</summary>
    public uint Change;

    /// <summary>Packs four values from 0 to 1 into bytes.</summary>
    public static uint Pack(float x, float y, float z, float w) => Byte(x) | (Byte(y) << 8) | (Byte(z) << 16) | (Byte(w) << 24);

    private static uint Byte(float part) => (uint)((Math.Clamp(part, 0, 1) * 255) + 0.5f);
}
