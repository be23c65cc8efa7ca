using System.Diagnostics;
using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Benchmarks;

/// <summary>
/// Measures the ranking of a rank with 10,000 players, on a newly started server and at its best, compared with loading a player's own
/// state; and the time to end a season for all of them.
/// </summary>
internal static class RankingBenchmark
{
    private const int Members = 10_000;
    private const int Rank = 5;
    private const int Times = 20;

    private static readonly DateTime Start = new(2026, 3, 3, 18, 0, 0);

    private static int _request;

    public static async Task Run()
    {
        var folder = Directory.CreateTempSubdirectory("quillmoor-ranking-").FullName;
        var clock = Start;
        RecordContext.Now = () => clock;
        var content = ServerBenchmark.ContentFolder();
        var tables = GameTables.Load(content, "", NullLogger.Instance);
        var names = NameCheck.FromFile(Path.Combine(content, "texts", "refused-names.txt"));
        using (var database = new Database(Path.Combine(folder, "players.db")))
        {
            Task<CallDesk> OpenServer() => database.InTransaction(
                () => AllCalls.Open(database, tables, names, new ReplayFiles(database, folder), new Relay(), new Random(1), NullLogger.Instance));

            var player = await database.InTransaction(() => AddPlayers(new PlayerStore(database), new NewPlayers(tables)));
            await Answer(await OpenServer(), player, "BattleSeasonTime");
            Console.WriteLine($"{Members} players{"",12}{"first, ms",12}{"best, ms",12}{"KB",8}{"of the state",14}");
            await Answer(await OpenServer(), player, "LoadUser");
            var state = await Measure("own state", Times, await Fresh("LoadUser"));
            await Measure("ranking around player", Times, await Fresh("UserRanking", ("mod", "User"), ("tp", "0")), state);
            await Measure("ranking from the top", Times, await Fresh("UserRanking", ("mod", "Top"), ("tp", "0")), state);
            clock = Start.AddDays(7);
            await Measure("end of their season", 1, await Fresh("BattleSeasonTime"));
            await Measure("last season", Times, await Fresh("UserRanking", ("mod", "User"), ("tp", "1")), state);

            // Players stay in memory, so each kind of call gets a server that hasn't loaded any yet.
            async Task<Func<Task<int>>> Fresh(string api, params (string Key, string Value)[] parameters)
            {
                var server = await OpenServer();
                return () => Answer(server, player, api, parameters);
            }
        }

        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Returns a player from the middle of the ranking.</summary>
    private static Player AddPlayers(PlayerStore players, NewPlayers newPlayers)
    {
        Player middle = null!;
        for (var i = 0; i < Members; i++)
        {
            var player = newPlayers.Create($"Player {i}", eLanguage.EN);
            (player.Arena.m_RankID, player.Arena.m_Point) = (Rank, 1 + (i * 7919 % 3000));
            PlayerStore.TieToDevice(player);
            players.Add(player);
            middle = player.Arena.m_Point == 1500 ? player : middle;
        }

        return middle;
    }

    /// <summary>Returns the response's length.</summary>
    private static async Task<int> Answer(CallDesk desk, Player player, string api, params (string Key, string Value)[] parameters)
    {
        var body = parameters.ToDictionary();
        body[AppConfigParam.API_SWITCH] = api;
        body[AppConfigParam.VIEWER_ID] = $"{player.ID}";
        body[AppConfigParam.SSID] = player.Data.m_SSID;
        body[AppConfigParam.REQUEST_CALL] = $"{_request++}";
        return (await desk.Answer(new ApiCall(body))).Data.Length;
    }

    private static async Task<double> Measure(string what, int times, Func<Task<int>> work, double? beside = null)
    {
        var taken = new double[times];
        var size = 0;
        for (var i = 0; i < times; i++)
        {
            var start = Stopwatch.GetTimestamp();
            size = await work();
            taken[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        var ratio = beside is { } other ? $"{taken.Min() / other,13:0.0}x" : "";
        Console.WriteLine($"{what,-25}{taken[0],12:0.0}{taken.Min(),12:0.0}{size / 1024,8}{ratio}");
        return taken.Min();
    }
}
