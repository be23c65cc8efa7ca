using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What another player is currently doing.</summary>
/// <param name="Text">Its description.</param>
public sealed record FriendPresence(FriendPresence.eKind Kind, string Text)
{
    public enum eKind
    {
        AWAY = 0,
        ONLINE = 1,
        BATTLE = 2,
    }

    /// <summary>
    /// Friends who have been away for a long time can be asked to come back; for others the text says when they were last online.
    /// </summary>
    public static FriendPresence Of(FRIEND_DATA player)
    {
        var canCallBack = player.m_T_FRIEND.m_Status == T_FRIEND.eStatus.FRIEND && player.IsComebackTime;
        return player.m_GameState switch
        {
            0 when player.m_GameDatetime == "" => new(eKind.AWAY, ""),
            0 when canCallBack => Tell(eKind.AWAY, player.m_T_FRIEND.m_Comeback == 0 ? "mesFriend_List_02_07" : "mesFriend_List_02_08"),
            0 => new(
                eKind.AWAY,
                M_MESSAGE_MULTI_DICT.GetText("timeCom_Title_LastLogin") + AppDateTime.GetBeforeStringL_FromString(player.m_GameDatetime)),
            1 when player.IsWatch => Tell(eKind.BATTLE, "mesFriend_List_02_05"),
            2 => Tell(eKind.BATTLE, "mesFriend_List_02_05"),
            3 => Tell(eKind.ONLINE, "mesFriend_List_02_06"),
            _ => Tell(eKind.ONLINE, "mesFriend_List_02_04"),
        };
    }

    private static FriendPresence Tell(eKind kind, string key) => new(kind, M_MESSAGE_MULTI_DICT.GetText(key));
}
