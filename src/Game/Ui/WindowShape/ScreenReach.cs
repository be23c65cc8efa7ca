using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>In tall windows its node, laid out in pixels, goes to the upper or lower edge, and lists in it reach down to the lower one.</summary>
public sealed class ScreenReach : WindowFollower
{
    /// <summary>Each a "List" without a bar.</summary>
    [Optional]
    public ScrollView[] m_Lists = [];

    /// <summary>Where the node goes; NONE only lengthens the lists.</summary>
    public ScreenFit.eFitType m_FitType = ScreenFit.eFitType.TOP;

    private float _reach;

    protected override void Place()
    {
        var rise = ScreenFit.GetRoom(m_FitType);
        var reach = rise - ScreenFit.GetRoom(ScreenFit.eFitType.BOTTOM, float.MaxValue);
        var longer = new Vector2(0, reach - _reach);
        _reach = reach;
        Node.LocalPosition = Node.LocalPosition with { Y = rise };
        foreach (var list in m_Lists)
        {
            var half = new Vector3(longer / 2, 0);
            var view = list.Content.Parent;
            list.Node.Size += longer;
            list.Node.LocalPosition -= half;
            view.Size += longer;
            view.LocalPosition += half;
        }
    }
}
