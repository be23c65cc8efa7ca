using Microsoft.Data.Sqlite;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Players whose records were stored by earlier versions get what these owe them.</summary>
public class EarlierVersionsTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task Packs_go_on_and_king_chips_for_copies_come_once()
    {
        using var client = await fixture.NewPlayer();
        await client.Call("Shop", ("mod", "Buy"), ("id", 3), ("num", 1));
        fixture.Clock.Now += TimeSpan.FromDays(1);
        await client.Login();
        Assert.Equal(1, await Age(
            $"""
            UPDATE players SET record = json_set(
                json_remove(record, '$.Counters.DAYS_PACK', '$.HasChipsForCopies'), '$.Data.m_T_UNIT[4].m_ClassID', 3)
            WHERE id = {client.UserID}
            """));

        using var later = fixture.Reopen(client);
        for (var day = 0; day < 4; day++)
        {
            fixture.Clock.Now += TimeSpan.FromDays(1);
            await later.Login();
        }

        // Free energy on each of the pack's three days, and the chips of two classes.
        var presents = (await later.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0)))["m_PresentList"]!;
        Assert.Equal(
            ["[10000]: [30]", "[120]: [20]", "[120]: [20]", "[120]: [20]"],
            presents.Select(present => present["m_T_PRESENT"]!).Select(present => $"{present["m_ApplyIDJson"]}: {present["m_ApplyNumJson"]}").Order());
    }

    /// <summary>Two packs of three days used to be counted as one of six, which now has one day left.</summary>
    [Fact]
    public async Task Packs_that_were_renewed_early_end_on_their_day()
    {
        using var client = await fixture.NewPlayer();
        await client.Call("Shop", ("mod", "Buy"), ("id", 3), ("num", 1));
        await client.Call("Shop", ("mod", "Buy"), ("id", 3), ("num", 1));
        fixture.Clock.Now += TimeSpan.FromDays(1);
        await client.Login();
        Assert.Equal(1, await Age(
            $"UPDATE players SET record = json_set(record, '$.Counters.DAYS_PACK[0].m_Value', 5) WHERE id = {client.UserID}"));

        using var later = fixture.Reopen(client);
        for (var day = 0; day < 3; day++)
        {
            fixture.Clock.Now += TimeSpan.FromDays(1);
            await later.Login();
        }

        Assert.Equal(2, (await later.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0)))["m_PresentList"]!.Count());
    }

    /// <summary>The other player was still fighting when the victory was reported.</summary>
    [Fact]
    public async Task A_victory_that_was_put_off_counts()
    {
        using var ada = await fixture.NewPlayer("Ada");
        using var bea = await fixture.NewPlayer("Bea");
        var (room, _) = await fixture.Meet(eBattleType.ARENA, ada, bea);
        fixture.Clock.Now += Fights.Length;
        Assert.True((bool)(await ada.Call("Battle", Fights.ResultOf(ada, eBattleType.ARENA, eBattleResult.WIN, room)))["m_IsPutOff"]!);
        Assert.Equal(2, await Age("UPDATE battles SET record = json_remove(record, '$.Claim')"));

        using var later = fixture.Reopen(ada);
        Assert.Equal(1, (await later.Login())["m_T_BATTLE"]!.Sum(battles => (int)battles["m_Win"]!));
    }

    /// <summary>Turns records into those of an earlier version, and returns their number.</summary>
    private async Task<int> Age(string statement)
    {
        var aged = 0;
        await fixture.Restart(() =>
        {
            using var database = Database.Connect(Path.Combine(fixture.Data, "players.db"));
            using var age = new SqliteCommand(statement, database);
            aged = age.ExecuteNonQuery();
        });
        return aged;
    }
}
