using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using Microsoft.AspNetCore.Http.Connections.Client;
using Quillmoor.Engine;

namespace Quillmoor.Benchmarks;

/// <summary>
/// Players who share an address. The server admits 250 connections from each, so a crowd on this machine has to come from several.
/// </summary>
internal sealed class Household(int number)
{
    private readonly IPEndPoint _address = new(new IPAddress([127, 0, 1, (byte)number]), 0);

    /// <summary>A new way to the server, for one player.</summary>
    public SocketsHttpHandler NewDoor() => new()
    {
        SslOptions = { RemoteCertificateValidationCallback = Web.IsTrusted },
        UseProxy = false,
        ConnectCallback = async (context, end) =>
        {
            var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            socket.Bind(_address);
            await socket.ConnectAsync(context.DnsEndPoint, end);
            return new NetworkStream(socket, ownsSocket: true);
        },
    };

    /// <summary>Lets a player's line to the relay begin here.</summary>
    public void Configure(HttpConnectionOptions line)
    {
        line.HttpMessageHandlerFactory = _ => NewDoor();
        line.WebSocketFactory = async (context, end) =>
        {
            var socket = new ClientWebSocket();
            socket.Options.SetRequestHeader("Authorization", $"Bearer {await line.AccessTokenProvider!()}");
            await socket.ConnectAsync(context.Uri, new HttpMessageInvoker(NewDoor()), end);
            return socket;
        };
    }
}
