using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Another player's page. Its friendship is from the shown player's side: PENDING means that the asking player has applied. The shown
/// player's purse stays private.
/// </summary>
public sealed class ProfilePage(PlayerStore players, FriendStore friends)
{
    public void AddTo(CallDesk desk) => desk.Add("UserProfile", "Profile", Show);

    private Answer Show(ApiCall call, Player player)
    {
        var shown = call.Number(AppConfigParam.ID) is var id && id == player.ID ? player
            : players.Find(id) ?? throw new Refusal(eRefusal.NOT_NOW, $"there is no player {id}");
        var (data, friendship) = (shown.Data, friends.Find(shown.ID, player.ID));
        shown.Arena.m_Ranking = players.PlaceOf(shown);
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
