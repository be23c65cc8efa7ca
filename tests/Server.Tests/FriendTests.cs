using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server;

public class FriendTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task Two_players_become_friends_and_help_each_other_with_items()
    {
        using var rita = fixture.NewClient();
        using var tam = fixture.NewClient();
        await rita.Register("Rita");
        await tam.Register("Tam");

        Assert.Equal(T_FRIEND.eStatus.APPLYING, await Push(rita, tam.UserID));
        Assert.Single((await tam.Call("Friend", ("mod", "List")))["m_PendingList"]!);
        Assert.Equal(T_FRIEND.eStatus.FRIEND, await Push(tam, rita.UserID));

        var request = await rita.Call("Friend", ("mod", "RequestItem"), ("id", 10011));
        Assert.Equal(0, request["m_state"]);
        var entry = (await tam.Call("Friend", ("mod", "TimeLine"), ("id", 0), ("tp", 0)))["m_TimeLineList"]!
            .Single(line => (int)line["m_Action"]! == (int)T_TIME_LINE.eAction.ITEM_REQUEST_START);
        var donation = await tam.Call("Friend", ("mod", "Donation"), ("id", entry["m_AutoID"]!));
        Assert.Equal((0, 6 - 2, 3), ((int)donation["m_state"]!, donation.Item(10011), donation.Item(ITEM_ID.EXCHANGE_ITEM)));
        Assert.Equal(1, (await tam.Call("Friend", ("mod", "Donation"), ("id", entry["m_AutoID"]!)))["m_state"]);

        var received = await rita.Call("Friend", ("mod", "ReceiveItem"), ("id", entry["m_AutoID"]!));
        Assert.Equal(6 + 2, received["m_RECEIVE_ITEM"]!["m_Num"]);
        Assert.Equal(1, (await rita.Call("Friend", ("mod", "ReceiveItem"), ("id", entry["m_AutoID"]!)))["m_state"]);
    }

    [Fact]
    public async Task The_computers_players_say_yes_at_once_and_strangers_see_no_purse()
    {
        using var client = fixture.NewClient();
        await client.Register();
        var answer = await client.Call("Friend", ("mod", "Push"), ("id", 2));
        Assert.Equal(1, answer["m_FRIEND_INFO"]!["m_NumFrined"]);
        Assert.Equal((int)eFriendState.IMPOSSIBLE, (await client.Call("Friend", ("mod", "Push"), ("id", client.UserID)))["m_State"]);

        var profile = (await client.Call("UserProfile", ("mod", "Profile"), ("id", 2)))["m_ProfileUser"]!;
        Assert.Equal("Birch", profile["m_T_USER_PROFILE"]!["m_DisplayName"]);
        Assert.Equal(0, profile["m_Coin"]);
        Assert.Equal(1000, (await client.Call("UserProfile", ("mod", "Profile"), ("id", client.UserID)))["m_ProfileUser"]!["m_Coin"]);
    }

    [Fact]
    public async Task An_invitation_to_a_battle_has_room_for_one_guest()
    {
        ApiClient[] clients = [fixture.NewClient(), fixture.NewClient(), fixture.NewClient()];
        foreach (var client in clients)
        {
            await client.Register();
        }

        foreach (var guest in clients.Skip(1))
        {
            await clients[0].Call("Friend", ("mod", "Push"), ("id", guest.UserID));
            await guest.Call("Friend", ("mod", "Push"), ("id", clients[0].UserID));
        }

        var entry = (await clients[0].Call("Friend", ("mod", "RequestBattle"), ("tp", 0), ("id", 0)))["m_T_TIME_LINE"]!["m_AutoID"]!;
        Assert.Equal(1, await Accept(clients[1], entry));
        Assert.Equal(0, await Accept(clients[2], entry));
    }

    private static async Task<int> Accept(ApiClient guest, JToken entry) =>
        (int)(await guest.Call("Friend", ("mod", "ReceiveBattle"), ("id", entry)))["m_T_TIME_LINE"]!["m_Value"]!;

    private static async Task<T_FRIEND.eStatus> Push(ApiClient client, int otherID)
    {
        var answer = await client.Call("Friend", ("mod", "Push"), ("id", otherID));
        return (T_FRIEND.eStatus)(int)answer["m_FRIEND_DATA"]!["m_T_FRIEND"]!["m_Status"]!;
    }
}
