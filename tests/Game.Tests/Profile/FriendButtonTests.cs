using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class FriendButtonTests
{
    /// <param name="status">As seen by the shown player. Null if the server doesn't say.</param>
    [Theory]
    [InlineData(null, 0, 0, "btnFriend_Search_Result_01", false)]
    [InlineData(T_FRIEND.eStatus.NONE, 0, 0, "btnFriend_Search_Result_01", true)]
    [InlineData(T_FRIEND.eStatus.NONE, 5, 0, "btnFriend_Search_Result_01", false)]
    [InlineData(T_FRIEND.eStatus.NONE, 0, 5, "btnFriend_Search_Result_01", false)]
    [InlineData(T_FRIEND.eStatus.PENDING, 0, 0, "tabFriend_List_01_02", false)]
    [InlineData(T_FRIEND.eStatus.APPLYING, 0, 5, "btnFriend_TimeLine_02_05", true)]
    [InlineData(T_FRIEND.eStatus.APPLYING, 5, 0, "btnFriend_TimeLine_02_05", false)]
    [InlineData(T_FRIEND.eStatus.FRIEND, 0, 0, "tabFriend_List_01_01", false)]
    public void The_friend_button_shows_the_relationship(T_FRIEND.eStatus? status, int ownFriends, int theirRequests, string text, bool isOn)
    {
        var shown = new PROFILE_USER
        {
            m_FRIEND_INFO = new FRIEND_INFO { m_MaxPending = 5, m_NumPending = theirRequests },
            m_T_USER_PROFILE = new T_USER_PROFILE { m_UserID = 10002 },
        };
        if (status is { } known)
        {
            shown.m_T_FRIEND = new T_FRIEND { m_Status = known };
        }

        Assert.Equal(new FriendButton(text, isOn), FriendButton.Of(shown, new FRIEND_INFO { m_MaxFriend = 5, m_NumFrined = ownFriends }));
    }
}
