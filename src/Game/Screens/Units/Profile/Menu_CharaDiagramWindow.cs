using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Old feuds: whom a unit hits harder than others.</summary>
public sealed class Menu_CharaDiagramWindow : Menu_PopupWindowBase
{
    public Picture m_Hero;
    public ShortList m_IconNode;

    /// <summary>Whom a unit is strong against, in the table's order; only those whom players can meet by now.</summary>
    public static IEnumerable<M_UNIT_PARAM> CheckUnit(int unitId) =>
        M_COMPATIBILITY_DICT.Instance.GetUnitAttribute(unitId)
            .Where(feud => feud.Value > 1)
            .Select(feud => M_UNIT_PARAM_DICT.Instance.Find(feud.Key))
            .Where(unit => unit is { IsOpenDatetime: true, m_DisposeType: not DisposeType.PROGRAM });

    public void Setup(int unitId)
    {
        m_Hero.Sprite = AppManager.Resource.LoadUnitPict(unitId, 0);
        m_IconNode.Fill(
            CheckUnit(unitId),
            (UnitFace face, M_UNIT_PARAM unit) => face.Setup(new T_UNIT_DATA { m_UnitID = unit.m_UnitID, m_ClassID = unit.m_ClassID }));
    }
}
