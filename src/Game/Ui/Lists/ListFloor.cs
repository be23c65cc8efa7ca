using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Lets a list that stands in a place of its own reach down to the window's lower edge.</summary>
public sealed class ListFloor : WindowFollower
{
    /// <summary>In pixels, for what stands below the list.</summary>
    public float m_Margin;

    protected override void Place()
    {
        var viewport = Node.Part("Viewport");
        var edge = ScreenFit.GetFitPos(ScreenFit.eFitType.BOTTOM, limit: 100).Y * ReferenceScreen.PixelsPerUnit;
        viewport.Size = viewport.Size with { Y = Node.LocalPosition.Y + viewport.LocalPosition.Y - edge - m_Margin };
    }
}
