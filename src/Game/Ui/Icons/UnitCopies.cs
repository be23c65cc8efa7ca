using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Calculates how copies of a unit count towards its next class.</summary>
public static class UnitCopies
{
    /// <summary>The copies a unit needs to rise from a class to the next; 0 when there is none.</summary>
    public static int Needed(M_UNIT_PARAM row, int unitClass) => M_STEP_PTN_LIST.Instance.CountCopies(row.m_PTN_ID_Class, unitClass);

    /// <summary>What the player has for the unit's next class, and what it needs; leaders may rise by king chips. Both are 0 at the top.</summary>
    public static (int Held, int Needed) ForNextClass(UNIT_INFO unit)
    {
        var needed = Needed(unit.ParamBase, unit.Data.m_ClassID);
        return needed == 0 ? (0, 0)
            : unit.IsClassForKingChips ? (AppManager.UserData.GetHaveItemNum(ITEM_ID.KING_CHIP), needed)
            : (unit.Data.m_Overlap, needed);
    }

    /// <summary>Returns a unit to its state before it got these copies. Returns how many classes it had risen by them.</summary>
    public static int TakeBack(T_UNIT_DATA unit, M_UNIT_PARAM row, int copies)
    {
        var classes = 0;
        unit.m_Overlap -= copies;
        while (unit.m_Overlap <= 0 && row.m_ClassID < unit.m_ClassID)
        {
            unit.m_ClassID--;
            classes++;
            unit.m_Overlap += Needed(row, unit.m_ClassID) - 1;
        }

        return classes;
    }
}
