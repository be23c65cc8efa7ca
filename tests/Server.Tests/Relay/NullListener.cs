using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>A relay client that ignores all messages.</summary>
internal sealed class NullListener : IRelayListener
{
    public Task RoomsChanged(RelayRoomInfo[] rooms, int list) => Task.CompletedTask;

    public Task RoomRefused() => Task.CompletedTask;

    public Task RoomChanged(RelayRoomState room) => Task.CompletedTask;

    public Task AudienceChanged(int[] watchers) => Task.CompletedTask;

    public Task EventRaised(byte code, byte[] content, int sender) => Task.CompletedTask;
}
