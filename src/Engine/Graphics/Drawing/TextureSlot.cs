namespace Quillmoor.Engine;

/// <summary>Where a sprite lies on the graphics card.</summary>
/// <param name="Texels">The sprite's lower left and upper right corner in the texture, whose rows run downwards.</param>
internal sealed record TextureSlot(object Owner, uint Texture, Box Texels)
{
    /// <summary>False once its place was given to others.</summary>
    public bool IsValid { get; set; } = true;

    public int LastUsed { get; set; }
}
