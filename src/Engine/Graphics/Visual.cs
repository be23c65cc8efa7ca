namespace Quillmoor.Engine;

/// <summary>A component that is drawn at its node, in tree order within its camera.</summary>
public abstract class Visual : Component
{
    /// <summary>Multiplied with every colour; its opacity is combined with that of all <see cref="Group"/>s above.</summary>
    public Rgba Tint { get; set; } = Rgba.White;

    /// <summary>Receives taps on its node's rectangle, even where it is transparent.</summary>
    public bool TakesTaps { get; set; }

    /// <summary>Sort key for cameras that sort by depth; larger is farther.</summary>
    protected internal virtual float Depth => Node.ToWorld.M43;

    /// <summary>Draws the visual in local coordinates. It has to apply its own tint, but not the opacity of groups above.</summary>
    protected internal virtual void Draw(Painter painter)
    {
    }
}
