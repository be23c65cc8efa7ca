namespace Quillmoor.Battle;

/// <summary>The area around the king in which most cards are played.</summary>
public sealed partial class Battle_Player
{
    public float m_KingAreaRangeScale = 1;

    /// <summary>Follows the scale smoothly.</summary>
    public float m_KingAreaRangeScaleNow = 1;

    private void UpdateKingArea() =>
        m_KingAreaRangeScaleNow += (m_KingAreaRangeScale - m_KingAreaRangeScaleNow) * (5 * Measure.FixedDeltaTime);
}
