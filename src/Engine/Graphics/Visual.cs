namespace Quillmoor.Engine;

/// <summary>Something that is drawn where its node stands, in tree order within its camera.</summary>
public abstract class Visual : Component
{
    /// <summary>Multiplies every colour; its opacity counts together with all <see cref="Group"/>s above.</summary>
    public Rgba Tint { get; set; } = Rgba.White;

    /// <summary>Catches taps on its node's rectangle, also where it is transparent.</summary>
    public bool TakesTaps { get; set; }

    /// <summary>Where cameras that sort by depth put it; larger is farther.</summary>
    protected internal virtual float Depth => Node.ToWorld.M43;

    /// <summary>
    /// Puts the visual on the painter, in the node's own measure. The tint is the visual's own affair, opacity from above isn't.
    /// </summary>
    protected internal virtual void Draw(Painter painter)
    {
    }
}
