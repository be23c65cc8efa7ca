using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>One of the many that <see cref="Particles"/> throws out.</summary>
public struct Particle
{
    /// <summary>In the measure of the node, or of the world where the particles stay behind.</summary>
    public Vector2 Place;

    /// <summary>A second.</summary>
    public Vector2 Speed;

    public float Age;

    public float Life;

    /// <summary>Multiplies the sizes over its life.</summary>
    public float Size;

    /// <summary>In degrees.</summary>
    public float Angle;

    public float Turn;

    /// <summary>Multiplies the tints over its life.</summary>
    public Rgba Tint;
}
