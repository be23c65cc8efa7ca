using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One of the ways to improve a unit: its current step, and the cost of the next one.</summary>
public sealed class GrowthStep
{
    private readonly UNIT_INFO _unit;
    private readonly Menu_Profile_UnitWindow.eStepType _type;

    /// <param name="owner">The player who pays.</param>
    /// <param name="isMost">Whether to take as many steps at once as the owner can pay for.</param>
    public GrowthStep(UNIT_INFO unit, Menu_Profile_UnitWindow.eStepType type, T_USER_DATA owner, bool isMost = false)
    {
        (_unit, _type) = (unit, type);
        var steps = 1;
        (IsOffered, Reached, IsTop, var next) = type switch
        {
            Menu_Profile_UnitWindow.eStepType.LIMIT_UP =>
                (unit.ParamBase.m_ClassID > 0, unit.Data.m_ClassID, unit.IsRankMax, unit.GetStepPtnClass()),
            Menu_Profile_UnitWindow.eStepType.LEVEL_UP =>
                (unit.ParamCalc.IsLevelUp, unit.Level, unit.IsLevelMax,
                    isMost ? unit.GetStepPtnMaxLevel(owner, out steps) : unit.GetStepPtnLevel()),
            _ =>
                (unit.ParamCalc.IsSkillUp, unit.Data.m_Skill, unit.IsSkillMax,
                    isMost ? unit.GetStepPtnMaxSkill(owner, out steps) : unit.GetStepPtnSkill()),
        };
        Steps = steps;
        if (!IsTop && next is not null && UNIT_INFO.Materials(next) is { } materials)
        {
            KingChips = next.m_Reward_Num;
            Copies = type == Menu_Profile_UnitWindow.eStepType.LIMIT_UP
                && JsonHelper.ArryFromJson(next.m_Material_ItemNumJson) is [var missing, var needed, ..]
                ? needed - missing
                : 0;
            IsOnlyByCopies = type == Menu_Profile_UnitWindow.eStepType.LIMIT_UP && materials is [(0, _), ..];
            Costs = IsOnlyByCopies ? [] :
            [
                .. materials.Prepend((ID: ITEM_ID.COIN, Num: next.m_Material_Coin_Num))
                    .Where(cost => cost.ID != 0 && cost.Num > 0)
                    .Select(cost => (cost.ID, cost.Num, owner.GetHaveItemNum(cost.ID) >= cost.Num)),
            ];
            CanPay = Costs.All(cost => cost.IsEnough) && !IsOnlyByCopies;
        }
    }

    /// <summary>False for units that can't be improved in this way.</summary>
    public bool IsOffered { get; }

    public int Reached { get; }

    /// <summary>Whether the unit has reached the last step.</summary>
    public bool IsTop { get; }

    /// <summary>Number of steps paid for at once.</summary>
    public int Steps { get; }

    public IReadOnlyList<(int Item, int Count, bool IsEnough)> Costs { get; } = [];

    public bool CanPay { get; }

    /// <summary>Whether the next class can't be paid for: the server raises the unit when it has enough copies.</summary>
    public bool IsOnlyByCopies { get; }

    /// <summary>How much of the next class is already paid for by copies of the unit.</summary>
    public int Copies { get; }

    /// <summary>The player's reward for the step.</summary>
    public int KingChips { get; }

    /// <summary>The unit after the step.</summary>
    public UNIT_INFO After()
    {
        var unit = _unit.Data.Clone();
        switch (_type)
        {
            case Menu_Profile_UnitWindow.eStepType.LIMIT_UP:
                unit.m_ClassID += Steps;
                break;
            case Menu_Profile_UnitWindow.eStepType.LEVEL_UP:
                unit.m_Level += Steps;
                break;
            case Menu_Profile_UnitWindow.eStepType.SKILL_UP:
                unit.m_Skill += Steps;
                break;
        }

        var grown = new UNIT_INFO();
        grown.SetDataParam(unit, _unit.ParamBase);
        return grown;
    }
}
