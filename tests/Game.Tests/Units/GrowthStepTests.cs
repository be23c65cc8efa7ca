using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Game.Tests;

public sealed class GrowthStepTests
{
    [Fact]
    public void A_step_shows_what_the_owner_lacks()
    {
        var unit = Unit(level: 2);
        var owner = new T_USER_DATA();
        var step = new GrowthStep(unit, Menu_Profile_UnitWindow.eStepType.LEVEL_UP, owner);
        Assert.Equal((true, 2, false, false), (step.IsOffered, step.Reached, step.IsTop, step.CanPay));
        Assert.All(step.Costs, cost => Assert.False(cost.IsEnough));

        owner.m_T_ITEM = [.. step.Costs.Select(cost => new T_ITEM { m_ItemID = cost.Item, m_Num = cost.Count })];
        Assert.True(new GrowthStep(unit, Menu_Profile_UnitWindow.eStepType.LEVEL_UP, owner).CanPay);
        owner.m_T_ITEM[^1].m_Num--;
        step = new GrowthStep(unit, Menu_Profile_UnitWindow.eStepType.LEVEL_UP, owner);
        Assert.False(step.CanPay);
        Assert.Equal(step.Costs[^1], Assert.Single(step.Costs, cost => !cost.IsEnough));
    }

    [Fact]
    public void The_highest_level_costs_nothing()
    {
        var step = new GrowthStep(Unit(level: 99), Menu_Profile_UnitWindow.eStepType.LEVEL_UP, new T_USER_DATA());
        Assert.True(step.IsTop);
        Assert.False(step.CanPay);
        Assert.Empty(step.Costs);
    }

    /// <summary>A pattern may begin at the class in which its units arrive, and a class may be reached by copies alone.</summary>
    [Theory]
    [InlineData("[30001]", 2, true)]
    [InlineData("[0]", 0, false)]
    [InlineData("[30001,30002,30003]", 0, false)]
    public void Every_class_in_the_table_is_offered(string material, int costs, bool isForSale)
    {
        M_STEP_PTN_LIST.Instance.InitList(
            [new M_STEP_PTN { m_Ptn = 1, m_Step = 4, m_Material_Coin_Num = 5, m_Material_ItemIDJson = material, m_Material_ItemNumJson = "[1]" }]);
        var owner = new T_USER_DATA { m_T_ITEM = [new T_ITEM { m_ItemID = ITEM_ID.COIN, m_Num = 5 }, new T_ITEM { m_ItemID = 30001, m_Num = 1 }] };
        var step = new GrowthStep(Unit(10, unitClass: 4, level: 1), Menu_Profile_UnitWindow.eStepType.LIMIT_UP, owner);
        Assert.Equal((false, costs, isForSale), (step.IsTop, step.Costs.Count, step.CanPay));
    }

    [Theory]
    [InlineData("m_TapSkillSubUnitLevel", 47)]
    [InlineData("m_TapSkillSubUnitID", 99)]
    [InlineData("unit", 99)]
    public void A_stronger_skill_shows_the_values_of_its_summoned_units(string member, int status)
    {
        const int herald = 60;
        RecordContext.Language = eLanguage.EN;
        var unit = Unit(herald, unitClass: 2, level: 1);
        var after = new GrowthStep(unit, Menu_Profile_UnitWindow.eStepType.SKILL_UP, new T_USER_DATA()).After();
        var called = UnitChanges.Between(unit, after, new M_UNIT_PROFILE { m_TapSkill_StatusTable = $"38:tap\n{status}:{member}" }).Last();
        Assert.Equal("Acorn", called.Title);
        Assert.Contains(called.Values, value => value.m_StatsuStr == nameof(M_UNIT_PARAM.m_HPMaster));
        Assert.True(called.After.HpMax > called.Before.HpMax);
        Assert.Null(new StatusData { m_StatsuNo = status, m_StatsuStr = member }.FindCalled(Unit(level: 1)));
    }

    [Fact]
    public void Every_growth_step_shows_what_it_changes()
    {
        var silent =
            from profile in Profiles
            from type in Enum.GetValues<Menu_Profile_UnitWindow.eStepType>()
            let unit = Unit(profile.m_UnitID, M_UNIT_PARAM_DICT.Instance.Find(profile.m_UnitID).m_ClassID, level: 10)
            let step = new GrowthStep(unit, type, new T_USER_DATA())
            where step.IsOffered && !step.IsTop && !UnitChanges.Between(unit, step.After(), profile).Any()
            select $"{profile.m_UnitID} {type}";
        Assert.Empty(silent);
    }

    private static M_UNIT_PROFILE[] Profiles => [.. GameTables.Load(Folders.FindUp("content"), "", NullLogger.Instance).Rows<M_UNIT_PROFILE>()];

    private static UNIT_INFO Unit(int level) => Unit(10, 1, level);

    private static UNIT_INFO Unit(int id, int unitClass, int level)
    {
        var unit = new UNIT_INFO();
        unit.SetDataParam(new T_UNIT_DATA { m_UnitID = id, m_ClassID = unitClass, m_Level = level, m_Skill = 1 });
        return unit;
    }
}
