using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// In tall windows, moves its node, laid out in pixels, to the upper or lower edge, and extends the lists in it to the lower one.
/// </summary>
public sealed class ScreenReach : WindowFollower
{
    /// <summary>Instances of the template "List".</summary>
    public ScrollView[]? m_Lists;

    /// <summary>Nodes behind or in front of the lists that are extended with them.</summary>
    public Node[]? m_Boards;

    /// <summary>
    /// Stops where <see cref="ScreenFit"/> does in very tall windows: above the home's tabs, or next to nodes that move there.
    /// </summary>
    public bool m_IsLimited;

    /// <summary>The edge to move to; NONE only extends the lists.</summary>
    public ScreenFit.eFitType m_FitType = ScreenFit.eFitType.TOP;

    private float _reach;

    protected override void Place()
    {
        var rise = ScreenFit.GetRoom(m_FitType);
        var reach = rise - (m_IsLimited
            ? ScreenFit.GetRoom(ScreenFit.eFitType.BOTTOM)
            : ScreenFit.GetRoom(ScreenFit.eFitType.BOTTOM, float.MaxValue));
        var longer = new Vector2(0, reach - _reach);
        _reach = reach;
        Node.LocalPosition = Node.LocalPosition with { Y = rise };
        var lists = m_Lists ?? [];
        foreach (var part in lists.Select(list => list.Node).Concat(m_Boards ?? []))
        {
            part.Size += longer;
            part.LocalPosition -= new Vector3(longer * (1 - part.Pivot.Y), 0);
        }

        foreach (var list in lists)
        {
            var view = list.Content.Parent!;
            view.Size += longer;
            view.LocalPosition += new Vector3(longer / 2, 0);
            if (list.Bar.IsAlive())
            {
                list.Bar.Node.Size += longer;
            }
        }
    }
}
