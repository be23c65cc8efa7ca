using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Somebody at the relay who is only there.</summary>
internal sealed class Deaf : IRelayListener
{
    public Task RoomsChanged(RelayRoomInfo[] rooms, int list) => Task.CompletedTask;

    public Task RoomRefused() => Task.CompletedTask;

    public Task RoomChanged(RelayRoomState room) => Task.CompletedTask;

    public Task AudienceChanged(int[] watchers) => Task.CompletedTask;

    public Task EventRaised(byte code, byte[] content, int sender) => Task.CompletedTask;
}
