using System.Threading.Channels;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Queues messages for a client and sends them one by one, as fast as its connection allows.</summary>
/// <param name="giveUp">Called when the client has fallen too far behind.</param>
internal sealed class RelayOutbox(IRelayListener client, Action giveUp) : IRelayListener
{
    /// <summary>What four players send in more than a minute.</summary>
    private const int MostWaiting = 8192;

    private readonly Channel<Func<Task>> _waiting =
        Channel.CreateBounded<Func<Task>>(new BoundedChannelOptions(MostWaiting) { SingleReader = true });

    /// <summary>The last message in the queue, if it is a room list: a newer one replaces it.</summary>
    private WaitingList? _lastList;

    public Task RoomsChanged(RelayRoomInfo[] rooms, int list)
    {
        if (_lastList?.Replace(new(rooms, list)) != true)
        {
            var waiting = new WaitingList(new(rooms, list));
            Add(() => waiting.Send(client));
            _lastList = waiting;
        }

        return Task.CompletedTask;
    }

    public Task RoomRefused() => Add(client.RoomRefused);

    public Task RoomChanged(RelayRoomState room) => Add(() => client.RoomChanged(room));

    public Task AudienceChanged(int[] watchers) => Add(() => client.AudienceChanged(watchers));

    public Task EventRaised(byte code, byte[] content, int sender) => Add(() => client.EventRaised(code, content, sender));

    /// <summary>Runs until the client disconnects.</summary>
    public async Task Run()
    {
        await foreach (var send in _waiting.Reader.ReadAllAsync())
        {
            await send();
        }
    }

    public void Close() => _waiting.Writer.TryComplete();

    private Task Add(Func<Task> send)
    {
        _lastList = null;
        if (!_waiting.Writer.TryWrite(send))
        {
            giveUp();
        }

        return Task.CompletedTask;
    }

    private sealed record RoomList(RelayRoomInfo[] Rooms, int Number);

    /// <summary>A room list in the queue. Lists would pile up for a client that doesn't read them.</summary>
    private sealed class WaitingList(RoomList first)
    {
        private RoomList? _newest = first;

        /// <summary>False when the list has already been sent.</summary>
        public bool Replace(RoomList newer) =>
            _newest is { } older && Interlocked.CompareExchange(ref _newest, newer, older) == older;

        public Task Send(IRelayListener client)
        {
            var list = Interlocked.Exchange(ref _newest, null)!;
            return client.RoomsChanged(list.Rooms, list.Number);
        }
    }
}
