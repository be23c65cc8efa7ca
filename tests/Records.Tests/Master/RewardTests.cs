namespace Quillmoor.Records.Tests;

public class RewardTests
{
    private static readonly M_BIND_DATA Unit = new() { m_T_UNIT = new T_UNIT_DATA() };

    [Fact]
    public void Rewards_are_listed_with_the_rarest_kind_first()
    {
        (eApplyType Type, int ID)[] rewards = [(eApplyType.ITEM, 5), (eApplyType.EMBLEM, 1), (eApplyType.ITEM, 2), (eApplyType.UNIT, 9)];
        List<M_REWARD_APPLY> list = [.. rewards.Select(reward => new M_REWARD_APPLY { m_ApplyType = reward.Type, m_ApplyID = reward.ID })];
        list.Sort(M_REWARD_APPLY.SortExec);

        Assert.Equal([(30, 1), (20, 9), (10, 2), (10, 5)], list.Select(reward => ((int)reward.m_ApplyType, reward.m_ApplyID)));
    }

    [Fact]
    public void A_unit_that_became_items_is_still_shown_as_a_unit()
    {
        var reward = new M_REWARD_APPLY
        {
            m_ApplyType = eApplyType.ITEM,
            m_ApplyID = ITEM_ID.COIN,
            m_ApplyNum = 500,
            m_Clone = new M_REWARD_CLONE { m_ApplyType = eApplyType.UNIT, m_ApplyNum = 1, m_PlusItem = 500, m_BindData = Unit }
        };

        Assert.Same(Unit.m_T_UNIT, reward.GetUnitData());
        Assert.Equal((1, true, false, 500), (reward.GetTotalNum(), reward.IsUnit_Over, reward.IsUnit_New, reward.GetUnit_OverItemNum()));
    }

    [Fact]
    public void An_item_is_no_unit()
    {
        var reward = new M_REWARD_APPLY { m_ApplyType = eApplyType.ITEM, m_ApplyNum = 3, m_BindData = Unit };

        Assert.Equal((false, false, false, 3), (reward.IsUnit, reward.IsUnit_New, reward.IsUnit_Over, reward.GetTotalNum()));
    }

    [Fact]
    public void A_clone_is_independent_of_its_model()
    {
        var reward = new M_REWARD_CLONE { m_BindData = new M_BIND_DATA { m_T_ITEM = new T_ITEM { m_Num = 1 } } };
        var copy = reward.Clone();
        copy.m_BindData.m_T_ITEM!.m_Num = 2;

        Assert.Equal(1, reward.m_BindData.m_T_ITEM!.m_Num);
        Assert.Null(copy.m_BindData.m_T_UNIT);
    }
}
