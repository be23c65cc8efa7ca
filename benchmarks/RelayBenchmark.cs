using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Newtonsoft.Json.Linq;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Server.Tests;

namespace Quillmoor.Benchmarks;

/// <summary>
/// 500 simultaneous battles through the relay of a separate server process: measures the latency between players and the cost per battle. A
/// bare socket carries the same messages for comparison. Then two players continue while other clients try to disturb them.
/// </summary>
internal static class RelayBenchmark
{
    private const int MostBattles = 500;
    private const int AtOnce = 40;
    private const int MessageLength = 11;
    private const int LoudWatchers = 8;
    private const int Strangers = 300;

    /// <summary>Each has two connections.</summary>
    private const int PlayersAtAddress = 100;

    private static readonly TimeSpan BetweenInputs = TimeSpan.FromSeconds(1 / 30.0);
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan Length = TimeSpan.FromSeconds(10);

    public static Task Run(string? count)
    {
        var battles = count is null ? MostBattles : int.Parse(count, CultureInfo.InvariantCulture);
        return ServerBenchmark.WithServer(ServerBenchmark.ContentFolder(), (server, deployment) => Measure(server, deployment, battles));
    }

    private static async Task Measure(Process server, JObject deployment, int battles)
    {
        var (host, keys) = (deployment["ApiHost"]!.ToString(), deployment["Keys"]!.ToObject<KeyTexts>()!);
        Web.OwnCertificate = System.Security.Cryptography.X509Certificates.X509CertificateLoader.LoadCertificate(
            Convert.FromBase64String(deployment["Certificate"]!.ToString()));
        var accounts = await SignUp(host, keys, 0, battles * 2);
        var before = MemoryOf(server);
        var players = new List<BenchmarkPlayer>();
        foreach (var some in accounts.Chunk(AtOnce))
        {
            // If all came at once, they would wait for their greeting longer than the server allows.
            var arrivals = Array.ConvertAll(some, account => new BenchmarkPlayer(host, account));
            await Task.WhenAll(arrivals.Chunk(2).Select(pair => BenchmarkPlayer.Meet(pair[0], pair[1])));
            players.AddRange(arrivals);
        }

        var (relay, socket) = (new ConcurrentQueue<double>(), new ConcurrentQueue<double>());
        using var end = new CancellationTokenSource(WarmUp + Length);
        var clock = Stopwatch.StartNew();
        players.ForEach(player => player.Arrived = sent =>
        {
            if (clock.Elapsed > WarmUp)
            {
                relay.Enqueue(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
            }
        });
        var work = server.TotalProcessorTime;
        await Task.WhenAll([MeasureSocket(socket, end.Token), .. players.Select(player => Repeat(player.SendInput, end.Token))]);
        server.Refresh();
        var share = (server.TotalProcessorTime - work) / clock.Elapsed;
        Tell($"{battles} battles through the relay", relay);
        Tell("a bare socket beside them", socket);
        Console.WriteLine($"{(MemoryOf(server) - before) / 1024.0 / battles:0} KB for each battle, {share:0.0} processors for all");

        var others = await SignUp(host, keys, accounts.Length, LoudWatchers + Strangers);
        await MeasureSilence("the same two", players[..2], () => Task.CompletedTask);
        await MeasureSilence($"{LoudWatchers} spectators flood the room", players[..2], () => Task.WhenAll(
            others[..LoudWatchers].Select(other => new BenchmarkPlayer(host, other).Shout(players[0].Room))));
        await MeasureSilence($"{Strangers} strangers connect at once", players[..2], () =>
        {
            players.AddRange(others[LoudWatchers..].Select(other => new BenchmarkPlayer(host, other)));
            return Task.CompletedTask;
        });
        players.ForEach(player => player.Leave());
    }

    /// <summary>Measures the longest time without a message between two opponents.</summary>
    private static async Task MeasureSilence(string what, List<BenchmarkPlayer> fighters, Func<Task> disturb)
    {
        using var end = new CancellationTokenSource(Length);
        var (last, longest) = (Stopwatch.GetTimestamp(), TimeSpan.Zero);
        fighters[0].Arrived = _ =>
        {
            var silence = Stopwatch.GetElapsedTime(last);
            (last, longest) = (Stopwatch.GetTimestamp(), silence > longest ? silence : longest);
        };
        var socket = new ConcurrentQueue<double>();
        await Task.WhenAll([disturb(), MeasureSocket(socket, end.Token), .. fighters.Select(fighter => Repeat(fighter.SendInput, end.Token))]);
        fighters[0].Arrived(0);
        Console.WriteLine($"{what}: silent for {longest.TotalMilliseconds:0} ms at most (a message on a bare socket took {socket.Max():0} ms), "
            + $"{fighters.Count(fighter => fighter.IsLost)} lines lost");
    }

    private static async Task<Account[]> SignUp(string host, KeyTexts keys, int first, int count)
    {
        var accounts = new List<Account>();
        foreach (var some in Enumerable.Range(first, count).Chunk(AtOnce))
        {
            accounts.AddRange(await Task.WhenAll(some.Select(async number =>
            {
                var home = new Household(number / PlayersAtAddress);
                using var client = new ApiClient(host, keys, home.NewDoor());
                client.Take(await client.Call(
                    "Signup", ("mod", "Regist"), ("cid", ""), ("tp", 1), ("os", 1), ("build", 1), ("id", $"p{number}")));
                return new Account(client.UserID, client.Session, home);
            })));
        }

        return [.. accounts];
    }

    /// <summary>Sends 30 times per second, starting at a random moment.</summary>
    private static async Task Repeat(Action send, CancellationToken end)
    {
        await Task.Delay(Random.Shared.Next(1000), CancellationToken.None);
        using var timer = new PeriodicTimer(BetweenInputs);
        while (!end.IsCancellationRequested)
        {
            send();
            await timer.WaitForNextTickAsync(CancellationToken.None);
        }
    }

    private static async Task MeasureSocket(ConcurrentQueue<double> times, CancellationToken end)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var near = new TcpClient { NoDelay = true };
        await near.ConnectAsync((IPEndPoint)listener.LocalEndpoint, CancellationToken.None);
        using var far = await listener.AcceptTcpClientAsync(CancellationToken.None);
        var reading = Task.Run(async () =>
        {
            var message = new byte[MessageLength];
            while (await far.GetStream().ReadAtLeastAsync(message, message.Length, throwOnEndOfStream: false) == message.Length)
            {
                times.Enqueue(Stopwatch.GetElapsedTime(BinaryPrimitives.ReadInt64LittleEndian(message)).TotalMilliseconds);
            }
        }, CancellationToken.None);
        await Repeat(() => near.GetStream().Write(NewInput()), end);
        near.Close();
        await reading;
    }

    /// <summary>A message of the size of a player's input without commands; contains the time of sending.</summary>
    private static byte[] NewInput()
    {
        var message = new byte[MessageLength];
        BinaryPrimitives.WriteInt64LittleEndian(message, Stopwatch.GetTimestamp());
        return message;
    }

    private static void Tell(string what, IEnumerable<double> times)
    {
        var sorted = times.Order().ToArray();
        Console.WriteLine($"{what}: median {sorted[sorted.Length / 2]:0.00} ms, 99th percentile {sorted[sorted.Length * 99 / 100]:0.00} ms "
            + $"({sorted.Length} messages)");
    }

    private static long MemoryOf(Process process)
    {
        process.Refresh();
        return process.WorkingSet64;
    }

    private sealed record Account(int UserID, string Session, Household Home);

    private sealed class BenchmarkPlayer : IRelayListener
    {
        private const byte Input = 100;

        private readonly NetworkLine _line;
        private readonly TaskCompletionSource _isThere = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private readonly TaskCompletionSource _isInRoom = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private readonly TaskCompletionSource _isMet = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private readonly string _room;

        public BenchmarkPlayer(string host, Account account)
        {
            _room = $"20260101000000_{account.UserID:D8}";
            _line = NetworkLine.Open(
                host, account.UserID, account.Session, this,
                lost: () =>
                {
                    IsLost = true;
                    _isMet.TrySetException(new IOException("The line has ended."));
                },
                configure: account.Home.Configure);
        }

        public string Room => _room;

        public bool IsLost { get; private set; }

        /// <summary>Called with the time of sending.</summary>
        public Action<long> Arrived { get; set; } = _ => { };

        public static async Task Meet(BenchmarkPlayer first, BenchmarkPlayer second)
        {
            await Task.WhenAll(first._isThere.Task, second._isThere.Task);
            await first._line.CreateRoom(
                first._room,
                new()
                {
                    [RoomProperties.ACCEPTANCE] = RoomProperties.OPEN, [RoomProperties.GENERAL_ID] = first._room,
                    [RoomProperties.BATTLE_TYPE] = $"{eBattleType.TOURNAMENT:D}"
                },
                0);
            await first._isInRoom.Task;
            await second._line.JoinRoom(first._room, 2);
            await first._isMet.Task;
            await second._isMet.Task;
            await first._line.SetProperty(RoomProperties.ACCEPTANCE, "start");
        }

        /// <summary>Joins a battle as a spectator and sends as much as the relay accepts.</summary>
        public async Task Shout(string room)
        {
            await _isThere.Task;
            await _line.JoinRoom(room, below: 0);
            await _isInRoom.Task;
            for (var i = 0; i < 24; i++)
            {
                await _line.RaiseEvent(Input, new byte[100_000], null!);
            }
        }

        public void SendInput() => _line.RaiseEvent(Input, NewInput(), null!);

        public void Leave() => _line.Leave();

        public Task RoomsChanged(RelayRoomInfo[] rooms, int list)
        {
            _isThere.TrySetResult();
            return Task.CompletedTask;
        }

        public Task RoomRefused() => Task.CompletedTask;

        public Task RoomChanged(RelayRoomState room)
        {
            _isInRoom.TrySetResult();
            if (room.Members.Length == 2)
            {
                _isMet.TrySetResult();
            }

            return Task.CompletedTask;
        }

        public Task AudienceChanged(int[] watchers) => Task.CompletedTask;

        public Task EventRaised(byte code, byte[] content, int sender)
        {
            if (content.Length == MessageLength)
            {
                Arrived(BinaryPrimitives.ReadInt64LittleEndian(content));
            }

            return Task.CompletedTask;
        }
    }
}
