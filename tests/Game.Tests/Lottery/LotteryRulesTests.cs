using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The parts of a capsule machine's pages: stamp cards, odds, pictures.</summary>
public sealed class LotteryRulesTests : OfflineGameTests
{
    /// <summary>Three cards; the second has fewer places.</summary>
    private readonly List<M_GACHA_STAMP> _cards = [Card(0, 5), Card(1, 3), Card(2, 5)];

    [Theory]
    [InlineData(0, 1, 0, 0, false)]
    [InlineData(1, 2, 1, 1, false)]
    [InlineData(1, 0, 0, 4, true)]
    [InlineData(2, 0, 1, 2, true)]
    [InlineData(3, 0, 2, 4, true)]
    [InlineData(4, 1, 1, 0, false)]
    public void The_last_stamp_is_found_by_card_and_place(int fullCards, int stamps, int card, int place, bool isFull)
    {
        var lottery = new GACHA_DATA { m_T_BLOCK = new T_BLOCK { m_Step = fullCards, m_Reference = stamps } };
        Assert.Equal((_cards[card], place, isFull), StampCards.LastStamp(lottery, _cards));
    }

    [Fact]
    public void Earlier_cards_are_full_and_later_ones_empty()
    {
        var lottery = new GACHA_DATA { m_T_BLOCK = new T_BLOCK { m_Step = 4, m_Reference = 2 } };
        Assert.Equal([5, 2, 0], _cards.Select(card => StampCards.StampsOn(lottery, card, _cards.Count)));
    }

    [Fact]
    public void Odds_are_shares_of_the_units_still_available()
    {
        var lottery = new M_GACHA { m_GachaType = M_GACHA.eType.PLAYOUT };
        List<M_REWARD_APPLY> held =
            [Prize(10, 1, 1), Prize(10, 3, 1), Prize(10, 1, 1), Prize(35, 1, 1), Prize(18, 1, 12), new() { m_ApplyType = eApplyType.ITEM, apply_rate = 9 }];
        var lines = LotteryOdds.Of(lottery, held, unit => unit == 18 ? 0 : 1);
        Assert.Equal([(35, 1, 25f), (10, 1, 50f), (10, 3, 25f)], lines.Select(line => (line.Unit.m_UnitID, line.Copies, line.Percent)));

        held.ForEach(prize => prize.apply_rate = 0);
        Assert.All(LotteryOdds.Of(lottery, held, _ => 1), line => Assert.Equal(0, line.Percent));
    }

    [Fact]
    public void Copies_without_a_record_of_their_conversion_are_shown_as_one()
    {
        var reward = Prize(20, 3, 1);
        reward.m_BindData = new M_BIND_DATA { m_T_UNIT = new T_UNIT_DATA { m_UnitID = 20 }, m_M_UNIT_PARAM = M_UNIT_PARAM_DICT.Instance.Find(20) };
        Assert.Same(reward, Assert.Single(DrawnCopies.Of([reward])).Reward);
    }

    [Fact]
    public void Copies_of_a_new_unit_stay_with_it_even_if_no_record_counts_them()
    {
        var reward = Prize(20, 3, 1);
        reward.m_Clone = new M_REWARD_CLONE { m_ApplyType = eApplyType.UNIT, m_ApplyID = 20, m_ApplyNum = 3, m_New = true };
        Assert.Equal([20, 20, 20], DrawnCopies.Of([reward]).Select(copy => copy.Group));
    }

    [Theory]
    [InlineData(0.05f, 0)]
    [InlineData(0.15f, 1)]
    [InlineData(0.35f, 2)]
    [InlineData(0.65f, 0)]
    public void A_walk_animation_loops(float seconds, int frame)
    {
        Assert.Equal(frame, WalkingUnit.FrameAt(seconds, [10, 20, 30]));
        Assert.Equal(0, WalkingUnit.FrameAt(seconds, [0, 0]));
    }

    private static M_GACHA_STAMP Card(int number, int places) => new() { m_No = number, m_ApplyIDArray = new int[places] };

    private static M_REWARD_APPLY Prize(int unit, int copies, float weight) =>
        new() { m_ApplyType = eApplyType.UNIT, m_ApplyID = unit, m_ApplyNum = copies, apply_rate = weight };
}
