using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Formation of a card's units around the point where it is played.</summary>
public sealed partial class Battle_Player
{
    /// <summary>Cells that a card's own unit takes up in the formation.</summary>
    private const int RoomOfMaster = 4;

    /// <summary>The offsets are for this player's side of the field.</summary>
    public PutPositionInfo GetPutPositionInfo(UNIT_INFO info)
    {
        var row = info.ParamCalc;
        var count = Math.Max(row.m_PutCount, 1);
        var sub = SubUnitOf(info, count, row.m_SubUnitID, nameof(M_UNIT_PARAM.m_SubUnitID));
        return new PutPositionInfo(info, sub, GetPutPosition(info, count, firstID: row.m_UnitID, sub.ParamCalc.m_UnitID));
    }

    /// <summary>The same for a unit that splits.</summary>
    public PutPositionInfo GetPutPositionDivInfo(UNIT_INFO info)
    {
        var count = info.ParamCalc.m_TapSkillSubUnitCount;
        var sub = SubUnitOf(info, count, info.ParamCalc.m_TapSkillSubUnitID, nameof(M_UNIT_PARAM.m_TapSkillSubUnitID));
        var subID = sub.ParamCalc.m_UnitID;
        return new PutPositionInfo(info, sub, GetPutPosition(info, count, firstID: subID, subID));
    }

    private UNIT_INFO SubUnitOf(UNIT_INFO info, int count, int subUnitID, string memberName) =>
        count == 1 ? info : GetEntrySubUnit(subUnitID) ?? info.CreateSubUnitInfo(memberName) ?? info;

    /// <param name="firstID">The unit at the first position, if the unit's own row defines the formation.</param>
    private List<PutPosition> GetPutPosition(UNIT_INFO info, int count, int firstID, int subID)
    {
        var unitID = info.ParamCalc.m_UnitID;
        if (count == 1)
        {
            return [new PutPosition(Vec2.Zero, unitID)];
        }

        var places = M_UNIT_ANIM_DICT.Instance.Find(unitID)?.m_PutPos ?? [];
        if (places.Length != count)
        {
            return PutAroundMaster(info, count, subID);
        }

        var side = GetFieldSide() == eFieldSide.FRONT ? 1 : -1;
        return [.. places.Select((place, i) => new PutPosition(new Vec2(place.x, place.y) * side, i == 0 ? firstID : subID))];
    }

    private List<PutPosition> PutAroundMaster(UNIT_INFO info, int count, int subID)
    {
        var result = new List<PutPosition>();
        if (count <= 0)
        {
            return result;
        }

        var cells = count - 1 + RoomOfMaster;
        var columns = BattleMath.ToInt(MathF.Sqrt(cells));
        var spacing = SubUnitGrid.SpacingOf(info.ParamCalc.m_SkillReactionValue, info);
        var grid = new SubUnitGrid(cells, spacing, GetFieldSide() == eFieldSide.FRONT, columns: columns);
        var first = count / 2;
        var last = first + columns + 1;
        for (var cell = 0; cell < cells; cell++)
        {
            if (cell == last)
            {
                result.Add(new PutPosition((grid[first] + grid[last]) * 0.5f, info.ParamCalc.m_UnitID));
            }
            else if (cell != first && cell != first + 1 && cell != last - 1)
            {
                result.Add(new PutPosition(grid[cell], subID));
            }
        }

        return result;
    }
}
