using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Puts the relay on the server's port.</summary>
internal static class RelayHosting
{
    private static readonly TimeSpan Beat = TimeSpan.FromSeconds(0.1);

    public static void AddRelay(this WebApplicationBuilder builder)
    {
        builder.Services.AddSingleton<Relay>();
        builder.Services.AddHostedService<RelayClock>();
        builder.Services.Configure<ConnectionOptions>(connection => connection.DisconnectTimeout = RelayTerms.Patience);
        builder.Services.AddSignalR(hub =>
        {
            // Never: RelayPings keeps connections alive.
            hub.KeepAliveInterval = TimeSpan.MaxValue;
            hub.ClientTimeoutInterval = RelayTerms.Patience;
            hub.MaximumReceiveMessageSize = RelayTerms.LongestEvent;
            hub.StatefulReconnectBufferSize = RelayTerms.LongestEvent;
        }).AddMessagePackProtocol();
        builder.Services.AddSingleton<HubLifetimeManager<RelayHub>, RelayPings>();
    }

    public static void MapRelay(this WebApplication app) => app.MapHub<RelayHub>(RelayTerms.Path, connection =>
    {
        connection.AllowStatefulReconnects = true;
        connection.ApplicationMaxBufferSize = RelayTerms.LongestEvent;
        connection.TransportMaxBufferSize = RelayTerms.LongestEvent;
    });

    private sealed class RelayClock(Relay relay) : BackgroundService
    {
        protected override async Task ExecuteAsync(CancellationToken stoppingToken)
        {
            using var timer = new PeriodicTimer(Beat);
            using var stop = stoppingToken.Register(timer.Dispose);
            while (await timer.WaitForNextTickAsync(CancellationToken.None))
            {
                relay.Pass(Beat);
            }
        }
    }
}
