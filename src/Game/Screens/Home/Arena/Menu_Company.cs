using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The player's leaders and deck units, shown together on the battle face.</summary>
public sealed class Menu_Company : Component
{
    /// <summary>Healer, king and guard.</summary>
    public Picture[] m_Leaders = [];

    /// <summary>The deck's first units, without items and towers.</summary>
    public Picture[] m_Units = [];

    private readonly Dictionary<Picture, int> _shown = [];

    public void Setup()
    {
        var user = AppManager.UserData;
        Show(m_Leaders, [user.GetMainUnitID(eMainUnit.Healer), user.GetMainUnitID(eMainUnit.King), user.GetMainUnitID(eMainUnit.Guard)]);
        Show(m_Units, [.. user.GetDeckSelect().m_UnitID.Where(IsFigure)]);
    }

    private static bool IsFigure(int unitId) =>
        unitId != 0 && M_UNIT_PARAM_DICT.Instance.Find(unitId) is { m_Feature: not (FeatureType.ITEM or FeatureType.TOWER) };

    private void Show(Picture[] places, int[] units)
    {
        for (var i = 0; i < places.Length; i++)
        {
            var (place, unit) = (places[i], units.ElementAtOrDefault(i));
            place.Node.Active = unit != 0;
            if (unit != 0 && _shown.GetValueOrDefault(place) != unit)
            {
                _shown[place] = unit;
                place.Sprite = AppManager.Resource.LoadUnitPict(unit, 0);
            }
        }
    }
}
