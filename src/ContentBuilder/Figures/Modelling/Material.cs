using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>How a surface reflects light: three flat tones and its special properties.</summary>
public sealed record Material(string Name, Vector3 Base, Vector3 Shade, Vector3 Light)
{
    /// <summary>Strength of the small hard highlight.</summary>
    public float Gloss { get; init; }

    /// <summary>Strength of the dark and light bands of metal.</summary>
    public float Metal { get; init; }

    /// <summary>How far the surface glows regardless of the light.</summary>
    public float Glow { get; init; }

    /// <summary>How much adjacent surfaces darken it. Faces stay clean.</summary>
    public float Contact { get; init; } = 1;

    /// <summary>One plain colour: ink, eyes.</summary>
    public bool Flat { get; init; }

    /// <summary>Shows whose side the figure is on. See <see cref="SideColor"/>.</summary>
    public bool Side { get; init; }
}
