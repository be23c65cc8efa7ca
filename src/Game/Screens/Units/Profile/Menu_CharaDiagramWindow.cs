using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows which units a unit hits harder than others.</summary>
public sealed class Menu_CharaDiagramWindow : Menu_PopupWindowBase
{
    public Picture m_Hero;

    /// <summary>Pictures of the first of these units, running away.</summary>
    public Picture[] m_Chased = [];

    public ShortList m_IconNode;

    /// <summary>The units that a unit is strong against, in the table's order; only those already available to players.</summary>
    public static IEnumerable<M_UNIT_PARAM> CheckUnit(int unitId) =>
        M_COMPATIBILITY_DICT.Instance.GetUnitAttribute(unitId)
            .Where(feud => feud.Value > 1)
            .Select(feud => M_UNIT_PARAM_DICT.Instance.Find(feud.Key))
            .OfType<M_UNIT_PARAM>()
            .Where(unit => unit is { IsOpenDatetime: true, m_DisposeType: not DisposeType.PROGRAM });

    public void Setup(int unitId)
    {
        m_Hero.Sprite = AppManager.Resource.LoadUnitPict(unitId, 0);
        var beaten = CheckUnit(unitId).ToArray();
        var faces = m_IconNode.Fill(beaten, (Feud feud, M_UNIT_PARAM unit) => feud.Setup(unit));
        var grid = m_IconNode.Get<GridLayout>();
        grid.Columns = Math.Clamp(beaten.Length, 1, grid.Columns);
        Grow(grid.PreferredSize.Y - (faces.FirstOrDefault()?.Node.Size.Y ?? 0));
        foreach (var (place, picture) in m_Chased.Index())
        {
            picture.Node.Active = place < beaten.Length;
            picture.Sprite = place < beaten.Length ? AppManager.Resource.LoadUnitPict(beaten[place].m_UnitID, 0) : null;
        }
    }
}
