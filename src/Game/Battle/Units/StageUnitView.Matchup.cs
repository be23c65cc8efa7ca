using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// The kind of a new unit of another player, and its matchup against the player's selected card. The kind is shown when the unit appears,
/// and while a card is selected.
/// </content>
[UsesAnimation("Stage_Unit", Sets = "advant")]
public sealed partial class StageUnitView
{
    private const float FeatureBesidePlate = 124;
    private const float FeatureBesideGauge = -44;
    private const float FeatureAboveHead = 6;

    /// <summary>Scale of the icon for units summoned by another one.</summary>
    private const float FeatureOfCompanion = 0.75f;

    /// <summary>In a crowd only the arrows are shown, close above the head.</summary>
    private const float MatchAboveHead = 46;
    private const float MatchInCrowd = 22;
    private const float SmallMatch = 0.7f;

    public Picture m_Feature;

    /// <summary>The arrows of the matchup.</summary>
    public Node m_Match;

    private bool _isJudged;

    public void SetAdvantAnim(eAdvantage advantage) => m_Animator.SetInt("advant", (int)advantage);

    /// <param name="isJudged">Whether a card is selected against the unit.</param>
    public void SetJudged(bool isJudged) => _isJudged = isJudged;

    private void SetupFeature()
    {
        m_Feature.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, (int)Unit.m_CurrentUnitParam.m_Feature);
        m_Feature.Node.LocalScale *= Unit.m_UnitInfo.IsRootUnitID ? 1 : FeatureOfCompanion;
    }

    private void UpdateFeature()
    {
        var isNew = IsWaiting && Unit.m_MoveWaitTime > 0 && Unit.m_Player != _scene.m_MyPlayer && !_scene.IsReplay;
        m_Match.LocalPosition = m_Match.LocalPosition with { Y = IsCrowded ? MatchInCrowd : MatchAboveHead };
        m_Match.LocalScale = IsCrowded ? new Vector3(SmallMatch, SmallMatch, 1) : Vector3.One;
        m_Feature.Node.Active = (isNew || (_isJudged && !IsCrowded)) && !Unit.IsSpecialUnit
            && Unit.m_CurrentUnitParam.m_Feature != FeatureType.NONE;
        if (m_Feature.Node.Active)
        {
            var besidePlate = m_Level.LocalPosition.X + (FeatureBesidePlate * m_Level.LocalScale.X);
            var x = m_Level.Active ? besidePlate : m_Gauge.Active ? FeatureBesideGauge : 0;
            m_Feature.Node.LocalPosition = new Vector3(x, m_Level.Active ? m_Level.LocalPosition.Y : FeatureAboveHead, 0);
        }
    }
}
