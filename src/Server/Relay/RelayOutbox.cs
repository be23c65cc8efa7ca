using System.Threading.Channels;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Sends one client after the other what it is told, as fast as its line takes it.</summary>
/// <param name="giveUp">Called when the client has fallen hopelessly behind.</param>
internal sealed class RelayOutbox(IRelayListener client, Action giveUp) : IRelayListener
{
    /// <summary>What four players send in more than a minute.</summary>
    private const int MostWaiting = 8192;

    private readonly Channel<Func<Task>> _waiting =
        Channel.CreateBounded<Func<Task>>(new BoundedChannelOptions(MostWaiting) { SingleReader = true });

    public Task RoomsChanged(RelayRoomInfo[] rooms, int list) => Add(() => client.RoomsChanged(rooms, list));

    public Task RoomRefused() => Add(client.RoomRefused);

    public Task RoomChanged(RelayRoomState room) => Add(() => client.RoomChanged(room));

    public Task EventRaised(byte code, byte[] content, int sender) => Add(() => client.EventRaised(code, content, sender));

    /// <summary>Runs until the client is gone.</summary>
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
        if (!_waiting.Writer.TryWrite(send))
        {
            giveUp();
        }

        return Task.CompletedTask;
    }
}
