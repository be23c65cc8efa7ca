using System.Net;
using System.Net.Sockets;

namespace Quillmoor.Play.Tests;

/// <summary>
/// A line to the game server that tears when it is told to: the server has heard the next call and done what it asked for, but its answer
/// never arrives.
/// </summary>
public sealed class LossyLine : IDisposable
{
    /// <summary>Before that the two only agree on their cipher.</summary>
    private const int FirstCall = 3;

    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly int _server;
    private int _toLose;
    private int _lost;

    public LossyLine(int server)
    {
        _server = server;
        _listener.Start();
        _ = Accept();
    }

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    /// <summary>Answers that were lost.</summary>
    public int Lost => _lost;

    public void LoseNextAnswer() => Interlocked.Increment(ref _toLose);

    public void Dispose() => _listener.Dispose();

    private async Task Accept()
    {
        try
        {
            while (true)
            {
                _ = Carry(await _listener.AcceptTcpClientAsync());
            }
        }
        catch (Exception end) when (end is ObjectDisposedException or SocketException)
        {
            // The test is over.
        }
    }

    private async Task Carry(TcpClient game)
    {
        using var near = game;
        using var far = new TcpClient();
        try
        {
            await far.ConnectAsync(IPAddress.Loopback, _server);
            var isTorn = false;
            var calls = Pump(near.GetStream(), far.GetStream(), number => isTorn |= number >= FirstCall && TakesLoss());
            var answers = Pump(far.GetStream(), near.GetStream(), _ => isTorn ? throw new IOException("The line has torn.") : false);
            await await Task.WhenAny(calls, answers);
        }
        catch (Exception end) when (end is IOException or SocketException or ObjectDisposedException)
        {
            // Either side has gone; the other one notices when its connection closes.
        }
    }

    private bool TakesLoss()
    {
        if (_toLose == 0)
        {
            return false;
        }

        Interlocked.Decrement(ref _toLose);
        Interlocked.Increment(ref _lost);
        return true;
    }

    private static async Task Pump(NetworkStream from, NetworkStream to, Func<int, bool> look)
    {
        var piece = new byte[64 * 1024];
        for (var number = 1; await from.ReadAsync(piece) is var length and > 0; number++)
        {
            look(number);
            await to.WriteAsync(piece.AsMemory(0, length));
        }
    }
}
