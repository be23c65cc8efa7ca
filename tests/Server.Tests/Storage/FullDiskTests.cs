using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;
using Newtonsoft.Json.Linq;

namespace Quillmoor.Server.Tests;

public class FullDiskTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task On_a_full_disk_players_still_log_in_and_read_and_hear_why_nothing_is_stored()
    {
        using var database = new Database(":memory:");
        var tables = GameTables.Load(fixture.Content, fixture.Bundles, NullLogger.Instance);
        var desk = await database.InTransaction(() => AllCalls.Open(
            database, tables, new NameCheck([]), ReplayFiles.In(fixture.Data, database), new Relay(), new Random(1), NullLogger.Instance));
        using var client = fixture.NewClient();
        async Task<string> Answer(string api, params (string, object)[] parameters) =>
            (await desk.Answer(new ApiCall(client.Body(api, parameters)))).Data;
        client.Take(JObject.Parse(await Answer("Signup", ("mod", "Regist"), ("cid", ""), ("tp", 1), ("id", "Rita"))));
        client.Take(JObject.Parse(await Answer("Login")));

        var pages = database.Query($"PRAGMA page_count", row => row.GetInt32(0)).Single();
        database.Query(FormattableStringFactory.Create($"PRAGMA max_page_count = {pages}"), row => row.GetInt32(0));
        await Assert.ThrowsAsync<FullDiskException>(async () =>
        {
            for (var i = 0; i < 500; i++)
            {
                await Answer("Signup", ("mod", "Regist"), ("cid", ""), ("tp", 1), ("id", "Tam"));
            }
        });

        // Who isn't a player yet is told in the language of their sign-up.
        using var newcomer = fixture.NewClient();
        var signUp = new ApiCall(newcomer.Body("Signup", ("mod", "Regist"), ("cid", ""), ("tp", 1), ("id", "Tam")));
        var refused = (await new Reception(tables, desk, NullLogger.Instance).Answer(() => Task.FromResult(signUp))).Answer.Status;
        Assert.Equal("Full disk", refused.dispMessage);

        fixture.Clock.Now += TimeSpan.FromDays(1);
        client.Take(JObject.Parse(await Answer("Login")));
        for (var i = 0; i < 20; i++)
        {
            fixture.Clock.Now += TimeSpan.FromMinutes(2);
            Assert.Contains("Rita", await Answer("LoadUser"));
            Assert.Contains("m_FriendList", await Answer("Friend", ("mod", "List")));
        }
    }

    /// <summary>The server was killed, so that the newest changes are still in a separate file.</summary>
    [Fact]
    public async Task A_server_starts_on_a_full_disk()
    {
        using var client = await fixture.NewPlayer();
        foreach (var name in new[] { "Tam", "Birk", "Nell" })
        {
            (await fixture.NewPlayer(name)).Dispose();
        }

        var file = Path.Combine(fixture.Data, "players.db");
        var (content, changes) = (await File.ReadAllBytesAsync(file), await File.ReadAllBytesAsync(file + "-wal"));
        using var disk = new FaultyDisk();
        await fixture.Restart(() =>
        {
            File.WriteAllBytes(file, content);
            File.WriteAllBytes(file + "-wal", changes);
            disk.Full = "";
        });
        using var again = fixture.Reopen(client);
        Assert.Equal(client.UserID, (await again.Login())["m_UserID"]);
        disk.Full = null;
    }

    /// <summary>The copy is of an earlier version, and can't be read before it has been brought up to date.</summary>
    [Fact]
    public async Task A_damaged_file_is_mended_once_there_is_space()
    {
        using var client = await fixture.NewPlayer();
        await fixture.Restart(() =>
        {
            foreach (var file in Directory.GetFiles(fixture.Data, "players*.db", SearchOption.AllDirectories))
            {
                using var database = Database.Connect(file);
                using var age = new SqliteCommand("DROP TABLE last_day; PRAGMA user_version = 8; PRAGMA application_id = 8", database);
                age.ExecuteNonQuery();
            }

            File.WriteAllText(Path.Combine(fixture.Data, "players.db"), "damaged");
            using var disk = new FaultyDisk { Full = "copies" };
            Assert.Throws<FullDiskException>(() => PlayersFile.Open(fixture.Data, mayBeginAnew: true));
            disk.Full = null;
        });
        using var again = fixture.Reopen(client);
        Assert.Equal(client.UserID, (await again.Login())["m_UserID"]);
    }
}
