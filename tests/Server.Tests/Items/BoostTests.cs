using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class BoostTests
{
    private readonly GameTables _tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);

    [Fact]
    public void Wins_pay_more_coins_only_while_a_boost_runs()
    {
        var usual = CoinsOfWin(_ => { });
        Assert.Equal(usual + (usual / 2), CoinsOfWin(player => Holdings.Add(player, ITEM_ID.BOOST_COIN, 1)));
        Assert.Equal(usual, CoinsOfWin(player =>
            Holdings.Record(player, ITEM_ID.BOOST_COIN).m_ExpireDatetime = DateText.Write(RecordContext.Now().AddMinutes(-1))));
    }

    [Fact]
    public void Each_further_boost_extends_the_first_by_a_day()
    {
        var player = new Player();
        Holdings.Add(player, ITEM_ID.BOOST_COIN, 1);
        var boost = Holdings.Record(player, ITEM_ID.BOOST_COIN);
        var end = DateText.ParseOrDefault(boost.m_ExpireDatetime);
        Holdings.Add(player, ITEM_ID.BOOST_COIN, 1);
        Assert.Equal(end.AddDays(1), DateText.ParseOrDefault(boost.m_ExpireDatetime));
        Holdings.Add(player, ITEM_ID.BOOST_COIN, 2);
        Assert.Equal(end.AddDays(3), DateText.ParseOrDefault(boost.m_ExpireDatetime));
    }

    [Fact]
    public void Several_boosts_can_be_taken_from_a_present()
    {
        var boosts = new T_PRESENT { m_ApplyTypeArray = [eApplyType.ITEM], m_ApplyIDArray = [ITEM_ID.BOOST_COIN], m_ApplyNumArray = [2] };
        Assert.True(new Player().Data.CheckPresent(boosts));
    }

    /// <summary>The coins from the same win each time; they must match the reported reward.</summary>
    private int CoinsOfWin(Action<Player> prepare)
    {
        var player = new Player();
        player.Arena.m_RankID = 5;
        prepare(player);
        var given = new BattleRewards(new Rewards(_tables, new Random(7))).GrantWin(player);
        Assert.Equal(player.Data.GetCoin(), given.Where(reward => reward.m_ApplyID == ITEM_ID.COIN).Sum(reward => reward.m_ApplyNum));
        return player.Data.GetCoin();
    }
}
