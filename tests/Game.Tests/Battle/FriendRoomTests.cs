using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class FriendRoomTests : OfflineGameTests
{
    private const int FriendID = 7;

    [Fact]
    public void An_invited_player_doesnt_wait_once_the_friend_has_left_the_room()
    {
        var host = _game.Bring(new RelayMember { UserID = FriendID, Name = "Hugo" });
        var room = RoomOfCall();
        host.CreateRoom($"20200101000000_{FriendID:D8}", room);
        Search(isHost: false);
        Until(() => host.Room?.Members.Length == 2);
        Run(1);
        Assert.Null(Message);

        host.Disconnect();
        Until(() => Message?.IsOpenEnd() == true);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesCom_Battle_CannotMatch"), Message.m_Message.Text);
    }

    /// <summary>The friend's place is taken, so nobody else could come.</summary>
    [Fact]
    public void A_player_whose_friend_is_lost_on_the_way_to_the_battle_is_told_soon()
    {
        Search(isHost: true, eBattleType.FRIEND_SINGLE);
        var friend = _game.BringOpponent("Hugo", FriendID);
        Until(() => Scene_Battle.IsInstance);
        friend.Disconnect();
        Until(() => Scene_Matching.IsInstance && Scene_Matching.Instance.IsStepExec);
        Run(20);
        Assert.NotNull(Message);
    }

    private static Menu_MessagePopup Message => Scene_Matching.Instance.GetPopupNode().GetBelow<Menu_MessagePopup>();

    /// <summary>The room that the player would create for the same challenge.</summary>
    private Dictionary<string, string> RoomOfCall()
    {
        Search(isHost: true);
        Until(() => AppManager.GetConnectManager.IsJoinedRoom);
        var room = AppManager.GetConnectManager.Client.Room.Properties;
        Scene_Matching.Instance.OnClickCancel();
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        return room;
    }

    private void Search(bool isHost, eBattleType type = eBattleType.FRIEND_MULTI)
    {
        OpenHome();
        Home.Click_FriendBattle(isHost, new T_TIME_LINE { m_AutoID = 9, m_ReID = (int)type });
        Until(() => Scene_Matching.IsInstance);
    }
}
