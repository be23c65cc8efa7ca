using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A unit whose next step needs an item.</summary>
/// <param name="Missing">How many more the player has to find; 0 when there are enough.</param>
public sealed record UnitNeeds(T_UNIT_DATA Unit, int Missing)
{
    /// <summary>The player's units that need an item, those that lack it first.</summary>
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

    /// <summary>The next step of a class already counts the unit's copies.</summary>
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
