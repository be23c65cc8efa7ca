using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Calls for finding players and managing friendships.</summary>
public sealed class FriendCalls(PlayerStore players, FriendStore friends, FriendRules rules)
{
    private const int MostProfiles = 100;

    public void AddTo(CallDesk desk)
    {
        desk.Add("Friend", "List", List);
        desk.Add("Friend", "Find", Find);
        desk.Add("Friend", "Twitter", (_, _) => NobodyFound());
        desk.Add("Friend", "Profile", Profiles);
        desk.Add("Friend", "Push", Push);
        desk.Add("Friend", "Pop", Pop);
        desk.Add("Friend", "Favorite", Favorite);
    }

    private Answer List(ApiCall call, Player player)
    {
        var everybody = rules.Everybody(player.ID).ToLookup(friend => friend.m_T_FRIEND.m_Status);
        return new Answer
        {
            [nameof(SERVER_TASK_FRIEND_LIST.m_FriendList)] = everybody[T_FRIEND.eStatus.FRIEND],
            [nameof(SERVER_TASK_FRIEND_LIST.m_ApplyingList)] = everybody[T_FRIEND.eStatus.APPLYING],
            [nameof(SERVER_TASK_FRIEND_LIST.m_PendingList)] = everybody[T_FRIEND.eStatus.PENDING],
            [nameof(SERVER_TASK_FRIEND_LIST.m_T_DONATION_BLOCK)] = ItemRequests.GivenToday(player),
            [nameof(SERVER_TASK_FRIEND_LIST.m_NewsFlag)] = player.Profile.m_NewsFlag,
            [nameof(SERVER_TASK_FRIEND_LIST.m_InviteCount)] = player.Data.m_InviteCount
        };
    }

    /// <summary>Players can look up themselves to check their code.</summary>
    private Answer Find(ApiCall call, Player player)
    {
        var found = players.FindCode(call.Typed(AppConfigParam.ID));
        return new Answer
        {
            [nameof(SERVER_TASK_FRIEND_FIND.m_FindList)] =
                found is null ? [] : new[] { rules.Describe(player.ID, found.ID) }
        };
    }

    /// <summary>This server has no account at the micro-blogging service to search with.</summary>
    private static Answer NobodyFound() => new()
    {
        [nameof(SERVER_TASK_FRIEND_TWITTER.m_FindList)] = Array.Empty<FRIEND_DATA>(),
        [nameof(SERVER_TASK_FRIEND_TWITTER.m_Status)] = SERVER_TASK_FRIEND_TWITTER.eTWITTER_F4F_UPDATE.DONE
    };

    private Answer Profiles(ApiCall call, Player player) => new()
    {
        [nameof(SERVER_TASK_FRIEND_PROFILE.m_ProfileList)] = call.Numbers(AppConfigParam.ID)
            .Take(MostProfiles)
            .Select(players.Find)
            .OfType<Player>()
            .Select(other => other.Profile)
            .ToList()
    };

    private Answer Push(ApiCall call, Player player)
    {
        var otherID = call.Number(AppConfigParam.ID);
        return Relation(player, otherID, rules.Push(player, otherID));
    }

    private Answer Pop(ApiCall call, Player player)
    {
        var otherID = call.Number(AppConfigParam.ID);
        var isRequest = call.NumberOr(AppConfigParam.TYPE, 0) != 0;
        if (!isRequest || !friends.AreFriends(player.ID, otherID))
        {
            rules.Part(player.ID, otherID);
        }

        return Relation(player, otherID, eFriendState.DONE);
    }

    private Answer Favorite(ApiCall call, Player player)
    {
        var friend = friends.Find(player.ID, call.Number(AppConfigParam.ID));
        if (friend.m_Status == T_FRIEND.eStatus.FRIEND)
        {
            friend.m_Favorite = call.Flag(AppConfigParam.TYPE) ? 1 : 0;
            friends.Save(friend);
        }

        return Relation(player, friend.m_ToUserID, eFriendState.DONE);
    }

    private Answer Relation(Player player, int otherID, eFriendState state)
    {
        var answer = new Answer
        {
            [nameof(SERVER_TASK_FRIEND_CTRL.m_FRIEND_INFO)] = player.Data.m_FRIEND_INFO = friends.InfoOf(player.ID),
            [nameof(SERVER_TASK_FRIEND_CTRL.m_State)] = (int)state,
            [nameof(SERVER_TASK_FRIEND_CTRL.m_NewsFlag)] = player.Profile.m_NewsFlag
        };
        if (state == eFriendState.DONE && rules.Describe(player.ID, otherID) is { } friend)
        {
            answer[nameof(SERVER_TASK_FRIEND_CTRL.m_FRIEND_DATA)] = friend;
        }

        return answer;
    }
}
