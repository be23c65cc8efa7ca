using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Compares the displayed odds with what the server really draws from the game's own tables.</summary>
public class OddsTests
{
    private const int Draws = 100_000;

    private readonly GameTables _tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);

    [Fact]
    public void Every_lottery_draws_by_its_displayed_odds()
    {
        var lottery = new Lottery(_tables, new Rewards(_tables, new Random(7)));
        foreach (var shown in lottery.ListFor(new Player()))
        {
            var machine = shown.m_GachaData.m_M_GACHA;
            for (var button = 0; button < machine.m_ApplyNumArray.Length; button++)
            {
                Check(machine, button, machine.IsFukidashi(button) ? shown.m_LastOfSetList : shown.m_RewardList);
            }
        }

        void Check(M_GACHA machine, int button, List<M_REWARD_APPLY> shown)
        {
            var player = new Player();
            var drawn = new Dictionary<(int Unit, int Copies), int>();
            for (var i = 0; i < Draws; i++)
            {
                player.Data.m_T_UNIT = [];
                player.Data.m_T_ITEM = [new T_ITEM { m_ItemID = Stock(machine.m_ConsumeItem), m_Num = machine.m_ConsumeNumArray[button] }];
                player.Counter(eCounter.LOTTERY, machine.m_GachaID).m_Value = 0;
                var capsule = lottery.Press(player, machine.m_GachaID, button).Capsules[^1];
                var key = (capsule.GetUnitParam()!.m_UnitID, capsule.GetTotalNum());
                drawn[key] = drawn.GetValueOrDefault(key) + 1;
            }

            var total = shown.Sum(prize => prize.apply_rate);
            Assert.Equal(drawn.Keys.Order(), shown.Select(prize => (prize.m_ApplyID, prize.m_ApplyNum)).Order());
            foreach (var prize in shown)
            {
                var chance = prize.apply_rate / total;
                var expected = Draws * chance;

                // Only one in a million correct draws would be outside this tolerance.
                var tolerance = 5 * Math.Sqrt(expected * (1 - chance));
                Assert.InRange(drawn[(prize.m_ApplyID, prize.m_ApplyNum)], expected - tolerance, expected + tolerance);
            }
        }
    }

    [Fact]
    public void Featured_units_are_described_and_come_more_often_than_others_of_their_class()
    {
        var groups = _tables.Rows<M_GIFT_REWARD>().ToLookup(prize => prize.m_GroupID);
        foreach (var machine in _tables.Rows<M_GACHA>())
        {
            machine.JsonToArray();
            Assert.All(machine.m_PickupIDArray, unit => Assert.True(M_MESSAGE_MULTI_DICT.IsText($"mesGacha_{unit:D5}_skill"), $"{unit}"));
            foreach (var sameClass in groups[machine.m_ApplyIDArray[0]].GroupBy(prize => M_UNIT_PARAM_DICT.Instance.Get(prize.m_ApplyID).m_ClassID))
            {
                var featured = sameClass.Where(prize => machine.m_PickupIDArray.Contains(prize.m_ApplyID)).ToArray();
                var others = sameClass.Except(featured).Select(prize => prize.m_Weight).DefaultIfEmpty().Max();
                Assert.All(featured, prize => Assert.True(prize.m_Weight > others, $"{machine.GetTitle()}: {prize.m_ApplyID}"));
            }
        }
    }

    [Fact]
    public void An_exhausted_lottery_refuses_draws_and_costs_nothing()
    {
        var lottery = new Lottery(_tables, new Rewards(_tables, new Random(7)));
        var player = new Player();
        var machine = Detail().m_GachaData.m_M_GACHA;
        player.Data.m_T_ITEM = [new T_ITEM { m_ItemID = Stock(machine.m_ConsumeItem), m_Num = 1_000_000 }];
        var presses = 0;
        while (Detail().GetRemainCount(player.Data) > 0)
        {
            lottery.Press(player, machine.m_GachaID, 0);
            player.Counter(eCounter.LOTTERY, machine.m_GachaID).m_Value = 0;
            presses++;
        }

        var held = player.Data.GetHaveItemNum(machine.m_ConsumeItem);
        Assert.Equal(1_000_000 - (presses * machine.m_ConsumeNumArray[0]), held);
        Assert.Throws<Refusal>(() => lottery.Press(player, machine.m_GachaID, 0));
        Assert.Equal(held, player.Data.GetHaveItemNum(machine.m_ConsumeItem));
        Assert.DoesNotContain(player.Data.m_T_ITEM, item => item.m_ItemID is > ITEM_ID.CLASS_UP and < ITEM_ID.CLASS_UP + 10);

        GACHA_DETAIL Detail() => lottery.ListFor(player).Single(shown => shown.m_GachaData.m_M_GACHA.m_GachaType == M_GACHA.eType.PLAYOUT);
    }

    private static int Stock(int item) => item == ITEM_ID.ENERGY ? ITEM_ID.ENERGY_FREE : item;
}
