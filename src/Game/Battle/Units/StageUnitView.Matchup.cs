using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>How an opposing unit would do against the card that the player has chosen, and what kind of unit it is.</content>
[UsesAnimation("Stage_Unit", Sets = "advant")]
public sealed partial class StageUnitView
{
    /// <summary>Beside the gauge, or in its place while there is none.</summary>
    private const float FeatureBesideGauge = -44;

    public Picture m_Feature;

    public void SetAdvantAnim(eAdvantage advantage) => m_Animator.SetInt("advant", (int)advantage);

    public void ShowFeature(bool isShown)
    {
        m_Feature.Node.Active = isShown && !Unit.IsSpecialUnit && Unit.m_CurrentUnitParam.m_Feature != FeatureType.NONE;
        if (m_Feature.Node.Active)
        {
            m_Feature.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, (int)Unit.m_CurrentUnitParam.m_Feature);
            var place = m_Feature.Node.LocalPosition;
            m_Feature.Node.LocalPosition = place with { X = m_Gauge.Active || m_Level.Active ? FeatureBesideGauge : 0 };
        }
    }
}
