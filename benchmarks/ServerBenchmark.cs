using System.Collections.Concurrent;
using System.Diagnostics;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;
using Quillmoor.Server;
using Quillmoor.Server.Tests;

namespace Quillmoor.Benchmarks;

/// <summary>Measures 200 simultaneous players against a separate server process, and the time to load the tables.</summary>
internal static class ServerBenchmark
{
    private const int Players = 200;

    private static readonly TimeSpan Length = TimeSpan.FromSeconds(10);

    public static async Task Run()
    {
        var content = ContentFolder();
        MeasureTables(content);

        await WithServer(content, MeasurePlayers);
    }

    /// <summary>Runs a separate server process during a measurement.</summary>
    public static async Task WithServer(string content, Func<Process, JObject, Task> measure)
    {
        var data = Directory.CreateTempSubdirectory("quillmoor-benchmark-").FullName;
        using var server = StartServer(content, data);
        try
        {
            await server.StandardOutput.ReadLineAsync();
            await measure(server, JObject.Parse(await File.ReadAllTextAsync(Path.Combine(data, "deployment.json"))));
        }
        finally
        {
            server.StandardInput.Close();
            await server.WaitForExitAsync();
            Directory.Delete(data, recursive: true);
        }
    }

    private static void MeasureTables(string content)
    {
        const int times = 5;
        var files = Enumerable.Range(0, times).Select(_ => Measure(() => TableFiles.Read(content))).Min();
        var tables = TableFiles.Read(content).Tables;
        var (boot, settings) = (MasterTables.BootAnswer(tables).ToString(), MasterTables.SettingsAnswer(tables).ToString());
        var answers = Enumerable.Range(0, times).Select(_ => Measure(() =>
        {
            new M_MASTER_BOOT().ResponseJson(boot);
            new M_SETTING_JSON_TASK().ResponseJson(settings);
        })).Min();
        var size = (boot.Length + settings.Length) / 1024;
        Console.WriteLine($"all tables: {files:0} ms from the written files, {answers:0} ms from the server's answers ({size} KB)");
    }

    private static async Task MeasurePlayers(Process server, JObject deployment)
    {
        var (host, keys) = (deployment["ApiHost"]!.ToString(), deployment["Keys"]!.ToObject<KeyTexts>()!);
        var clients = Enumerable.Range(0, Players).Select(_ => new ApiClient(host, keys)).ToList();
        await Task.WhenAll(clients.Select(client => client.Register($"p{client.GetHashCode() % 100000}")));

        var times = new ConcurrentBag<double>();
        var work = ProcessorTime(server);
        var clock = Stopwatch.StartNew();
        await Task.WhenAll(clients.Select(client => Play(client, clock, times)));
        var seconds = clock.Elapsed.TotalSeconds;
        work = ProcessorTime(server) - work;
        clients.ForEach(client => client.Dispose());

        var sorted = times.Order().ToArray();
        Console.WriteLine($"{Players} players: {sorted.Length / seconds:0} requests a second, "
            + $"median {sorted[sorted.Length / 2]:0.0} ms, 99th percentile {sorted[sorted.Length * 99 / 100]:0.0} ms; "
            + $"{work.TotalMilliseconds / sorted.Length:0.00} ms of the server's processor time each");
    }

    /// <summary>Repeats a player's calls for the home screen and for an arena battle that is given up at once.</summary>
    private static async Task Play(ApiClient client, Stopwatch clock, ConcurrentBag<double> times)
    {
        for (var battle = 0; clock.Elapsed < Length; battle++)
        {
            var room = $"20260101{battle:D6}_{client.UserID:D8}";
            (string, object)[] common = [("uid", client.UserID), ("id", (int)eBattleType.ARENA), ("broom", room)];
            await Call("LoadUser");
            await Call("Gacha", ("mod", "List"));
            await Call("Quest", ("mod", "List"));
            await Call("Battle", [("mod", "Matching"), ("tp", 0), ("beid", 0), .. common]);
            await Call("Battle", [("mod", "Start"), ("bteam", 0), ("bdeck", "1,1,1,1"), ("beid", "[1]"), .. common]);
            await Call("Battle",
                [
                    ("mod", "Result"), ("bres", 2), ("bstar", 1), ("bmvp", 0), ("blog", ""),
                    ("bscr", 0), ("replay_ver", 16), ("beid", 1), .. common
                ]);
        }

        async Task Call(string api, params (string, object)[] parameters)
        {
            var start = clock.Elapsed;
            await client.Call(api, parameters);
            times.Add((clock.Elapsed - start).TotalMilliseconds);
        }
    }

    private static double Measure(Action action)
    {
        var clock = Stopwatch.StartNew();
        action();
        return clock.Elapsed.TotalMilliseconds;
    }

    private static TimeSpan ProcessorTime(Process process)
    {
        process.Refresh();
        return process.TotalProcessorTime;
    }

    private static Process StartServer(string content, string data) => Process.Start(new ProcessStartInfo(
        "dotnet", [typeof(GameServer).Assembly.Location, "--content", content, "--data", data, "--port", "0", "--with-parent"])
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true
    })!;

    internal static string ContentFolder()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Quillmoor.slnx")))
        {
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("This has to run inside the project's folder.");
        }

        return Path.Combine(folder, "content");
    }
}
