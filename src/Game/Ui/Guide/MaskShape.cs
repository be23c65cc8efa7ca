using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The shape of a hole in the mask.</summary>
[TemplateRecord]
public sealed class MaskShape
{
    public Sprite Hole { get; set; }

    /// <summary>Null for shapes that only show a part of the screen.</summary>
    public Sprite? Rim { get; set; }

    /// <summary>Of the hole, in units.</summary>
    public Vector2 Size { get; set; } = Vector2.One;
}
