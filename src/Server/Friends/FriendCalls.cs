using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Finding players and being friends with them.</summary>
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
        desk.Add("UserProfile", "Profile", Profile);
    }

    private Answer List(ApiCall call, Player player)
    {
        var everybody = rules.Everybody(player.ID).ToLookup(friend => friend.m_T_FRIEND.m_Status);
        return new Answer
        {
            [nameof(SERVER_TASK_FRIEND_LIST.m_FriendList)] = everybody[T_FRIEND.eStatus.FRIEND],
            [nameof(SERVER_TASK_FRIEND_LIST.m_ApplyingList)] = everybody[T_FRIEND.eStatus.APPLYING],
            [nameof(SERVER_TASK_FRIEND_LIST.m_PendingList)] = everybody[T_FRIEND.eStatus.PENDING]
        };
    }

    /// <summary>Players who look for themselves see that they have the right code.</summary>
    private Answer Find(ApiCall call, Player player)
    {
        var found = players.FindCode(call.Typed(AppConfigParam.ID).Trim().ToUpperInvariant());
        return new Answer
        {
            [nameof(SERVER_TASK_FRIEND_FIND.m_FindList)] =
                found is null ? [] : new[] { rules.Describe(player.ID, found.ID) }
        };
    }

    /// <summary>This server has no account at the micro-blogging service to look through.</summary>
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
        rules.Part(player.ID, otherID);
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
            [nameof(SERVER_TASK_FRIEND_CTRL.m_State)] = (int)state
        };
        if (state == eFriendState.DONE && rules.Describe(player.ID, otherID) is { } friend)
        {
            answer[nameof(SERVER_TASK_FRIEND_CTRL.m_FRIEND_DATA)] = friend;
        }

        return answer;
    }

    /// <summary>
    /// Another player's page. The friendship in it is the shown player's side: PENDING means that the asking player has applied.
    /// What the shown player has in the purse stays private.
    /// </summary>
    private Answer Profile(ApiCall call, Player player)
    {
        var shown = call.Number(AppConfigParam.ID) is var id && id == player.ID ? player
            : players.Find(id) ?? throw new Refusal(eRefusal.UNVERIFIED, $"there is no player {id}");
        var (data, friendship) = (shown.Data, friends.Find(shown.ID, player.ID));
        var profile = new PROFILE_USER
        {
            m_UserCode = data.m_UserCode,
            m_T_USER_PROFILE = shown.Profile,
            m_T_ARENA_RANK = shown.Arena,
            m_T_FRIEND = friendship,
            m_FRIEND_INFO = friends.InfoOf(shown.ID),
            m_RANK_ARENA_RANK = players.RankSize(shown.Arena.m_RankID),
            m_T_BATTLE_ARENA = data.GetBattleData(eBattleType.ARENA),
            m_T_DECK = data.GetDeckSelect(),
            m_T_KHG_UNIT = [.. shown.Profile.m_MainUnitID.Select(data.FindHaveUnitID).OfType<T_UNIT_DATA>()],
            m_T_DECK_UNIT = [.. data.GetDeckSelect().m_UnitID.Select(data.FindHaveUnitID).OfType<T_UNIT_DATA>()],
            m_UnitNum = data.GetHaveUnitNum(),
            m_WinPoint = shown.Arena.m_Point,
            m_T_USER_SNS = SnsCalls.AsSeen(data.m_T_USER_SNS, isFriend: friendship.m_Status == T_FRIEND.eStatus.FRIEND)
        };
        if (shown == player)
        {
            (profile.m_Coin, profile.m_EnergyPay, profile.m_EnergyFree) = (data.GetCoin(), data.GetEnergyPay(), data.GetEnergyFree());
        }

        var own = friends.InfoOf(player.ID);
        return new Answer
        {
            [nameof(SERVER_TASK_PROFILE.m_ProfileUser)] = profile,
            [nameof(SERVER_TASK_PROFILE.m_MyFriendWaku)] = own.m_MaxFriend - own.GetNum_Waku()
        };
    }
}
