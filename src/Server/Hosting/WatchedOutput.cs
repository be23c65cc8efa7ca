using System.IO.Pipelines;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Connections.Features;

namespace Quillmoor.Server;

/// <summary>Ends a connection whose client has stopped reading, such as an abandoned download.</summary>
internal sealed class WatchedOutput(ConnectionContext connection) : PipeWriter, IDuplexPipe
{
    /// <summary>Games give up a download after the same time.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private readonly PipeWriter _output = connection.Transport.Output;
    private readonly Socket _socket = connection.Features.Get<IConnectionSocketFeature>()!.Socket;

    public PipeReader Input { get; } = connection.Transport.Input;

    public PipeWriter Output => this;

    public override async ValueTask<FlushResult> FlushAsync(CancellationToken cancellationToken = default)
    {
        var sending = _output.FlushAsync(cancellationToken);
        if (sending.IsCompleted)
        {
            return await sending;
        }

        // The system keeps megabytes for a client and takes more only when a good part of them has left, which lasts minutes on a slow line.
        // So what counts is whether anything arrives.
        var arrived = Arrived();
        await using var watch = new Timer(
            _ =>
            {
                var before = arrived;
                arrived = Arrived();
                if (arrived == before)
                {
                    connection.Abort();
                }
            },
            null,
            Patience,
            Patience);
        return await sending;
    }

    public override Memory<byte> GetMemory(int sizeHint = 0) => _output.GetMemory(sizeHint);

    public override Span<byte> GetSpan(int sizeHint = 0) => _output.GetSpan(sizeHint);

    public override void Advance(int bytes) => _output.Advance(bytes);

    public override void CancelPendingFlush() => _output.CancelPendingFlush();

    public override void Complete(Exception? exception = null) => _output.Complete(exception);

    /// <summary>The bytes that the client's system has confirmed.</summary>
    private long Arrived()
    {
        const int tcp = 6, info = 11, confirmedBytes = 120;
        Span<byte> state = stackalloc byte[confirmedBytes + sizeof(long)];
        try
        {
            _socket.GetRawSocketOption(tcp, info, state);
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // It has just ended.
        }

        return BitConverter.ToInt64(state[confirmedBytes..]);
    }
}
