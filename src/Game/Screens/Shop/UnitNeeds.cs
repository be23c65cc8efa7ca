using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A unit that needs an item for its next step.</summary>
/// <param name="Missing">How many more the player needs; 0 if there are enough.</param>
public sealed record UnitNeeds(T_UNIT_DATA Unit, int Missing)
{
    /// <summary>The player's units that need an item, those with missing ones first.</summary>
    public static List<UnitNeeds> Of(int itemId, T_USER_DATA player)
    {
        var held = player.GetHaveItemNum(itemId);
        return
        [
            .. from unit in player.m_T_UNIT
               where M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID) is not null
               let needed = Needed(unit, itemId)
               where needed > 0
               let missing = Math.Max(needed - held, 0)
               orderby missing == 0
               select new UnitNeeds(unit, missing)
        ];
    }

    /// <summary>For the next class, the unit's copies are already taken into account.</summary>
    private static int Needed(T_UNIT_DATA unit, int itemId)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(unit, M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID));
        var count = 0;
        _ = (!M_ITEM.IsClassUp(itemId)
                && (UNIT_INFO.GetUseStepPtnMaterial(info.GetStepPtnLevel(), itemId, ref count)
                    || UNIT_INFO.GetUseStepPtnMaterial(info.GetStepPtnSkill(), itemId, ref count)))
            || UNIT_INFO.GetUseStepPtnMaterial(info.GetStepPtnClass(), itemId, ref count);
        return count;
    }
}
