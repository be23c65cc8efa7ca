using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;

namespace Quillmoor.Server;

/// <summary>
/// Admits clients' connections, each of which costs memory. Strangers can't keep players out: those who have an invitation always get in, and
/// among all others the newest does, because it may bring the first call of a new player.
/// </summary>
public sealed class Connections
{
    /// <summary>A household shares an address, and a game uses up to eight connections at once.</summary>
    private const int MostFromAddress = 250;

    private const int MostOfStrangers = 1000;

    private const int MostLongRequests = 4;

    private readonly Lock _turn = new();
    private readonly SemaphoreSlim _strangersTurn = new(MostLongRequests);

    /// <summary>The addresses of those who have an invitation, each with the turn for its long requests.</summary>
    private readonly Dictionary<string, SemaphoreSlim> _invited = [];

    /// <summary>All open connections, oldest first.</summary>
    private readonly List<Visit> _visits = [];

    /// <summary>An IPv6 user has a whole range of addresses with the same prefix, so only the prefix counts.</summary>
    public static string NameOf(IPAddress address)
    {
        const int sharedBytes = 8;
        return address.AddressFamily == AddressFamily.InterNetworkV6 && !address.IsIPv4MappedToIPv6
            ? Convert.ToHexString(address.GetAddressBytes()[..sharedBytes])
            : address.MapToIPv4().ToString();
    }

    /// <summary>Called for everybody who has the server's keys.</summary>
    public void Invite(IPAddress address)
    {
        lock (_turn)
        {
            _invited.TryAdd(NameOf(address), new SemaphoreSlim(MostLongRequests));
        }
    }

    /// <summary>
    /// Long requests fill the memory until they are answered, and keep a processor busy. Each address sends only a few at a time, and so do all
    /// strangers together.
    /// </summary>
    public SemaphoreSlim LongTurnOf(IPAddress address)
    {
        lock (_turn)
        {
            return _invited.GetValueOrDefault(NameOf(address), _strangersTurn);
        }
    }

    public async Task Admit(ConnectionContext connection, ConnectionDelegate serve)
    {
        var visit = new Visit(NameOf(((IPEndPoint)connection.RemoteEndPoint!).Address), connection);
        if (!Enter(visit))
        {
            connection.Abort();
            return;
        }

        try
        {
            connection.Transport = new WatchedOutput(connection);
            await serve(connection);
        }
        finally
        {
            lock (_turn)
            {
                _visits.Remove(visit);
            }
        }
    }

    private bool Enter(Visit visit)
    {
        lock (_turn)
        {
            if (_visits.Count(other => other.Address == visit.Address) >= MostFromAddress)
            {
                return false;
            }

            _visits.Add(visit);
            if (_visits.Where(other => !_invited.ContainsKey(other.Address)).Skip(MostOfStrangers).Any())
            {
                var oldest = _visits.Find(other => !_invited.ContainsKey(other.Address))!;
                _visits.Remove(oldest);
                oldest.Connection.Abort();
            }

            return true;
        }
    }

    private sealed record Visit(string Address, ConnectionContext Connection);
}
