using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class RelayClientTests
{
    /// <summary>
    /// Two searches started within the same second ask for a room of the same name. A relay that refuses immediately gets the next request
    /// one step later.
    /// </summary>
    [Fact]
    public void A_refused_room_is_requested_once_per_step()
    {
        var client = new RelayClient(listener => new RefusingRelay(listener));
        var asked = 0;
        client.RoomListUpdated += _ =>
        {
            Assert.True(++asked < 10, "The step doesn't end.");
            client.CreateRoom("room", []);
        };
        client.CreateRoom("room", []);
        client.Poll();
        client.Poll();
        Assert.Equal(2, asked);
    }

    /// <summary>Otherwise each client could take itself for the first player.</summary>
    [Fact]
    public void Players_have_the_order_of_their_numbers_however_the_relay_lists_them()
    {
        var client = new RelayClient(listener => new RefusingRelay(listener));
        ((IRelayListener)client).RoomChanged(new RelayRoomState { OwnId = 2, Members = [new() { Id = 2 }, new() { Id = 1 }] });
        client.Poll();
        Assert.Equal([1, 2], client.Room.Members.Select(member => member.Id));
        Assert.Equal([1, 2], client.RoomPlayers.Select(player => (int)player.Id));
        Assert.False(client.IsMaster);
    }

    private sealed class RefusingRelay(IRelayListener listener) : IRelay
    {
        public Task CreateRoom(string name, Dictionary<string, string> properties, int seenList)
        {
            listener.RoomRefused();
            return listener.RoomsChanged([], 1);
        }

        public Task JoinRoom(string name, int below) => Task.CompletedTask;

        public Task SetProperty(string name, string value) => Task.CompletedTask;

        public Task RaiseEvent(byte code, byte[] content, int[] receivers) => Task.CompletedTask;

        public Task Miss(int member) => Task.CompletedTask;

        public Task Leave() => Task.CompletedTask;
    }
}
