using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A player's king, healer or guard in the profile's picture. A tap opens the unit's window.</summary>
public sealed class Menu_Profile_Leader : Component
{
    public Picture m_Figure;
    public Picture m_Class;
    public Label m_Level;

    private T_UNIT_DATA? _unit;

    /// <param name="unit">Null leaves the place empty.</param>
    public void Setup(T_UNIT_DATA? unit)
    {
        _unit = unit;
        Node.Active = unit is not null;
        if (unit is not null)
        {
            m_Figure.Sprite = AppManager.Resource.LoadUnitPict(unit.m_UnitID, 0);
            m_Class.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, unit.m_ClassID);
            m_Level.Text = string.Create(CultureInfo.InvariantCulture, $"Lv {unit.m_Level}");
        }
    }

    public void ClickDeckUnit()
    {
        if (_unit is not null)
        {
            ScreenCalls.ShowUnit?.Invoke(_unit);
        }
    }
}
