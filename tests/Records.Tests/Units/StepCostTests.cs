namespace Quillmoor.Records.Tests;

[Collection(SharedTables.Name)]
public sealed class StepCostTests : IDisposable
{
    private const int Levels = 1;
    private const int Classes = 2;

    public StepCostTests()
    {
        M_STEP_PTN_LIST.Instance.InitList(
        [
            Step(Levels, 1, 300, "[1,2]", "[1,2]"),
            Step(Levels, 2, 400, "[1]", "[3]"),
            Step(Levels, 3, 500, "[]", "[]"),
            Step(Classes, 1, 0, "[30000]", "[10]")
        ]);
    }

    public void Dispose() => M_STEP_PTN_LIST.Instance.InitList([]);

    private static M_STEP_PTN Step(int pattern, int step, int coins, string materials, string counts) => new()
    {
        m_Ptn = pattern,
        m_Step = step,
        m_Material_Coin_Num = coins,
        m_Material_ItemIDJson = materials,
        m_Material_ItemNumJson = counts
    };

    private static UNIT_INFO Unit(int level = 1, int duplicates = 0)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(new T_UNIT_DATA { m_Level = level, m_Overlap = duplicates },
            new M_UNIT_PARAM { m_ClassID = 1, m_Feature = FeatureType.LONG_RANGE, m_PTN_ID_Level = Levels, m_PTN_ID_Class = Classes });
        return info;
    }

    private static T_USER_DATA Owner(params (int ID, int Num)[] items) => new()
    {
        m_T_ITEM = [.. items.Select(item => new T_ITEM { m_ItemID = item.ID, m_Num = item.Num })]
    };

    [Fact]
    public void Level_materials_follow_the_feature_and_class_steps_use_duplicates_first()
    {
        Assert.Equal("[21,22]", Unit().GetStepPtnLevel()!.m_Material_ItemIDJson);
        Assert.Equal("[7,10]", Unit(duplicates: 3).GetStepPtnClass()!.m_Material_ItemNumJson);
        Assert.Equal("[0,10]", Unit(duplicates: 12).GetStepPtnClass()!.m_Material_ItemNumJson);
        Assert.Equal((4, true), (M_STEP_PTN_LIST.Instance.GetMaxStep(Levels), Unit(level: 4).IsLevelMax));
        Assert.Null(Unit(level: 4).GetStepPtnLevel());
    }

    [Theory]
    [InlineData(0, 10)]
    [InlineData(3, 7)]
    [InlineData(12, 0)]
    public void A_unit_can_use_as_many_copies_as_its_classes_still_need(int duplicates, int copies)
    {
        M_UNIT_PARAM_DICT.Instance.InitList([new M_UNIT_PARAM { m_UnitID = 7, m_ClassID = 1, m_PTN_ID_Class = Classes }]);
        var owner = new T_USER_DATA { m_T_UNIT = [new T_UNIT_DATA { m_UnitID = 7, m_ClassID = 1, m_Overlap = duplicates }] };

        Assert.Equal(copies, owner.GetUnitRemain(7));
    }

    [Theory]
    [InlineData("[30000]", "[7,10]")]
    [InlineData("[10000]", "[10,10]")]
    public void Leaders_copies_replace_items_but_no_king_chips(string material, string counts)
    {
        M_STEP_PTN_LIST.Instance.InitList([Step(Classes, 1, 0, material, "[10]")]);
        var king = new UNIT_INFO();
        king.SetDataParam(new T_UNIT_DATA { m_Overlap = 3 }, new M_UNIT_PARAM { m_ClassID = 1, m_DisposeType = DisposeType.KING, m_PTN_ID_Class = Classes });
        Assert.Equal(counts, king.GetStepPtnClass()!.m_Material_ItemNumJson);
    }

    [Theory]
    [InlineData(1000, 4, 2, 700, "[21,22]", "[4,2]")]
    [InlineData(1000, 3, 1, 300, "[21,22]", "[1,2]")]
    [InlineData(200, 9, 1, 300, "[21,22]", "[1,2]")]
    public void Levels_are_bought_as_far_as_the_player_can_pay(int coins, int material, int steps, int price, string ids, string counts)
    {
        var cost = Unit().GetStepPtnMaxLevel(Owner((30, coins), (21, material), (22, 2)), out var climbed)!;

        Assert.Equal((steps, price), (climbed, cost.m_Material_Coin_Num));
        Assert.Equal((ids, counts), (cost.m_Material_ItemIDJson, cost.m_Material_ItemNumJson));
    }

    [Fact]
    public void Levels_bought_at_once_need_all_their_materials()
    {
        M_STEP_PTN_LIST.Instance.InitList(
            [Step(Levels, 1, 0, "[1,2,3,4,5]", "[1,1,1,1,1]"), Step(Levels, 2, 0, "[1,2,3,4,5]", "[1,1,1,1,1]")]);
        Unit().GetStepPtnMaxLevel(Owner((21, 2), (22, 2), (23, 2), (24, 2), (25, 1)), out var climbed);
        Assert.Equal(1, climbed);
    }

    [Fact]
    public void Levels_bought_at_once_may_need_different_materials()
    {
        M_STEP_PTN_LIST.Instance.InitList([Step(Levels, 1, 0, "[1,2]", "[5,0]"), Step(Levels, 2, 0, "[3,1]", "[4,1]")]);
        var cost = Unit().GetStepPtnMaxLevel(Owner((21, 6), (23, 4)), out var climbed)!;
        Assert.Equal((2, "[21,23]", "[6,4]"), (climbed, cost.m_Material_ItemIDJson, cost.m_Material_ItemNumJson));
    }

    [Fact]
    public void A_step_needs_coins_and_every_material()
    {
        Assert.False(Unit().CheckStepPtnLevel(Owner((30, 300), (21, 1), (22, 1))));
        var owner = Owner((30, 300), (21, 1), (22, 2));
        Assert.True(Unit().CheckStepPtnLevel(owner));
        Assert.False(Unit().CheckStepPtnSkill(owner));
        Assert.True(Unit(duplicates: 10).CheckStepPtnClass(owner));

        var count = 0;
        Assert.True(UNIT_INFO.GetUseStepPtnMaterial(Unit().GetStepPtnLevel(), 22, ref count));
        Assert.Equal(2, count);
        Assert.False(UNIT_INFO.GetUseStepPtnMaterial(Unit().GetStepPtnLevel(), 23, ref count));
    }
}
