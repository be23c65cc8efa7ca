using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class UnitsTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task Growth_costs_follow_the_tables_and_a_repeated_request_counts_once()
    {
        using var client = await fixture.NewPlayer();
        var request = client.Body("UserUnit", ("id", 101), ("mod", "LevelUp"), ("num", 2));
        var first = await client.Send(request);
        var second = await client.Send(request);
        Assert.Equal(0, first.Status.statusCode);
        Assert.Equal(first.Data, second.Data);

        var state = await client.Call("LoadUser");
        Assert.Equal(3, state.Unit(101)["m_Level"]);
        Assert.Equal(1000 - 50 - 80, state.Item(30));
        Assert.Equal(0, state.Item(10011));
        Assert.Equal(2, state.Item(10000));

        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("UserUnit", ("id", 101), ("mod", "LevelUp"), ("num", 1)));
        Assert.Equal(1000 - 50 - 80, (await client.Call("LoadUser")).Item(30));
    }

    [Theory]
    [InlineData("[101,102,103,104,105,106,107,101]", eRefusal.NOT_NOW)]
    [InlineData("[101,102,103,104,105,106,107,109]", eRefusal.NOT_NOW)]
    [InlineData("[101,102]", eRefusal.NOT_NOW)]
    [InlineData("[1,2", eRefusal.UNVERIFIED)]
    public async Task Impossible_decks_are_refused(string units, eRefusal expected)
    {
        using var client = await fixture.NewPlayer();
        Assert.Equal((int)expected, await client.Refusal("UserDeck", ("mod", "Change"), ("bdeck", 0), ("id", units)));
        var answer = await client.Call("UserDeck", ("mod", "Change"), ("bdeck", 1), ("id", "[108,107,106,105,104,103,102,0]"));
        Assert.Equal("[108,107,106,105,104,103,102,0]", answer["m_T_DECK"]![1]!["m_UnitIDJson"]);
    }

    [Fact]
    public async Task Copies_of_a_unit_raise_its_class_and_surplus_ones_become_quills()
    {
        using var client = await fixture.NewPlayer();
        var draw = await client.Call("Gacha", ("mod", "Buy"), ("id", 1), ("tp", 1));
        Assert.Equal(10, draw["m_RewardList"]!.Count());
        Assert.Equal((int)eApplyType.UNIT, draw["m_RewardList"]![0]!["m_ApplyType"]);
        Assert.Equal([500, 500, 500, 500, 500, 30002], draw["m_RewardList"]!.Skip(1).Take(6).Select(reward => (int)reward["m_ApplyID"]!));

        // The unit starts in class 2 and needs 5 copies for class 3, which is the last.
        Assert.Equal(3, draw.Unit(109)["m_ClassID"]);
        Assert.Equal(1, draw.Unit(109)["m_Overlap"]);
        Assert.Equal(4, draw.Item(30002));
        Assert.Equal(50 - 40, draw.Item(ITEM_ID.ENERGY_FREE));

        // Missions count it like a class that was paid for.
        const int gainClasses = 5;
        var missions = (await client.Call("Quest", ("mod", "List")))["m_QuestList"]!;
        Assert.Equal(1, missions.Single(mission => (int)mission["m_M_QUEST"]!["m_QuestID"]! == gainClasses)["m_T_BLOCK"]!["m_Value"]);
    }

    /// <summary>Otherwise clients would assume that the next copy has brought a new class.</summary>
    [Fact]
    public void Copies_bring_king_chips_like_quills_and_count_from_one_in_every_class_but_the_first()
    {
        var player = new Player();
        Holdings.Add(player, ITEM_ID.COIN, 900);
        Holdings.Add(player, 30002, 9);
        player.Data.m_T_UNIT = [.. new[] { 4, 3, 0 }.Select(copies => new T_UNIT_DATA { m_UnitID = 109, m_ClassID = 2, m_Overlap = copies })];
        var (byCopy, byQuills, untouched) = (player.Data.m_T_UNIT[0], player.Data.m_T_UNIT[1], player.Data.m_T_UNIT[2]);
        Growth.AddCopy(player, byCopy);
        Assert.Equal((3, 1, 20), (byCopy.m_ClassID, byCopy.m_Overlap, Holdings.CountOf(player, ITEM_ID.KING_CHIP)));

        player.Data.m_T_UNIT = [byQuills];
        Growth.ClassUp(player, 109, 1);
        Assert.Equal((3, 1, 40), (byQuills.m_ClassID, byQuills.m_Overlap, Holdings.CountOf(player, ITEM_ID.KING_CHIP)));

        // Earlier versions of the server let them start at 0.
        byCopy.m_Overlap = 0;
        player.Data.m_T_UNIT = [byCopy, untouched];
        Growth.RepairCopies(player);
        Assert.Equal((1, 0), (byCopy.m_Overlap, untouched.m_Overlap));
    }
}
