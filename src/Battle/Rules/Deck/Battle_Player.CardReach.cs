using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Preview of a card's range while its player drags it. Nothing here changes the battle.</summary>
public sealed partial class Battle_Player
{
    /// <summary>The field is seen from above at an angle, which shortens ranges vertically.</summary>
    private const float RangeFlatness = 0.3f;

    /// <summary>Horizontally, in world units.</summary>
    public static float GetCardRange(M_UNIT_PARAM card) => Measure.OneGridSize * (
        card.m_TowerUnit == 1 ? card.m_AttackSearchRange
        : card.IsSkillUnit ? card.m_AttackDamageRange
        : card.m_AttackRange);

    /// <summary>The units that the card would hit or help there. For cards that attack only leaders and towers, just the kings.</summary>
    public List<Battle_StageUnit> FindCardTargets(M_UNIT_PARAM card, Vec2 pos)
    {
        var found = new List<Battle_StageUnit>();
        var range = GetCardRange(card);
        foreach (var unit in (card.IsMainTargetOpponentTeam ? GetOpponentTeam() : GetMyTeam()).GetBattleUnitList())
        {
            if (unit.IsSkillUnit || !unit.IsWithinReach(card) || (card.GetAttackType() == AttackType.KING && !unit.IsKing))
            {
                continue;
            }

            var way = unit.m_Pos - pos;
            var flattened = way.Length > 0 ? range * (1 - RangeFlatness * MathF.Abs(way.Y) / way.Length) : range;
            if (way.Length - unit.m_CurrentUnitParam.m_HitCollisionSize < flattened)
            {
                found.Add(unit);
            }
        }

        return found;
    }
}
