using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A single particle of <see cref="Particles"/>.</summary>
public struct Particle
{
    /// <summary>In local coordinates, or in world coordinates with <see cref="Particles.StaysBehind"/>.</summary>
    public Vector2 Place;

    /// <summary>Per second.</summary>
    public Vector2 Speed;

    public float Age;

    public float Life;

    /// <summary>Multiplied with <see cref="Particles.Sizes"/>.</summary>
    public float Size;

    /// <summary>In degrees.</summary>
    public float Angle;

    public float Turn;

    /// <summary>Multiplied with <see cref="Particles.Tints"/>.</summary>
    public Rgba Tint;
}
