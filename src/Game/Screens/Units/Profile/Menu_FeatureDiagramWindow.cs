using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows which kind of unit beats which, as a ring. The towers, which complete it, are left out until they are available.
/// </summary>
public sealed class Menu_FeatureDiagramWindow : Menu_PopupWindowBase
{
    private const int Arch = 1;
    private const int TowerPart = 2;

    /// <summary>The background, the arch of the first five kinds, and the towers' part that completes the ring.</summary>
    public Node[] m_Node_Group = [];

    /// <summary>Damage rate against the next kind in the ring.</summary>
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
