using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Raises units, and charges their players for it.</summary>
public static class Growth
{
    /// <summary>The count of copies restarts with this in each new class.</summary>
    private const int FirstCopy = 1;

    /// <summary>Adds a duplicate to a unit. False when the unit is at its top class and can't use it.</summary>
    public static bool AddCopy(Player player, T_UNIT_DATA unit)
    {
        if (M_STEP_PTN_LIST.Instance.FindStep(RowOf(unit).m_PTN_ID_Class, unit.m_ClassID) is not { } step)
        {
            return false;
        }

        unit.m_Overlap++;
        if (unit.m_Overlap >= CopiesFor(unit))
        {
            Holdings.Add(player, ITEM_ID.KING_CHIP, step.m_Reward_Num);
            Rise(unit);
        }

        return true;
    }

    /// <summary>Adds the missing copy to units that were raised while the count restarted at 0.</summary>
    public static void RepairCopies(Player player)
    {
        foreach (var unit in player.Data.m_T_UNIT.Where(unit => unit.m_Overlap == 0 && unit.m_ClassID > RowOf(unit).m_ClassID))
        {
            unit.m_Overlap = FirstCopy;
        }
    }

    /// <summary>The classes that the player's units have gained, by materials or by copies.</summary>
    public static int CountClasses(Player player) => player.Data.m_T_UNIT.Sum(unit => unit.m_ClassID - RowOf(unit).m_ClassID);

    /// <summary>King chips for the classes that were gained by copies. Nobody knows which ones these were, so the dearest count.</summary>
    /// <param name="bought">The number of classes that were gained in other ways.</param>
    public static int ChipsForCopies(Player player, int bought)
    {
        var chips = (
            from unit in player.Data.m_T_UNIT
            let row = RowOf(unit)
            from classID in Enumerable.Range(row.m_ClassID, Math.Max(unit.m_ClassID - row.m_ClassID, 0))
            select M_STEP_PTN_LIST.Instance.FindStep(row.m_PTN_ID_Class, classID)?.m_Reward_Num ?? 0).ToList();
        return chips.OrderDescending().Take(chips.Count - bought).Sum();
    }

    public static void LevelUp(Player player, int unitID, int steps) =>
        Climb(player, unitID, steps, info => info.GetStepPtnLevel(), unit => unit.m_Level++);

    public static void SkillUp(Player player, int unitID, int steps) =>
        Climb(player, unitID, steps, info => info.ParamBase.IsSkillUp ? info.GetStepPtnSkill() : null, unit => unit.m_Skill++);

    public static void ClassUp(Player player, int unitID, int steps) =>
        Climb(player, unitID, steps, info => info.GetStepPtnClass(), Rise);

    /// <summary>Coins and materials of a step.</summary>
    public static IEnumerable<(int ItemID, int Num)> CostOf(M_STEP_PTN step) =>
        JsonHelper.ArryFromJson(step.m_Material_ItemIDJson).Zip(JsonHelper.ArryFromJson(step.m_Material_ItemNumJson))
            .Prepend((ITEM_ID.COIN, step.m_Material_Coin_Num));

    /// <summary>Surplus copies count towards the following class.</summary>
    private static void Rise(T_UNIT_DATA unit)
    {
        unit.m_Overlap = Math.Max(unit.m_Overlap - CopiesFor(unit), 0) + FirstCopy;
        unit.m_ClassID++;
    }

    /// <summary>The copies that the unit needs for its next class.</summary>
    private static int CopiesFor(T_UNIT_DATA unit) => M_STEP_PTN_LIST.Instance.CountCopies(RowOf(unit).m_PTN_ID_Class, unit.m_ClassID);

    private static M_UNIT_PARAM RowOf(T_UNIT_DATA unit) => M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID)!;

    /// <summary>Pays for one step after another; if one can't be paid, the whole call is refused.</summary>
    private static void Climb(Player player, int unitID, int steps, Func<UNIT_INFO, M_STEP_PTN?> nextStep, Action<T_UNIT_DATA> climb)
    {
        var unit = player.Data.FindHaveUnitID(unitID) ?? throw new Refusal(eRefusal.NOT_NOW, $"unit {unitID} isn't the player's");
        if (steps < 1)
        {
            throw new Refusal(eRefusal.UNVERIFIED, $"invalid number of steps: {steps}");
        }

        for (; steps > 0; steps--)
        {
            var info = new UNIT_INFO();
            info.SetDataParam(unit);
            var step = nextStep(info) ?? throw new Refusal(eRefusal.NOT_NOW, $"unit {unitID} can't grow further");
            foreach (var (item, num) in CostOf(step))
            {
                Holdings.Pay(player, item, num);
            }

            Holdings.Add(player, ITEM_ID.KING_CHIP, step.m_Reward_Num);
            climb(unit);
        }
    }
}
