using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Creates the player's own profile from local data, so that every change is shown at once.</summary>
public static class OwnProfile
{
    public static PROFILE_USER Make()
    {
        var user = AppManager.UserData;
        eMainUnit[] leaders = [eMainUnit.King, eMainUnit.Healer, eMainUnit.Guard];
        return new PROFILE_USER
        {
            m_UserCode = user.m_UserCode,
            m_T_USER_PROFILE = user.m_T_USER_PROFILE,
            m_T_ARENA_RANK = user.m_T_ARENA_RANK,
            m_FRIEND_INFO = user.m_FRIEND_INFO,
            m_T_BATTLE_ARENA = user.GetBattleData(eBattleType.ARENA),
            m_T_DECK = user.GetDeckSelect(),
            m_T_KHG_UNIT = [.. leaders.Select(title => user.FindHaveUnitID(user.GetMainUnitID(title)))],
            m_T_DECK_UNIT = [.. user.GetDeckSelect().m_UnitID.Take(user.GetDeckNum()).Select(user.FindHaveUnitID)],
            m_UnitNum = GameData.UserID >= AccountID.FirstPerson ? user.GetHaveUnitNum() : 0,
            m_WinPoint = user.GetHaveItemNum(ITEM_ID.ARENA_POINT),
            m_Coin = user.GetCoin(),
            m_EnergyPay = user.GetEnergyPay(),
            m_EnergyFree = user.GetEnergyFree(),
            m_T_USER_SNS = user.m_T_USER_SNS,
        };
    }
}
