using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.Logging.Console;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// The whole server: API, content, replays and relay on one port. Only this computer can reach it unless other players are invited.
/// </summary>
public sealed class GameServer : IAsyncDisposable
{
    /// <summary>A game that was killed leaves its server running for a moment.</summary>
    private static readonly TimeSpan PatienceWithPredecessor = TimeSpan.FromSeconds(20);

    /// <summary>When the server ends; calls take a moment, but downloads may take minutes.</summary>
    private static readonly TimeSpan PatienceWithDownloads = TimeSpan.FromSeconds(2);

    /// <summary>What a client may send ahead while its requests wait.</summary>
    private const int MostUnread = 128 * 1024;

    private readonly WebApplication _app;
    private readonly Database _database;

    private GameServer(WebApplication app, Installation installation, Database database)
    {
        _app = app;
        _database = database;
        var addresses = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses;
        Port = new Uri(addresses.Single()).Port;
        Installation = installation;
    }

    /// <summary>Address and port, such as "127.0.0.1:7443".</summary>
    public string Host => $"{IPAddress.Loopback}:{Port}";

    public int Port { get; }

    public Installation Installation { get; }

    public Relay Relay => _app.Services.GetRequiredService<Relay>();

    /// <param name="time">Replaces the system's clock in tests.</param>
    public static async Task<GameServer> Start(ServerOptions options, TimeProvider? time = null)
    {
        var installation = await Installation.Open(options.Data, options.WithParent ? PatienceWithPredecessor : TimeSpan.Zero);
        var address = options.Invitation is null ? IPAddress.Loopback : Socket.OSSupportsIPv6 ? IPAddress.IPv6Any : IPAddress.Any;
        CheckPort(address, options.Port);
        time ??= TimeProvider.System;
        RecordContext.Now = () => time.GetLocalNow().DateTime;
        var connections = new Connections();
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().UseSockets(sockets => sockets.MaxReadBufferSize = MostUnread).ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = ApiEndpoint.LongestRead;
            kestrel.Listen(address, options.Port, listen =>
            {
                // Newer versions of HTTP would let a client open a hundred downloads with each connection.
                listen.Protocols = HttpProtocols.Http1;
                listen.Use(serve => connection => connections.Admit(connection, serve));
                listen.UseHttps(installation.Certificate);
            });
        });
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = PatienceWithDownloads);
        builder.Services.AddRoutingCore();
        CallDesk? desk = null;
        builder.Services.AddSingleton(_ => desk!);
        builder.Services.AddSingleton(_ => new Awakening(() => DateTime.UtcNow));
        builder.AddRelay();
        builder.Logging.SetMinimumLevel(LogLevel.Warning)
            .AddSimpleConsole(console => (console.SingleLine, console.TimestampFormat) = (true, "yyyy-MM-dd HH:mm:ss "));

        // Standard output is reserved for the line that reports when the server is ready.
        builder.Services.Configure<ConsoleLoggerOptions>(console => console.LogToStandardErrorThreshold = LogLevel.Trace);

        var app = builder.Build();
        var tables = GameTables.Load(options.Content, options.Bundles, app.Logger);
        var database = PlayersFile.Open(Path.GetFullPath(options.Data), mayBeginAnew: options.WithParent);
        var names = NameCheck.FromFile(Path.Combine(options.Content, "texts", "refused-names.txt"));
        var replays = ReplayFiles.In(options.Data, database);
        var relay = app.Services.GetRequiredService<Relay>();
        desk = await database.InTransaction(() =>
            AllCalls.Open(database, tables, names, replays, relay, new Random(), app.Logger, options.HasLessons));
        var reception = new Reception(tables, desk, app.Logger);
        new ApiEndpoint(new AppCrypt(installation.Keys), reception, app.Services.GetRequiredService<Awakening>(), connections).Map(app);
        replays.Map(app);
        app.MapRelay();
        new ContentFiles(options.Bundles, options.Content).Map(app);
        await app.StartAsync();

        var server = new GameServer(app, installation, database);
        installation.WriteDeployment(server.Host);
        if (options.Invitation is not null)
        {
            _ = new HostOrders(database, desk.Players, replays).Listen(options.Data, app.Lifetime.ApplicationStopping);
        }

        return server;
    }

    public Task WaitForEnd() => _app.WaitForShutdownAsync();

    /// <summary>
    /// Stops the server when the other end of the stream closes, as it does when the game that started it ends or crashes.
    /// </summary>
    public void EndWith(Stream parent) => _ = Task.Run(async () =>
    {
        await parent.CopyToAsync(Stream.Null);
        _app.Lifetime.StopApplication();
    });

    public async ValueTask DisposeAsync()
    {
        await _app.DisposeAsync();
        _database.Dispose();
        Installation.Dispose();
    }

    /// <summary>Reports the problem in one sentence; the framework would print pages.</summary>
    private static void CheckPort(IPAddress address, int port)
    {
        try
        {
            using var listener = new TcpListener(address, port);
            if (address.Equals(IPAddress.IPv6Any))
            {
                listener.Server.DualMode = true;
            }

            listener.Start();
        }
        catch (SocketException fault)
        {
            var obstacle = fault.SocketErrorCode switch
            {
                SocketError.AddressAlreadyInUse => $"Another program uses port {port}.",
                SocketError.AccessDenied => $"You may not use port {port}.",
                _ => $"Port {port} can't be used: {fault.Message}.",
            };
            throw new IOException($"{obstacle} Choose another one with --port N.", fault);
        }
    }
}
