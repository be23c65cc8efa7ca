using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A hole in a <see cref="HoleMask"/>.</summary>
[TemplateRecord]
public sealed class Hole
{
    /// <summary>Its opacity is the depth of the cut, its size in units the size of the hole.</summary>
    public Sprite? Shape { get; set; }

    /// <summary>The hole's centre in the mask's local coordinates.</summary>
    public Vector2 Place { get; set; }

    /// <summary>0 closes the hole.</summary>
    public Vector2 Scale { get; set; } = Vector2.One;
}
