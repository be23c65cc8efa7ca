using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows which kind of unit beats which: each one beats the next, and the last beats the first, which is therefore shown twice.
/// </summary>
public sealed class CorrelationDiagram : Component
{
    private static readonly FeatureType[] Ring =
    [
        FeatureType.SHORT_RANGE,
        FeatureType.LONG_RANGE,
        FeatureType.FLOATING,
        FeatureType.DEFENSE,
        FeatureType.PARTY,
        FeatureType.TOWER,
        FeatureType.SHORT_RANGE,
    ];

    /// <summary>From top to bottom.</summary>
    public Picture[] m_Kinds = [];

    protected override void OnStart()
    {
        // Towers complete the circle, but may not be released yet.
        var count = AppConfig.IsFeatureType_TOWER_AddTime() ? Ring.Length : Array.IndexOf(Ring, FeatureType.TOWER);
        for (var i = 0; i < m_Kinds.Length; i++)
        {
            m_Kinds[i].Node.Active = i < count;
            m_Kinds[i].Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, (int)Ring[i]);
        }

        Node.Size *= new Vector2(1, (float)count / Ring.Length);
    }
}
