using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>In tall windows its node, laid out in pixels, goes up to the upper edge, and lists in it reach down to the lower one.</summary>
public sealed class ScreenReach : WindowFollower
{
    /// <summary>Each a "List" without a bar.</summary>
    public ScrollView[] m_Lists = [];

    private float _room;

    protected override void Place()
    {
        var room = ScreenFit.GetRoom();
        var longer = new Vector2(0, 2 * (room - _room));
        _room = room;
        Node.LocalPosition = Node.LocalPosition with { Y = room };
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
