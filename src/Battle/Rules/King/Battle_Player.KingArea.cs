using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The area around the king in which most cards are played.</summary>
public sealed partial class Battle_Player
{
    /// <summary>The field is seen from above at an angle, which shortens the area vertically.</summary>
    private const float KingAreaFlatness = 0.65f;

    /// <summary>Position and size that are assumed for a player without a king.</summary>
    private static readonly Vec2 MissingKing = new(0, 4.25f);

    private const float MissingKingSize = 0.1f;

    /// <summary>For a king of size 1.</summary>
    private const float ShortestKingMove = 0.2f;

    public float m_KingAreaRangeScale = 1;

    /// <summary>Follows <see cref="m_KingAreaRangeScale"/> smoothly.</summary>
    public float m_KingAreaRangeScaleNow = 1;

    /// <summary>Called when the local player releases the king's guide line. Positions close to the king are ignored.</summary>
    public void KingMove(Battle_StageUnit king, Vec2 pos)
    {
        var row = king.m_CurrentUnitParam;
        if (!Context.m_KingMoveFirstMoveFlg && Vec2.Distance(pos, king.m_Pos) > row.m_Size * ShortestKingMove)
        {
            SyncSetTargetPos(king, GetKingGoal(king, pos));
        }
    }

    /// <summary>The nearest point to which the king may be led.</summary>
    internal Vec2 GetKingGoal(Battle_StageUnit king, Vec2 pos) => Context.Tuning.m_KingMoveAreaHalf
        ? Context.OnStageMyFieldLocalPosCalc(GetFieldSide(), pos, king.m_CurrentUnitParam.m_CollisionSize)
        : Context.OnStageLocalPosCalc(pos, king.m_CurrentUnitParam.m_CollisionSize);

    /// <summary>Limits the target to the area around that king.</summary>
    public Vec2 GetKingPutLimitPos(Vec2 target, Vec2 king)
    {
        var way = target - king;
        var length = way.Length;
        var flattened = length == 0 ? KingAreaFlatness : KingAreaFlatness * MathF.Abs(way.Y) / length;
        var range = Context.Tuning.m_Battle2KingAreaRange * m_KingAreaRangeScaleNow * Measure.OneGridSize - flattened;
        return length > range ? king + way.Normalized * range : target;
    }

    /// <summary>Most units can only be played near a king; most skills can be played anywhere.</summary>
    public static bool IsPlayedNearKing(UNIT_INFO card) => card.IsSkillUnit
        ? card.ParamCalc.m_SkillType == SkillType.SPECIAL_APPEAR_ATTACK
        : card.ParamCalc.m_SkillType != SkillType.SPECIAL_HIDING;

    /// <summary>Where a card dropped there is placed: most cards stay near the side's nearest king.</summary>
    public Vec2 GetDropPos(UNIT_INFO card, Vec2 target)
    {
        var pos = target;
        if (!IsPlayedNearKing(card))
        {
            return pos;
        }

        var best = float.MaxValue;
        foreach (var unit in GetMyTeam().GetBattleUnitList())
        {
            var distance = Vec2.Distance(target, unit.m_Pos);
            if (unit.IsKing && distance < best)
            {
                best = distance;
                pos = GetKingPutLimitPos(target, unit.m_Pos);
            }
        }

        return pos;
    }

    /// <summary>Where the computer plays a card against a unit: as close to it as allowed, but not behind an obstacle.</summary>
    private Vec2 GetPutPosition(Battle_StageUnit target, bool flying)
    {
        var king = GetKingOfTeam();
        var from = king?.m_Pos ?? MissingKing;
        var pos = GetKingPutLimitPos(target.m_Pos, from);
        var isInOwnHalf = GetFieldSide() == eFieldSide.FRONT ? pos.Y <= 0 : pos.Y >= 0;
        if (!isInOwnHalf || flying || !Context.Obstacles.Blocks(from, target.m_Pos))
        {
            return pos;
        }

        var size = king?.m_CurrentUnitParam.m_CollisionSize ?? MissingKingSize;
        return GetKingPutLimitPos(Context.Routes.GetNextPointPostion(from, target.m_Pos, size), from);
    }

    /// <summary>The player's own king, or a teammate's when it has fallen.</summary>
    private Battle_StageUnit? GetKingOfTeam() => m_BattleUnitList is [{ IsKing: true } own, ..]
        ? own
        : GetMyTeam().m_PlayerList.FindLast(player => player.m_BattleUnitList is [{ IsKing: true }, ..])?.m_BattleUnitList[0];

    /// <summary>The point from which the computer looks for a card's position.</summary>
    internal Vec2 GetKingOrPost() => GetKingOfTeam()?.m_Pos ?? MissingKing;

    private void UpdateKingArea() =>
        m_KingAreaRangeScaleNow += (m_KingAreaRangeScale - m_KingAreaRangeScaleNow) * (5 * Measure.FixedDeltaTime);
}
