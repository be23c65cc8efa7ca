using System.Buffers.Binary;
using System.Runtime.Versioning;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Players survive damage to files.</summary>
public sealed class DamageTests : IAsyncLifetime
{
    private readonly ServerFixture _fixture = new();
    private readonly List<ApiClient> _players = [];

    private string Players => Path.Combine(_fixture.Data, "players.db");

    public async Task InitializeAsync()
    {
        await _fixture.InitializeAsync();
        foreach (var name in new[] { "Rita", "Tam", "Birk" })
        {
            var player = _fixture.NewClient();
            await player.Register(name);
            _players.Add(player);
        }
    }

    public Task DisposeAsync()
    {
        _players.ForEach(player => player.Dispose());
        return _fixture.DisposeAsync();
    }

    [Fact]
    public async Task A_truncated_or_missing_file_loses_no_player()
    {
        foreach (var rest in new[] { 0.9, 0.5, 0.01, 0 })
        {
            await _fixture.Restart(() =>
            {
                using var file = File.OpenWrite(Players);
                file.SetLength((long)(file.Length * rest));
            });
            await AssertNoPlayerIsLost();
        }

        await _fixture.Restart(() => File.Delete(Players));
        await AssertNoPlayerIsLost();
    }

    [Fact]
    public async Task Corrupted_bits_lose_no_player()
    {
        for (var seed = 0; seed < 12; seed++)
        {
            await _fixture.Restart(() =>
            {
                var (random, content) = (new Random(seed), File.ReadAllBytes(Players));
                for (var i = 0; i < 20; i++)
                {
                    content[random.Next(content.Length)] ^= (byte)(1 << random.Next(8));
                }

                File.WriteAllBytes(Players, content);
            });
            await AssertNoPlayerIsLost();
        }
    }

    /// <summary>The only copy is older than what Tam has won, and than Nell.</summary>
    [Theory]
    [InlineData("players", false)]
    [InlineData("players", true)]
    [InlineData("battles", false)]
    [InlineData("battles", true)]
    public async Task A_damaged_record_is_mended_from_a_copy_and_nobody_else_notices(string table, bool isServerRunning)
    {
        await _fixture.Fight(_players[0], eBattleType.ARENA, eBattleResult.WIN);
        await _fixture.Restart();
        var tam = _fixture.Reopen(_players[1]);
        await tam.Login();
        var copy = Directory.GetFiles(Path.Combine(_fixture.Data, "copies")).Single();
        var content = await File.ReadAllBytesAsync(copy);
        await _fixture.Fight(tam, eBattleType.ARENA, eBattleResult.WIN);
        _players.Add(await _fixture.NewPlayer("Nell"));
        if (isServerRunning)
        {
            Damage(table, "Rita", "Rika");
            _fixture.Clock.Now += TimeSpan.FromDays(1);
        }
        else
        {
            await _fixture.Restart(() =>
            {
                File.WriteAllBytes(copy, content);
                Damage(table, "Rita", "Rika");
            });
        }

        await AssertNoPlayerIsLost();
        tam = _fixture.Reopen(tam);
        Assert.Equal(1100, (await tam.Login()).Item(30));
        await _fixture.Server.DisposeAsync();
        foreach (var file in Directory.GetFiles(Path.Combine(_fixture.Data, "copies")).Append(Players))
        {
            using var database = Database.Connect(file);
            using var records = new SqliteCommand($"SELECT group_concat(record) FROM {table}", database);
            Assert.DoesNotContain("Rika", (string)records.ExecuteScalar()!);
            Assert.Contains("Rita", (string)records.ExecuteScalar()!);
        }
    }

    /// <summary>Nobody gets the ID of a player who is lost, and with it their friends.</summary>
    [Fact]
    public async Task A_record_without_a_copy_is_all_that_is_lost()
    {
        using var nell = await _fixture.NewPlayer("Nell");
        await _players[0].Befriend(nell);
        await _fixture.Restart(() =>
        {
            Directory.Delete(Path.Combine(_fixture.Data, "copies"), recursive: true);
            Damage("players", "\"Nell\"", "\"Nell?");
        });

        await AssertNoPlayerIsLost();
        using var next = await _fixture.NewPlayer("Wren");
        Assert.NotEqual(nell.UserID, next.UserID);
    }

    /// <summary>The only copy still has Tam, and neither the players nor the list of their checksums can be read.</summary>
    [Fact]
    public async Task A_removed_player_does_not_come_back_from_a_copy()
    {
        var tam = _players[1];
        using var reader = _fixture.Reopen(tam);
        var code = (string)(await reader.Login())["m_UserCode"]!;
        await _fixture.Restart(() =>
        {
            var copy = Directory.GetFiles(Path.Combine(_fixture.Data, "copies")).Single();
            var content = File.ReadAllBytes(copy);
            HostOrders.Give(_fixture.Data, new HostOrder(IsRemoval: true, code)).Wait();
            File.WriteAllBytes(copy, content);
            const int pageLength = 4096;
            content = File.ReadAllBytes(Players);
            using (var database = Database.Connect(Players))
            {
                using var places = new SqliteCommand("SELECT rootpage FROM sqlite_master WHERE name IN ('players', 'players_checksums')", database);
                using var place = places.ExecuteReader();
                while (place.Read())
                {
                    content.AsSpan((place.GetInt32(0) - 1) * pageLength, pageLength).Clear();
                }
            }

            File.WriteAllBytes(Players, content);
        });
        _players.Remove(tam);
        await AssertNoPlayerIsLost();
        using var again = _fixture.Reopen(tam);
        again.UserID = 0;
        Assert.Equal(0, (await again.Call("Signup", ("mod", "Check"), ("uid", tam.UserID), ("cid", tam.ConnectionID)))["m_UserID"]);
        tam.Dispose();
    }

    [Fact]
    public async Task A_running_server_mends_what_it_cant_read()
    {
        await _fixture.Restart();
        var tam = _fixture.Reopen(_players[1]);
        await tam.Login();
        Damage("players", "Tam", "T?m");
        const int pageLength = 4096;
        var content = await File.ReadAllBytesAsync(Players);
        content.AsSpan(content.AsSpan().IndexOf("T?m"u8) / pageLength * pageLength, pageLength).Clear();
        await File.WriteAllBytesAsync(Players, content);
        _fixture.Clock.Now += TimeSpan.FromMinutes(5);
        Assert.NotEqual(0, await tam.Refusal("LoadUser"));
        await AssertNoPlayerIsLost();
    }

    /// <summary>The file can still be read; only the secret with which players prove who they are is another.</summary>
    [Fact]
    public async Task A_changed_letter_loses_no_player()
    {
        await _fixture.Restart(() =>
        {
            var content = File.ReadAllText(Players, Encoding.Latin1);
            foreach (var secret in _players.Select(player => player.ConnectionID))
            {
                content = content.Replace(secret, secret[1..] + "?");
            }

            File.WriteAllText(Players, content, Encoding.Latin1);
        });
        await AssertNoPlayerIsLost();
    }

    [Fact]
    public async Task A_power_cut_takes_nothing_that_was_answered()
    {
        using var disk = new FaultyDisk();
        await _fixture.Restart();
        _players.Add(await _fixture.NewPlayer("Nell"));
        var left = disk.Left.ToList();
        await _fixture.Restart(() => left.ForEach(file => File.WriteAllBytes(file.Key, file.Value)));
        await AssertNoPlayerIsLost();
    }

    /// <summary>As versions of one night have saved them.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("a letter")]
    [InlineData("the file")]
    public async Task Records_with_checksums_of_another_kind_are_intact_or_in_a_copy(string damaged)
    {
        var secret = _players[0].ConnectionID;
        var other = secret[1..] + "?";
        await _fixture.Restart(() =>
        {
            foreach (var file in Directory.GetFiles(_fixture.Data, "players*.db", SearchOption.AllDirectories))
            {
                using var database = new SqliteConnection($"Data Source={file};Pooling=False");
                database.Open();
                database.CreateFunction(
                    "checksum",
                    (string record) => BinaryPrimitives.ReadInt64BigEndian(SHA256.HashData(Encoding.UTF8.GetBytes(record.Replace(other, secret)))),
                    isDeterministic: true);
                using var age = new SqliteCommand("REINDEX; PRAGMA user_version = 7; PRAGMA application_id = 7", database);
                age.ExecuteNonQuery();
                if (file == Players && damaged == "a letter")
                {
                    age.CommandText = $"UPDATE players SET record = replace(record, '{secret}', '{other}')";
                    age.ExecuteNonQuery();
                }
            }

            if (damaged == "the file")
            {
                File.WriteAllText(Players, damaged);
            }
        });
        await AssertNoPlayerIsLost();
    }

    /// <summary>After a crash the newest changes are still in a separate file. The last one may be unfinished, which nobody misses.</summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("damaged", true)]
    [InlineData("interrupted", false)]
    public async Task Losing_changes_damaged_by_a_crash_is_reported(string change, bool isReported)
    {
        const int firstPage = 100;
        var log = Players + "-wal";
        await _fixture.Restart();
        using var nell = await _fixture.NewPlayer("Nell");
        var (content, changes) = (await File.ReadAllBytesAsync(Players), await File.ReadAllBytesAsync(log));
        if (change.Length > 0)
        {
            changes[change == "damaged" ? firstPage : changes.Length - 1] ^= 1;
        }

        var (errors, words) = (Console.Error, new StringWriter());
        Console.SetError(words);
        await _fixture.Restart(() =>
        {
            File.WriteAllBytes(Players, content);
            File.WriteAllBytes(log, changes);
        });
        Console.SetError(errors);
        Assert.Equal(isReported, words.ToString().Contains("newest changes"));
    }

    [Fact]
    public async Task Without_an_intact_backup_the_server_refuses_to_start()
    {
        var copies = Path.Combine(_fixture.Data, "copies");
        byte[] rest = [];
        await _fixture.Server.DisposeAsync();
        Directory.Delete(copies, recursive: true);
        await File.WriteAllBytesAsync(Players, rest = (await File.ReadAllBytesAsync(Players))[9000..]);
        var refusal = await Assert.ThrowsAsync<IOException>(_fixture.StartAnother);
        Assert.Contains(Players, refusal.Message);
        Assert.Equal(rest, await File.ReadAllBytesAsync(Players));
    }

    [Theory]
    [InlineData(-30)]
    [InlineData(365)]
    public async Task A_start_with_a_wrong_clock_leaves_the_copies_of_the_last_days(int wrongDay)
    {
        var now = _fixture.Clock.Now;
        foreach (var day in new[] { 1, 2, 3, 4, 5, 6, wrongDay, 6 })
        {
            _fixture.Clock.Now = now.AddDays(day);
            await _fixture.Restart();
        }

        Assert.Equal(
            new[] { 6, 5, 4, 3, 2, 1 }.Select(day => $"players-{now.AddDays(day):yyyyMMdd}.db"),
            new DatabaseCopies(Path.Combine(_fixture.Data, "copies")).Files.Take(6).Select(Path.GetFileName));
    }

    [Fact]
    public async Task A_newer_database_is_refused()
    {
        await _fixture.Server.DisposeAsync();
        await using (var database = new SqliteConnection($"Data Source={Players};Pooling=False"))
        {
            database.Open();
            await using var age = new SqliteCommand("PRAGMA user_version = 99; PRAGMA application_id = 99", database);
            age.ExecuteNonQuery();
        }

        Assert.Contains("newer", (await Assert.ThrowsAsync<NewerFileException>(_fixture.StartAnother)).Message);
    }

    [Fact]
    [SupportedOSPlatform("linux")]
    public async Task Only_the_owner_can_read_player_files()
    {
        await _fixture.Restart(() => File.SetUnixFileMode(Players, (UnixFileMode)0b110_100_100));
        await AssertNoPlayerIsLost();
        var files = Directory.GetFiles(_fixture.Data, "players*", SearchOption.AllDirectories);
        Assert.Contains(files, file => file.EndsWith("-wal"));
        Assert.All(files, file => Assert.Equal((UnixFileMode)0b110_000_000, File.GetUnixFileMode(file)));
    }

    /// <summary>Changes a word in records whose checksums stay as they were.</summary>
    private void Damage(string table, string word, string other)
    {
        using var database = new SqliteConnection($"Data Source={Players};Pooling=False");
        database.Open();
        database.CreateFunction(
            "checksum", (string record) => Checksum.Of(Encoding.UTF8.GetBytes(record.Replace(other, word))), isDeterministic: true);
        using var change = new SqliteCommand(
            $"UPDATE {table} SET record = replace(record, '{word}', '{other}'); PRAGMA wal_checkpoint(TRUNCATE)", database);
        change.ExecuteNonQuery();
    }

    private async Task AssertNoPlayerIsLost()
    {
        foreach (var player in _players)
        {
            using var again = _fixture.NewClient();
            (again.UserID, again.ConnectionID) = (player.UserID, player.ConnectionID);
            Assert.Equal(player.UserID, (await again.Login())["m_UserID"]);
        }
    }
}
