using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A sprite's location on the GPU.</summary>
/// <param name="Texels">The sprite's lower left and upper right corners in the texture, whose rows run downwards.</param>
/// <param name="Size">The sprite's size in pixels.</param>
internal sealed record TextureSlot(object Owner, uint Texture, Box Texels, Vector2 Size)
{
    public bool IsOpaque { get; init; }

    /// <summary>Repeats outside its edges, so it needs the texture's own sampler.</summary>
    public bool Repeats { get; init; }

    /// <summary>False once it was removed from the GPU.</summary>
    public bool IsValid { get; set; } = true;

    public int LastUsed { get; set; }

    /// <summary>Changes whenever the pixels do.</summary>
    public int Version { get; set; }
}
