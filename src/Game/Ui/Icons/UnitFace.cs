using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A unit's face in the frame of its class, for decks and lists. A tap opens the unit's window.</summary>
public sealed class UnitFace : Component
{
    public UnitPortrait m_Portrait;
    public Picture m_Feature;
    public Label m_Level;

    /// <summary>A king, healer or guard.</summary>
    public bool m_IsLeader;

    private T_UNIT_DATA? _unit;

    /// <param name="unit">Null leaves the place empty.</param>
    public void Setup(T_UNIT_DATA? unit)
    {
        _unit = unit;
        Node.Active = unit is not null;
        if (unit is null)
        {
            return;
        }

        var feature = M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID)?.m_Feature ?? FeatureType.NONE;
        m_Portrait.Setup(unit.m_UnitID, unit.m_ClassID, m_IsLeader);
        m_Feature.Enabled = feature != FeatureType.NONE;
        m_Feature.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, (int)feature);
        m_Level.Text = string.Create(CultureInfo.InvariantCulture, $"Lv {unit.m_Level}");
    }

    public void ClickFace()
    {
        if (_unit is not null)
        {
            ScreenCalls.ShowUnit?.Invoke(_unit);
        }
    }
}
