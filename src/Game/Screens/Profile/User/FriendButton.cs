using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The text and state of the friend button on another player's page.</summary>
/// <param name="Text">Key of its caption.</param>
public readonly record struct FriendButton(string Text, bool IsOn)
{
    /// <summary>
    /// Null when there is nothing to ask for. The status is from the shown player's side: PENDING means that the viewer has sent a request.
    /// </summary>
    public static FriendButton? Of(PROFILE_USER shown, FRIEND_INFO own) => shown.m_T_FRIEND?.m_Status switch
    {
        null => new("btnFriend_Search_Result_01", false),
        T_FRIEND.eStatus.NONE => new(
            "btnFriend_Search_Result_01",
            !shown.m_FRIEND_INFO.IsPendingMax && !own.IsWakuMax && !IsBeginningComputer(shown)),
        T_FRIEND.eStatus.PENDING => new("tabFriend_List_01_02", false),
        T_FRIEND.eStatus.APPLYING => new("btnFriend_TimeLine_02_05", !own.IsWakuMax),
        T_FRIEND.eStatus.FRIEND => new("tabFriend_List_01_01", false),
        _ => null,
    };

    private static bool IsBeginningComputer(PROFILE_USER shown) =>
        shown.m_T_USER_PROFILE.m_UserID < AccountID.FirstPerson && shown.m_T_ARENA_RANK is { m_RankID: 1 };
}
