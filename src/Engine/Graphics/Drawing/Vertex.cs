using System.Numerics;
using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <summary>What the graphics card gets for each corner.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Vertex
{
    /// <summary>In reference pixels.</summary>
    public Vector2 Place;

    public Vector2 Texel;

    /// <summary>Premultiplied; its alpha falls to nothing where a picture only adds light.</summary>
    public uint Tint;

    public uint Flash;

    /// <summary>Grey, dissolve.</summary>
    public uint Change;

    /// <summary>Four parts from 0 to 1 as bytes.</summary>
    public static uint Pack(float x, float y, float z, float w) => Byte(x) | (Byte(y) << 8) | (Byte(z) << 16) | (Byte(w) << 24);

    private static uint Byte(float part) => (uint)((Math.Clamp(part, 0, 1) * 255) + 0.5f);
}
