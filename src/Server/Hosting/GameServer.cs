using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.Extensions.Logging.Console;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// The whole server: API, content, replays and relay on one port. Only this computer can reach it unless other players are invited.
/// </summary>
public sealed class GameServer : IAsyncDisposable
{
    private readonly WebApplication _app;
    private readonly Database _database;

    private GameServer(WebApplication app, Installation installation, Database database)
    {
        _app = app;
        _database = database;
        var addresses = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses;
        Port = new Uri(addresses.Single()).Port;
        Door = Host;
        Installation = installation;
    }

    /// <summary>Address and port, such as "127.0.0.1:7443".</summary>
    public string Host => $"{IPAddress.Loopback}:{Port}";

    /// <summary>The address for players, including invited ones on other computers.</summary>
    public string Door { get; private set; }

    public int Port { get; }

    public Installation Installation { get; }

    public Relay Relay => _app.Services.GetRequiredService<Relay>();

    /// <param name="time">Replaces the system's clock in tests.</param>
    public static async Task<GameServer> Start(ServerOptions options, TimeProvider? time = null)
    {
        var address = options.Invitation is null ? IPAddress.Loopback : IPAddress.Any;
        CheckPort(address, options.Port);
        var installation = Installation.Open(options.Data);
        time ??= TimeProvider.System;
        RecordContext.Now = () => time.GetLocalNow().DateTime;
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = ApiEndpoint.LongestRead;
            kestrel.Listen(address, options.Port, listen => listen.UseHttps(installation.Certificate));
        });
        builder.Services.AddRoutingCore();
        CallDesk? desk = null;
        builder.Services.AddSingleton(_ => desk!);
        builder.Services.AddSingleton(_ => new Awakening(() => DateTime.UtcNow));
        builder.AddRelay();
        builder.Logging.AddSimpleConsole(console => console.SingleLine = true).SetMinimumLevel(LogLevel.Warning);

        // Standard output is reserved for the line that reports when the server is ready.
        builder.Services.Configure<ConsoleLoggerOptions>(console => console.LogToStandardErrorThreshold = LogLevel.Trace);

        var app = builder.Build();
        var tables = GameTables.Load(options.Content, options.Bundles, app.Logger);
        var database = PlayersFile.Open(Path.GetFullPath(options.Data), mayBeginAnew: options.WithParent);
        var names = NameCheck.FromFile(Path.Combine(options.Content, "texts", "refused-names.txt"));
        var replays = new ReplayFiles(database, Path.Combine(Path.GetFullPath(options.Data), "replays"));
        var relay = app.Services.GetRequiredService<Relay>();
        desk = await database.InTransaction(() =>
            AllCalls.Open(database, tables, names, replays, relay, new Random(), app.Logger, options.HasLessons));
        var reception = new Reception(tables, desk, app.Logger);
        new ApiEndpoint(new AppCrypt(installation.Keys), reception, app.Services.GetRequiredService<Awakening>()).Map(app);
        replays.Map(app);
        app.MapRelay();
        new ContentFiles(options.Bundles, options.Content).Map(app);
        await app.StartAsync();

        var server = new GameServer(app, installation, database);
        installation.WriteDeployment(server.Host);
        if (options.Invitation is { } invitation)
        {
            server.Door = $"{options.Address ?? OwnAddress()}:{server.Port}";
            installation.WriteInvitation(invitation, server.Door);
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

    /// <summary>This computer's address in the local network; the loopback address without a network.</summary>
    private static string OwnAddress() => NetworkInterface.GetAllNetworkInterfaces()
        .Where(network => network.OperationalStatus == OperationalStatus.Up && network.NetworkInterfaceType != NetworkInterfaceType.Loopback)
        .OrderByDescending(network => network.GetIPProperties().GatewayAddresses.Count)
        .SelectMany(network => network.GetIPProperties().UnicastAddresses)
        .Select(address => address.Address)
        .FirstOrDefault(address => address.AddressFamily == AddressFamily.InterNetwork, IPAddress.Loopback)
        .ToString();
}
