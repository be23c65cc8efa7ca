using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Protocol;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Keeps silent connections alive. SignalR would write its own pings beside an acknowledgement or the handshake, which garbles both and so
/// ends the connection; these wait for their turn.
/// </summary>
internal sealed class RelayPings(ILogger<DefaultHubLifetimeManager<RelayHub>> log) : DefaultHubLifetimeManager<RelayHub>(log)
{
    public override Task OnConnectedAsync(HubConnectionContext connection)
    {
        _ = Ping(connection);
        return base.OnConnectedAsync(connection);
    }

    private static async Task Ping(HubConnectionContext connection)
    {
        using var timer = new PeriodicTimer(RelayTerms.KeepAlive);
        using var end = connection.ConnectionAborted.Register(timer.Dispose);
        while (await timer.WaitForNextTickAsync(CancellationToken.None))
        {
            await connection.WriteAsync(PingMessage.Instance, CancellationToken.None);
        }
    }
}
