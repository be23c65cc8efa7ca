using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Which kind of unit beats which: they chase each other round in a ring, which the towers close once they are there.</summary>
public sealed class Menu_FeatureDiagramWindow : Menu_PopupWindowBase
{
    private const int Arch = 1;
    private const int TowerPart = 2;

    /// <summary>The ground, the arch of the first five kinds, and what the towers add to make it a ring.</summary>
    public Node[] m_Node_Group = [];

    /// <summary>How much harder everybody hits the next one.</summary>
    public Label m_Rate;

    protected override void OnStart()
    {
        var rate = M_COMPATIBILITY_DICT.Instance.GetFeatureCompatibilityRate((int)FeatureType.SHORT_RANGE, (int)FeatureType.LONG_RANGE);
        m_Rate.Text = string.Create(CultureInfo.InvariantCulture, $"x{rate}");
        if (!AppConfig.IsFeatureType_TOWER_AddTime())
        {
            m_Node_Group[TowerPart].Active = false;
            m_Node_Group[Arch].LocalPosition = m_Node_Group[Arch].LocalPosition with { Y = 0 };
        }
    }
}
