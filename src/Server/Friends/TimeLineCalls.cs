using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Calls for what friends do for each other: greetings, stamps, gifts, items, battles.</summary>
public sealed class TimeLineCalls(
    PlayerStore players, FriendStore friends, TimeLine timeLine, Gifts gifts, ItemRequests requests, Greetings greetings,
    Invitations invitations, Notices notices, Limits limits, ReplayFiles replays)
{
    /// <summary>For how long a battle's recording may still be on its way. Clients load each entry only once.</summary>
    private static readonly TimeSpan Upload = TimeSpan.FromMinutes(1);

    public void AddTo(CallDesk desk)
    {
        desk.Add("Friend", "TimeLine", Page);
        desk.Add("Friend", "Chat", Chat);
        desk.Add("Friend", "Touch", Touch);
        desk.Add("Friend", "Gift", Gift);
        desk.Add("Friend", "RequestItem", (call, player) => Items(player, requests.Ask(player, call.Number(AppConfigParam.ID))));
        desk.Add("Friend", "Donation", Donation);
        desk.Add("Friend", "ReceiveItem", ReceiveItem);
        desk.Add("Friend", "RequestBattle", (call, player) =>
            Battle(player, invitations.Invite(player, call.Number(AppConfigParam.ID), call.Flag(AppConfigParam.TYPE))));
        desk.Add("Friend", "ReceiveBattle", (call, player) => Battle(player, invitations.Accept(player, call.Number(AppConfigParam.ID))));
        desk.Add("Friend", "CancelBattle", (call, player) => Battle(player, invitations.Withdraw(player, call.Number(AppConfigParam.ID))));
        desk.Add("Friend", "ComebackRequest", ComebackRequest);
        desk.Add("Friend", "ComebackReceive", ComebackReceive);
    }

    private Answer Page(ApiCall call, Player player)
    {
        requests.GiveFromComputers(player);
        var page = timeLine.Page(player.ID, call.Number(AppConfigParam.ID), isOlder: call.Flag(AppConfigParam.TYPE));
        foreach (var challenge in page.Where(
            entry => entry.m_Action == T_TIME_LINE.eAction.BATTLE_REQUEST && entry.m_ToUserID == player.ID))
        {
            // Its row offers the battle without naming another player, like a challenge to all. Other players don't see it.
            challenge.m_ToUserID = 0;
        }

        foreach (var battle in page.Where(entry => entry.m_Action == T_TIME_LINE.eAction.BATTLE_RESULT
            && RecordContext.Now() - DateText.ParseOrDefault(entry.m_Datetime) > Upload
            && !replays.Has(entry.m_String)))
        {
            battle.m_Value = 0;
        }

        return new Answer
        {
            [nameof(SERVER_TASK_FRIEND_TIME_LINE.m_TimeLineList)] = page,
            [nameof(SERVER_TASK_FRIEND_TIME_LINE.m_GroupID_List)] = timeLine.ReactedRoots(player.ID),
            [nameof(SERVER_TASK_FRIEND_TIME_LINE.m_OpenBattleList)] = invitations.OpenTo(player).Select(entry => entry.m_AutoID)
        };
    }

    /// <summary>
    /// Timelines also offer stamps for players who aren't friends, or no longer. Those are ignored: a refusal would send the player back to the
    /// title.
    /// </summary>
    private Answer Chat(ApiCall call, Player player)
    {
        var (receiver, stamp) = (call.Number(AppConfigParam.ID), call.Number(AppConfigParam.TYPE));
        var pair = $"{player.ID}/{receiver}";
        if ((receiver != 0 && !friends.AreFriends(player.ID, receiver))
            || M_MESSAGE_MULTI_DICT.UI.Find($"mesFriend_TimeLine_Chat_{stamp:D2}") is null)
        {
            return [];
        }

        if (limits.IsReached(eLimited.STAMP, pair))
        {
            return new Answer { [nameof(SERVER_TASK_FRIEND_CHAT.m_state)] = 1 };
        }

        limits.Count(eLimited.STAMP, pair);
        timeLine.Add(new T_TIME_LINE
        {
            m_UserID = player.ID,
            m_ToUserID = receiver,
            m_Action = T_TIME_LINE.eAction.CHAT_POST,
            m_ReID = stamp
        });
        friends.RaiseIntimacy(player.ID, receiver, eKindness.STAMP);
        notices.Tell(player, receiver, "mesFriend_Toast_Greeted");
        return [];
    }

    private Answer Touch(ApiCall call, Player player)
    {
        var (count, given) = greetings.Exchange(player);
        return new Answer
        {
            [nameof(SERVER_TASK_FRIEND_TOUCH.m_HighTouchNum)] = count,
            [nameof(SERVER_TASK_FRIEND_TOUCH.m_RewardBindList)] = given
        }.WithHoldings(player);
    }

    private Answer Gift(ApiCall call, Player player)
    {
        var given = gifts.Take(player, call.Number(AppConfigParam.ID));
        return new Answer
        {
            [nameof(SERVER_TASK_FRIEND_GIFT.m_state)] = given is null ? 1 : 0,
            [nameof(SERVER_TASK_FRIEND_GIFT.m_RewardBindList)] = given ?? []
        }.WithHoldings(player);
    }

    private Answer Donation(ApiCall call, Player player)
    {
        if (ItemRequests.HasGivenMost(player))
        {
            return Items(player, SERVER_TASK_FRIEND_REQUEST_ITEM.GivenMost);
        }

        var given = requests.Give(player, call.Number(AppConfigParam.ID));
        var answer = Items(player, given is not null).WithHoldings(player).WithProfile(player);
        answer[nameof(SERVER_TASK_FRIEND_REQUEST_ITEM.m_RewardBindList)] = given ?? [];
        return answer;
    }

    private Answer ReceiveItem(ApiCall call, Player player)
    {
        var given = requests.Take(player, call.Number(AppConfigParam.ID));
        var answer = Items(player, given is not null);
        answer[nameof(SERVER_TASK_FRIEND_REQUEST_ITEM.m_RewardBindList)] = given ?? [];
        if (given is [var items])
        {
            answer[nameof(SERVER_TASK_FRIEND_REQUEST_ITEM.m_RECEIVE_ITEM)] = items.m_BindData.m_T_ITEM;
        }

        return answer;
    }

    private static Answer Items(Player player, bool isDone) => Items(player, isDone ? 0 : 1);

    private static Answer Items(Player player, int state) => new()
    {
        [nameof(SERVER_TASK_FRIEND_REQUEST_ITEM.m_state)] = state,
        [nameof(SERVER_TASK_FRIEND_REQUEST_ITEM.m_T_REQUEST_ITEM)] = player.Data.m_T_REQUEST_ITEM
    };

    private static Answer Battle(Player player, T_TIME_LINE? entry) => new()
    {
        [nameof(SERVER_TASK_FRIEND_REQUEST_BATTLE.m_T_TIME_LINE)] = entry ?? new T_TIME_LINE(),
        [nameof(SERVER_TASK_FRIEND_REQUEST_BATTLE.m_T_REQUEST_BATTLE)] = player.Data.m_T_REQUEST_BATTLE
    };

    /// <summary>Asks a friend who has been away for long to return.</summary>
    private Answer ComebackRequest(ApiCall call, Player player)
    {
        var friend = friends.Find(player.ID, call.Number(AppConfigParam.ID));
        if (friend is { m_Status: T_FRIEND.eStatus.FRIEND, m_Comeback: 0 }
            && players.Find(friend.m_ToUserID) is { } other
            && Greetings.IsMissed(other))
        {
            friend.m_Comeback = 1;
            friends.Save(friend);
            timeLine.Add(new T_TIME_LINE { m_UserID = player.ID, m_ToUserID = other.ID, m_Action = T_TIME_LINE.eAction.COMEBACK_REQUEST });
        }

        return [];
    }

    private Answer ComebackReceive(ApiCall call, Player player) => new Answer
    {
        [nameof(SERVER_TASK_FRIEND_COMEBACK.m_RewardBindList)] = greetings.RewardReturn(player, call.Number(AppConfigParam.ID))
    }.WithHoldings(player);
}
