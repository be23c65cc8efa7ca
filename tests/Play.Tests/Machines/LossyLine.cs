using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace Quillmoor.Play.Tests;

/// <summary>
/// A connection to the game server that breaks on request: the server executes the next call, but its answer never arrives.
/// </summary>
public sealed class LossyLine : IDisposable
{
    private const int RecordHead = 5;
    private const byte Ciphered = 23;

    /// <summary>Shorter records only belong to the TLS handshake.</summary>
    private const int ShortestCall = 200;

    /// <summary>A report contains every unit's actions in the battle; nothing else that a game sends is as long.</summary>
    private const int ShortestReport = 4000;

    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly int _server;
    private int _toLose;
    private int _lost;
    private volatile bool _isCut;
    private volatile bool _isCutByReport;
    private volatile bool _isBad;

    public LossyLine(int server)
    {
        _server = server;
        _listener.Start();
        _ = Accept();
    }

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    /// <summary>The number of lost answers.</summary>
    public int Lost => _lost;

    public void LoseNextAnswer() => Interlocked.Increment(ref _toLose);

    /// <summary>From now on everything is late by up to a quarter of a second, and now and then by up to three seconds.</summary>
    public void Worsen() => _isBad = true;

    /// <summary>From now on nothing arrives any more, without any error.</summary>
    public void Cut() => _isCut = true;

    /// <summary>Cuts the connection when the game reports the end of a battle; the report doesn't arrive.</summary>
    public void CutBeforeReport() => _isCutByReport = true;

    public bool IsCut => _isCut;

    /// <summary>From now on everything arrives again.</summary>
    public void Mend() => _isCutByReport = _isCut = false;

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
            var calls = Pump(near.GetStream(), far.GetStream(), piece =>
            {
                isTorn |= HoldsRecord(piece, ShortestCall) && TakesLoss();
                _isCut |= _isCutByReport && HoldsRecord(piece, ShortestReport);
            });
            var answers = Pump(far.GetStream(), near.GetStream(), _ =>
            {
                if (isTorn)
                {
                    throw new IOException("The connection was cut.");
                }
            });
            await await Task.WhenAny(calls, answers);
        }
        catch (Exception end) when (end is IOException or SocketException or ObjectDisposedException)
        {
            // Either side has disconnected; the other one notices when its connection closes.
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

    private static bool HoldsRecord(ReadOnlyMemory<byte> piece, int shortest)
    {
        var records = piece.Span;
        while (records.Length > RecordHead)
        {
            var length = BinaryPrimitives.ReadUInt16BigEndian(records[3..]);
            if (records[0] == Ciphered && length >= shortest)
            {
                return true;
            }

            records = records[Math.Min(RecordHead + length, records.Length)..];
        }

        return false;
    }

    private async Task Pump(NetworkStream from, NetworkStream to, Action<ReadOnlyMemory<byte>> look)
    {
        var buffer = new byte[64 * 1024];
        var hasLost = false;
        while (await from.ReadAsync(buffer) is var length and > 0)
        {
            var piece = buffer.AsMemory(0, length);
            look(piece);
            if (_isBad)
            {
                const int rarely = 300;
                await Task.Delay(Random.Shared.Next(Random.Shared.Next(rarely) == 0 ? 3000 : 250));
            }

            if (_isCut)
            {
                hasLost = true;
            }
            else if (hasLost)
            {
                throw new IOException("Encrypted data can't continue after a gap.");
            }
            else
            {
                await to.WriteAsync(piece);
            }
        }
    }
}
