using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A hole in a <see cref="HoleMask"/>.</summary>
[TemplateRecord]
public sealed class Hole
{
    /// <summary>Cuts as deep as it is opaque; its own size in units is the hole's.</summary>
    public Sprite? Shape { get; set; }

    /// <summary>The hole's middle, in the mask's measure.</summary>
    public Vector2 Place { get; set; }

    /// <summary>0 closes the hole.</summary>
    public Vector2 Scale { get; set; } = Vector2.One;
}
