using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The circle or line that a unit's tap skill would reach.</summary>
public sealed class TapReachView : Component
{
    public Lines m_TapCircle;
    public Lines m_TapLine;

    /// <param name="unit">Null hides it.</param>
    public void Show(Battle_StageUnit? unit)
    {
        var reach = unit is null or { IsSpecialUnit: true } ? default : unit.GetTapReach();
        m_TapCircle.Node.Active = reach.Radius > 0;
        m_TapLine.Node.Active = reach.LineEnd is not null;
        if (reach.Radius > 0)
        {
            m_TapCircle.SetCircle(reach.Radius);
            m_TapCircle.Node.LocalPosition = new Vector3(Scene_Battle.Instance.ToView(reach.Center), 0);
        }

        if (unit is not null && reach.LineEnd is { } end)
        {
            m_TapLine.SetLine(new(Scene_Battle.Instance.ToView(unit.m_Pos), 0), new(Scene_Battle.Instance.ToView(end), 0));
        }
    }
}
