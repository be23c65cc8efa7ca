using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One of the ways in which a unit can grow: where it stands, and what the next step costs its owner.</summary>
public sealed class GrowthStep
{
    /// <summary>False for units that never grow in this way.</summary>
    public bool IsOffered { get; private init; }

    public int Reached { get; private init; }

    /// <summary>Nothing comes after the step that the unit has reached.</summary>
    public bool IsTop { get; private init; }

    public IReadOnlyList<(int Item, int Count, bool IsEnough)> Costs { get; private init; } = [];

    public bool CanPay { get; private init; }

    public static GrowthStep Of(UNIT_INFO unit, Menu_Profile_UnitWindow.eStepType type, T_USER_DATA owner)
    {
        var (isOffered, reached, isTop, next) = type switch
        {
            Menu_Profile_UnitWindow.eStepType.LIMIT_UP =>
                (unit.ParamBase.m_ClassID > 0, unit.Data.m_ClassID, unit.IsRankMax, unit.GetStepPtnClass()),
            Menu_Profile_UnitWindow.eStepType.LEVEL_UP => (unit.ParamCalc.IsLevelUp, unit.Level, unit.IsLevelMax, unit.GetStepPtnLevel()),
            _ => (unit.ParamCalc.IsSkillUp, unit.Data.m_Skill, unit.IsSkillMax, unit.GetStepPtnSkill()),
        };
        var costs = isTop || next is null
            ? []
            : CostsOf(next).Select(cost => (cost.Item, cost.Count, IsEnough: owner.GetHaveItemNum(cost.Item) >= cost.Count)).ToArray();
        return new GrowthStep
        {
            IsOffered = isOffered,
            Reached = reached,
            IsTop = isTop,
            Costs = costs,
            CanPay = !isTop && next is not null && costs.All(cost => cost.IsEnough),
        };
    }

    private static IEnumerable<(int Item, int Count)> CostsOf(M_STEP_PTN step) =>
        JsonHelper.ArryFromJson(step.m_Material_ItemIDJson)
            .Zip(JsonHelper.ArryFromJson(step.m_Material_ItemNumJson))
            .Prepend((ITEM_ID.COIN, step.m_Material_Coin_Num))
            .Where(cost => cost.Item2 > 0);
}
