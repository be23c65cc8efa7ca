using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Where a sprite lies on the graphics card.</summary>
/// <param name="Texels">The sprite's lower left and upper right corner in the texture, whose rows run downwards.</param>
/// <param name="Size">Of the sprite in pixels.</param>
internal sealed record TextureSlot(object Owner, uint Texture, Box Texels, Vector2 Size)
{
    /// <summary>Hides all that lies behind it.</summary>
    public bool IsOpaque { get; init; }

    /// <summary>Goes on outside of its rim, so it needs its texture's own sampling.</summary>
    public bool Repeats { get; init; }

    /// <summary>False once its place was given to others.</summary>
    public bool IsValid { get; set; } = true;

    public int LastUsed { get; set; }

    /// <summary>Another number whenever other pixels came.</summary>
    public int Version { get; set; }
}
