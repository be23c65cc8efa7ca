using MessagePack;

namespace Quillmoor.Records;

/// <content>The costs of the unit's next upgrades, and whether the owner can pay for them.</content>
public sealed partial class UNIT_INFO
{
    [IgnoreMember] public bool IsLevelMax => m_UnitData.m_Level >= Steps.GetMaxStep(m_UnitParam_Calc.m_PTN_ID_Level);

    [IgnoreMember] public bool IsSkillMax => m_UnitData.m_Skill >= Steps.GetMaxStep(m_UnitParam_Calc.m_PTN_ID_Skill);

    [IgnoreMember] public bool IsRankMax => Steps.FindStep(m_UnitParam_Calc.m_PTN_ID_Class, m_UnitData.m_ClassID) is null;

    private static M_STEP_PTN_LIST Steps => M_STEP_PTN_LIST.Instance;

    /// <summary>Whether the next class costs king chips, which copies of the unit don't replace.</summary>
    [IgnoreMember] public bool IsClassForKingChips =>
        Steps.FindStep(m_UnitParam_Calc.m_PTN_ID_Class, m_UnitData.m_ClassID) is { } step
        && JsonHelper.ArryFromJson(step.m_Material_ItemIDJson) is [ITEM_ID.KING_CHIP, ..];

    public M_STEP_PTN? GetStepPtnClass() => Steps.FindStep_Class(
        m_UnitParam_Calc.m_PTN_ID_Class, m_UnitData.m_ClassID, IsClassForKingChips ? 0 : m_UnitData.m_Overlap);

    public M_STEP_PTN? GetStepPtnLevel() => LevelStep(m_UnitData.m_Level);

    public M_STEP_PTN? GetStepPtnSkill() => SkillStep(m_UnitData.m_Skill);

    public bool CheckStepPtnClass(T_USER_DATA owner) => CanPay(owner, GetStepPtnClass());

    public bool CheckStepPtnLevel(T_USER_DATA owner) => CanPay(owner, GetStepPtnLevel());

    public bool CheckStepPtnSkill(T_USER_DATA owner) => m_UnitParam_Calc.IsSkillUp && CanPay(owner, GetStepPtnSkill());

    /// <summary>The total cost of all levels that the owner can pay for now; that of the next level when they can't pay for any.</summary>
    public M_STEP_PTN? GetStepPtnMaxLevel(T_USER_DATA owner, out int steps) =>
        CombineSteps(owner, m_UnitData.m_Level, Steps.GetMaxStep(m_UnitParam_Calc.m_PTN_ID_Level), LevelStep, out steps);

    /// <summary>The same for skill levels.</summary>
    public M_STEP_PTN? GetStepPtnMaxSkill(T_USER_DATA owner, out int steps) =>
        CombineSteps(owner, m_UnitData.m_Skill, Steps.GetMaxStep(m_UnitParam_Calc.m_PTN_ID_Skill), SkillStep, out steps);

    /// <summary>The amount of an item that a step needs. Returns false and keeps the count when the step doesn't need it.</summary>
    public static bool GetUseStepPtnMaterial(M_STEP_PTN? step, int itemID, ref int count)
    {
        var found = false;
        foreach (var (id, num) in Materials(step) ?? [])
        {
            if (id == itemID)
            {
                count = num;
                found = true;
            }
        }

        return found;
    }

    /// <summary>What a step costs besides coins; null when a material has no count. Counts beyond the materials are only for display.</summary>
    public static IReadOnlyList<(int ID, int Num)>? Materials(M_STEP_PTN? step)
    {
        if (step == null)
        {
            return null;
        }

        var ids = JsonHelper.ArryFromJson(step.m_Material_ItemIDJson);
        var counts = JsonHelper.ArryFromJson(step.m_Material_ItemNumJson);
        return counts.Length < ids.Length ? null : [.. ids.Zip(counts)];
    }

    private M_STEP_PTN? LevelStep(int level) => Steps.FindStep_Level(m_UnitParam_Calc.m_PTN_ID_Level, level, m_UnitParam_Calc.m_Feature);

    private M_STEP_PTN? SkillStep(int skill) => Steps.FindStep(m_UnitParam_Calc.m_PTN_ID_Skill, skill);

    private static bool CanPay(T_USER_DATA owner, M_STEP_PTN? step) =>
        step != null
        && owner.GetCoin() >= step.m_Material_Coin_Num
        && Materials(step) is { } materials
        && materials.All(material => owner.GetHaveItemNum(material.ID) >= material.Num);

    private static M_STEP_PTN? CombineSteps(T_USER_DATA owner, int first, int top, Func<int, M_STEP_PTN?> find, out int steps)
    {
        var combined = new M_STEP_PTN();
        steps = 0;
        for (var step = first; step < top; step++)
        {
            var next = find(step);
            if (!CanPay(owner, next))
            {
                break;
            }

            var sum = Add(combined, next!);
            if (!CanPay(owner, sum))
            {
                break;
            }

            combined = sum;
            steps++;
        }

        if (steps > 0)
        {
            return combined;
        }

        steps = 1;
        return find(first);
    }

    private static M_STEP_PTN Add(M_STEP_PTN combined, M_STEP_PTN step)
    {
        // Higher levels may need other materials than lower ones.
        var materials = Materials(combined)!.Concat(Materials(step)!)
            .Where(material => material.ID != 0 && material.Num != 0)
            .GroupBy(material => material.ID, material => material.Num)
            .ToList();
        return new M_STEP_PTN
        {
            m_Ptn = step.m_Ptn,
            m_Step = step.m_Step,
            m_Reward_Num = combined.m_Reward_Num + step.m_Reward_Num,
            m_Material_Coin_Num = combined.m_Material_Coin_Num + step.m_Material_Coin_Num,
            m_Material_ItemIDJson = JsonHelper.ArryToJson(materials.Select(material => material.Key)),
            m_Material_ItemNumJson = JsonHelper.ArryToJson(materials.Select(material => material.Sum()))
        };
    }
}
