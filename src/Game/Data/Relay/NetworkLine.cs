using System.Threading.Channels;
using Microsoft.AspNetCore.Http.Connections.Client;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The connection to the server's relay. After a short network failure it reconnects without losing anything; a long one ends it, which is
/// reported to the client once.
/// </summary>
public sealed class NetworkLine : IRelay
{
    /// <summary>Until the latest connection has ended.</summary>
    private static Task _latest = Task.CompletedTask;

    private readonly Channel<Func<HubConnection, Task>> _outbox = Channel.CreateUnbounded<Func<HubConnection, Task>>();

    private NetworkLine()
    {
    }

    /// <param name="host">Address and port of the server.</param>
    /// <param name="session">Authenticates the player, as in every call.</param>
    /// <param name="lost">Called when the connection has ended.</param>
    /// <param name="configure">Changes how the connection is opened, for measurements.</param>
    public static NetworkLine Open(
        string host, int userID, string session, IRelayListener listener, Action lost, Action<HttpConnectionOptions>? configure = null)
    {
        var line = new NetworkLine();
        _latest = Task.Run(() => line.Run(Connect(host, $"{userID}.{session}", listener, configure), lost));
        return line;
    }

    /// <summary>
    /// Call before the program ends, after the player has left: the relay would wait for a lost connection, and the others for the player.
    /// </summary>
    public static void Finish() => Task.WaitAny([_latest], TimeSpan.FromSeconds(1));

    public Task CreateRoom(string name, Dictionary<string, string> properties, int seenList) =>
        Send(connection => connection.SendAsync(nameof(IRelay.CreateRoom), name, properties, seenList));

    public Task JoinRoom(string name, int below) => Send(connection => connection.SendAsync(nameof(IRelay.JoinRoom), name, below));

    public Task SetProperty(string name, string value) => Send(connection => connection.SendAsync(nameof(IRelay.SetProperty), name, value));

    public Task RaiseEvent(byte code, byte[] content, int[]? receivers) =>
        Send(connection => connection.SendAsync(nameof(IRelay.RaiseEvent), code, content, receivers));

    public Task Miss(int member) => Send(connection => connection.SendAsync(nameof(IRelay.Miss), member));

    public Task Leave()
    {
        Send(connection => connection.SendAsync(nameof(IRelay.Leave)));
        _outbox.Writer.TryComplete();
        return Task.CompletedTask;
    }

    private static HubConnection Connect(string host, string token, IRelayListener listener, Action<HttpConnectionOptions>? configure)
    {
        var address = new Uri($"https://{host}{RelayTerms.Path}");
        var builder = new HubConnectionBuilder().AddMessagePackProtocol().WithStatefulReconnect().WithUrl(address, options =>
        {
            options.AccessTokenProvider = () => Task.FromResult<string?>(token);
            options.Transports = Microsoft.AspNetCore.Http.Connections.HttpTransportType.WebSockets;
            options.HttpMessageHandlerFactory = _ => new SocketsHttpHandler
            {
                SslOptions = { RemoteCertificateValidationCallback = Web.IsTrusted },
                UseProxy = !address.IsLoopback,
            };
            options.WebSocketConfiguration = socket =>
            {
                socket.RemoteCertificateValidationCallback = Web.IsTrusted;
                if (address.IsLoopback)
                {
                    socket.Proxy = null;
                }
            };
            configure?.Invoke(options);
        });
        builder.Services.Configure<HubConnectionOptions>(options => options.StatefulReconnectBufferSize = RelayTerms.LongestEvent);
        var connection = builder.Build();
        connection.KeepAliveInterval = RelayTerms.KeepAlive;
        connection.ServerTimeout = RelayTerms.Patience;
        connection.On<RelayRoomInfo[], int>(nameof(IRelayListener.RoomsChanged), listener.RoomsChanged);
        connection.On(nameof(IRelayListener.RoomRefused), listener.RoomRefused);
        connection.On<RelayRoomState>(nameof(IRelayListener.RoomChanged), listener.RoomChanged);
        connection.On<int[]>(nameof(IRelayListener.AudienceChanged), listener.AudienceChanged);
        connection.On<byte, byte[], int>(nameof(IRelayListener.EventRaised), listener.EventRaised);
        return connection;
    }

    private Task Send(Func<HubConnection, Task> message)
    {
        _outbox.Writer.TryWrite(message);
        return Task.CompletedTask;
    }

    private async Task Run(HubConnection connection, Action lost)
    {
        await using (connection)
        {
            connection.Closed += error =>
            {
                _outbox.Writer.TryComplete(error);
                return Task.CompletedTask;
            };
            try
            {
                await connection.StartAsync();
                await foreach (var send in _outbox.Reader.ReadAllAsync())
                {
                    await send(connection);
                }
            }
            catch (Exception error)
            {
                Log.Warning($"The connection to the relay has ended: {error.Message}");
            }
        }

        lost();
    }
}
