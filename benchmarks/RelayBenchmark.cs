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
/// 500 battles at once through the relay of a server process of its own: how long a message takes from one player to the other, and what a
/// battle costs the server. A bare socket carries the same messages beside them, on the same busy machine.
/// </summary>
internal static class RelayBenchmark
{
    private const int MostBattles = 500;
    private const int AtOnce = 40;
    private const int MessageLength = 11;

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
        var accounts = await Task.WhenAll(Enumerable.Range(0, battles * 2).Select(i => SignUp(new ApiClient(host, keys), $"p{i}")));
        var before = MemoryOf(server);
        var players = new List<BenchmarkPlayer>();
        foreach (var some in accounts.Chunk(AtOnce))
        {
            // All at once would wait longer for their greeting than the server does.
            var arrivals = Array.ConvertAll(some, account => new BenchmarkPlayer(host, account.UserID, account.Session));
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
        players.ForEach(player => player.Leave());
    }

    private static async Task<(int UserID, string Session)> SignUp(ApiClient client, string name)
    {
        using (client)
        {
            client.Take(await client.Call("Signup", ("mod", "Regist"), ("cid", ""), ("tp", 1), ("os", 1), ("build", 1), ("id", name)));
            return (client.UserID, client.Session);
        }
    }

    /// <summary>Everybody sends at their own moments, 30 times in a second.</summary>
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

    /// <summary>As long as a player's input without commands; it says when it was sent.</summary>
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

    private sealed class BenchmarkPlayer : IRelayListener
    {
        private const byte Input = 100;

        private readonly NetworkLine _line;
        private readonly TaskCompletionSource _isThere = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private readonly TaskCompletionSource _isInRoom = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private readonly TaskCompletionSource _isMet = new(TaskCreationOptions.RunContinuationsAsynchronously);
        private readonly string _room;

        public BenchmarkPlayer(string host, int userID, string session)
        {
            _room = $"20260101000000_{userID:D8}";
            _line = NetworkLine.Open(host, userID, session, this, () => _isMet.TrySetException(new IOException("The line has ended.")));
        }

        /// <summary>Gets the moment of sending.</summary>
        public Action<long> Arrived { get; set; } = _ => { };

        public static async Task Meet(BenchmarkPlayer first, BenchmarkPlayer second)
        {
            await Task.WhenAll(first._isThere.Task, second._isThere.Task);
            await first._line.CreateRoom(
                first._room, new() { [RoomProperties.ACCEPTANCE] = RoomProperties.OPEN, [RoomProperties.GENERAL_ID] = first._room }, 0);
            await first._isInRoom.Task;
            await second._line.JoinRoom(first._room, 2);
            await first._isMet.Task;
            await second._isMet.Task;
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
            Arrived(BinaryPrimitives.ReadInt64LittleEndian(content));
            return Task.CompletedTask;
        }
    }
}
