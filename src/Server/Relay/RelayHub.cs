using System.Diagnostics;
using System.Globalization;
using Microsoft.AspNetCore.SignalR;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// The relay's network endpoint: identifies players by their session, as API calls do, and disconnects clients that send too much.
/// </summary>
public sealed class RelayHub(Relay relay, CallDesk desk) : Hub<IRelayListener>, IRelay
{
    private const string Scheme = "Bearer ";

    /// <summary>What the others in a room see of a player.</summary>
    public static RelayMember Describe(Player player)
    {
        var units = new DECK_UNIT_JSON();
        Array.ForEach(player.Data.m_T_UNIT, units.AddUnitData);
        return new RelayMember
        {
            UserID = player.ID,
            Name = player.Profile.m_DisplayName,
            EmblemID = player.Profile.m_Emblem,
            PictureURL = player.Profile.m_TwitterProfileImageURL,
            TacNameID = player.Arena.m_TacNameID,
            KingID = player.Data.GetMainUnitID(eMainUnit.King),
            ArenaPoint = player.Arena.m_Point,
            Units = units.ToJson()
        };
    }

    public override async Task OnConnectedAsync()
    {
        if (await WhoComes() is not var (who, circle))
        {
            Context.Abort();
            return;
        }

        var connection = Context;
        var outbox = new RelayOutbox(Clients.Caller, connection.Abort);
        Context.Items[typeof(RelayOutbox)] = outbox;
        Context.Items[typeof(RelayAllowance)] = RelayAllowance.ForLine();
        Context.Items[typeof(RelaySeat)] = relay.Enter(who, outbox, connection.Abort, circle);
        _ = outbox.Run();
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        Item<RelayOutbox>()?.Close();
        return Item<RelaySeat>()?.Leave() ?? Task.CompletedTask;
    }

    public Task CreateRoom(string name, Dictionary<string, string> properties, int seenList) =>
        Pass(seat => seat.CreateRoom(name, properties, seenList), name, properties);

    public Task JoinRoom(string name, int below) => Pass(seat => seat.JoinRoom(name, below), name);

    public Task SetProperty(string name, string value) => Pass(seat => seat.SetProperty(name, value), name, value);

    public Task RaiseEvent(byte code, byte[] content, int[]? receivers) => Pass(
        seat =>
        {
            // The battle goes on while its beginning is stored.
            _ = seat.RaiseEvent(code, content, receivers);
            return Task.CompletedTask;
        },
        content);

    public Task Miss(int member) => Pass(seat => seat.Miss(member));

    public Task Leave() => Pass(seat => seat.Leave());

    /// <param name="said">Arguments that our own clients never leave out.</param>
    private Task Pass(Func<RelaySeat, Task> ask, params object?[] said)
    {
        var length = said is [byte[] content] ? content.Length : 0;
        if (!said.Contains(null) && Item<RelayAllowance>()?.Take(length, Stopwatch.GetElapsedTime(0)) == true && Item<RelaySeat>() is { } seat)
        {
            return ask(seat);
        }

        Context.Abort();
        return Task.CompletedTask;
    }

    private T? Item<T>()
        where T : class => Context.Items.TryGetValue(typeof(T), out var item) ? (T?)item : null;

    /// <summary>The token consists of the player's ID and session.</summary>
    private async Task<(RelayMember Who, RelayCircle Circle)?> WhoComes()
    {
        string header;
        try
        {
            header = Context.GetHttpContext()!.Request.Headers.Authorization.ToString();
        }
        catch (Exception) when (Context.ConnectionAborted.IsCancellationRequested)
        {
            // The request is gone if the client disconnects before the handshake.
            return null;
        }

        if (!header.StartsWith(Scheme, StringComparison.Ordinal)
            || header[Scheme.Length..].Split('.') is not [var id, var session]
            || !int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number))
        {
            return null;
        }

        try
        {
            return await desk.AskAbout(number, session, player => (Describe(player), relay.CircleOf(player.ID)));
        }
        catch (Refusal)
        {
            return null;
        }
    }
}
