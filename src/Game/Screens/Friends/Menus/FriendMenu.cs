using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The actions that a player's menu offers.</summary>
public static class FriendMenu
{
    /// <summary>The numbers are part of the captions' keys.</summary>
    public enum eSubMenu
    {
        BATTLE = 2,
        WATCH = 3,
        TOURNAMENT = 4,
        PROFILE = 5,
        CHAT = 6,
        FRIEND_POP = 7,
        COMEBACK_REQ = 8,
    }

    /// <summary>The entries to show, from top to bottom; some may currently be disabled.</summary>
    public static IEnumerable<eSubMenu> Entries(FRIEND_DATA player, FriendCircle circle)
    {
        eSubMenu[] entries = circle.IsMyUser(player.m_T_USER_PROFILE.m_UserID) ? [eSubMenu.PROFILE]
            : player.m_T_FRIEND.m_Status != T_FRIEND.eStatus.FRIEND ? [eSubMenu.PROFILE, eSubMenu.TOURNAMENT]
            :
            [
                eSubMenu.PROFILE, eSubMenu.CHAT, eSubMenu.BATTLE, eSubMenu.WATCH, eSubMenu.TOURNAMENT, eSubMenu.COMEBACK_REQ,
                eSubMenu.FRIEND_POP,
            ];
        return entries.Where(entry => entry != eSubMenu.TOURNAMENT || AppGlobalParam.m_IsOpenCompetitions);
    }

    public static bool IsOpen(eSubMenu entry, FRIEND_DATA player, FriendCircle circle) => entry switch
    {
        eSubMenu.BATTLE => circle.Player.m_T_REQUEST_BATTLE.IsRequest && !player.IsWatch,
        eSubMenu.WATCH => player.IsWatch,
        eSubMenu.TOURNAMENT => player.m_TournamentData is { m_CompetitionsID: > 0 },
        eSubMenu.COMEBACK_REQ => player.IsComebackTime && player.m_T_FRIEND.m_Comeback == 0,
        _ => true,
    };
}
