using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;

namespace Quillmoor.Server;

/// <summary>Ends a connection whose client has stopped reading, such as an abandoned download.</summary>
internal sealed class WatchedOutput(ConnectionContext connection) : PipeWriter, IDuplexPipe
{
    /// <summary>Games give up a download after the same time.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private readonly PipeWriter _output = connection.Transport.Output;

    public PipeReader Input { get; } = connection.Transport.Input;

    public PipeWriter Output => this;

    public override async ValueTask<FlushResult> FlushAsync(CancellationToken cancellationToken = default)
    {
        var sending = _output.FlushAsync(cancellationToken);
        if (sending.IsCompleted)
        {
            return await sending;
        }

        await using var watch = new Timer(_ => connection.Abort(), null, Patience, Timeout.InfiniteTimeSpan);
        return await sending;
    }

    public override Memory<byte> GetMemory(int sizeHint = 0) => _output.GetMemory(sizeHint);

    public override Span<byte> GetSpan(int sizeHint = 0) => _output.GetSpan(sizeHint);

    public override void Advance(int bytes) => _output.Advance(bytes);

    public override void CancelPendingFlush() => _output.CancelPendingFlush();

    public override void Complete(Exception? exception = null) => _output.Complete(exception);
}
