using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class FriendRoomTests : OfflineGameTests
{
    private const int FriendID = 7;
    private const int CloseFriend = 6;
    private const int Withdrawn = 9;

    [Fact]
    public void An_invited_player_sees_who_has_come_and_doesnt_wait_once_the_friend_has_left_the_room()
    {
        var host = Call(eBattleType.FRIEND_MULTI);
        Search(isHost: false, eBattleType.FRIEND_MULTI);
        Until(() => host.Room.Members.Length == 2);
        Run(1);
        Assert.Null(Message);
        Assert.Contains(Scene_Matching.Instance.m_TeamPlayers, player => player.Node.Active && player.m_Name.Text == "Hugo");

        host.Disconnect();
        Until(() => Message?.IsOpenEnd() == true);
        Assert.Equal("The call to battle was withdrawn.", Message.m_Message.Text);
    }

    [Fact]
    public void An_invited_player_is_told_at_once_that_somebody_was_quicker()
    {
        var host = Call(eBattleType.FRIEND_SINGLE);
        _game.Bring("Ida", 8).JoinRoom(host.Room.Name, below: 2);
        Until(() => host.Room.Members.Length == 2);
        Search(isHost: false, eBattleType.FRIEND_SINGLE);
        Until(() => Scene_Matching.Instance.IsStepExec);
        Run(3);
        Assert.Equal("Somebody else was quicker.", Message?.m_Message.Text);
    }

    /// <summary>The friend is still in their room, which has no place for anybody any more.</summary>
    [Fact]
    public void An_invited_player_whose_friend_stands_still_on_the_way_to_the_battle_isnt_told_that_somebody_was_quicker()
    {
        var host = Call(eBattleType.FRIEND_SINGLE);
        Search(isHost: false, eBattleType.FRIEND_SINGLE);
        Until(() => host.Room.Members.Length == 2);
        host.SetProperty(RoomProperties.ACCEPTANCE, RelayConnectManager.AcceptanceText(eAcceptance.BATTLE_INIT));
        Until(() => Scene_Battle.IsInstance);
        Run(31);
        Until(() => Scene_Matching.IsInstance && Scene_Matching.Instance.IsStepExec);
        Run(20);
        Assert.StartsWith("Hugo left", Message?.m_Message.Text);
    }

    /// <summary>The friend's room isn't there in either case. Who waits for it may only be faster than the friend.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_invited_player_waits_for_the_friends_room_unless_the_call_was_withdrawn(bool isOpen)
    {
        var calls = new SERVER_TASK_FRIEND_TIME_LINE();
        calls.RequestTimeLine(0, type: 0);
        Until(() => calls.IsStateOK);
        Search(isHost: false, eBattleType.FRIEND_MULTI, isOpen ? calls.m_OpenBattleList.Single() : Withdrawn);
        Until(() => Scene_Matching.Instance.IsStepExec);
        Run(5);
        Assert.Equal(isOpen ? null : "The call to battle was withdrawn.", Message?.m_Message.Text);

        // The friend's game may have ended without withdrawing the call.
        Run(15);
        Assert.Equal("The call to battle was withdrawn.", Message?.m_Message.Text);
    }

    /// <summary>The friend's place is taken, so nobody else could come.</summary>
    [Fact]
    public void A_player_whose_friend_is_lost_on_the_way_to_the_battle_is_told_soon_and_can_call_again()
    {
        Search(isHost: true, eBattleType.FRIEND_SINGLE);
        var friend = _game.BringOpponent("Hugo", CloseFriend);
        Until(() => Scene_Battle.IsInstance);
        friend.Disconnect();
        Until(() => Scene_Matching.IsInstance && Scene_Matching.Instance.IsStepExec);
        Run(20);
        Assert.StartsWith("Hugo left", Message.m_Message.Text);

        var before = AppManager.GameData.Battle;
        _game.Tap("Btn_Yes");
        Until(() => AppManager.GameData.Battle != before && AppManager.GetConnectManager.IsJoinedRoom);
        Assert.Equal(CloseFriend, AppManager.GameData.Battle.CalledFriends.Single().m_T_FRIEND.m_ToUserID);
    }

    /// <summary>Whoever called the team is asked at the same time. With a call of their own, guests would wait in another room.</summary>
    [Theory]
    [InlineData(8, false)]
    [InlineData(FriendID, true)]
    public void Guests_of_a_team_that_has_lost_somebody_leave_the_next_call_to_their_host_unless_it_was_the_host(int lost, bool isAsked)
    {
        Search(isHost: false, eBattleType.FRIEND_MULTI);
        AppManager.UserData.m_FRIEND_INFO.m_NumFrined = 3;
        AppManager.GameData.Battle.IsAccepted = true;
        AppManager.GameData.Battle.Missing = [new RelayMember { UserID = lost, Name = "Ida" }];
        Until(() => Message?.IsOpenEnd() == true);
        Assert.StartsWith("Ida left on the way", Message.m_Message.Text);
        Assert.Equal(isAsked, Message.m_Message.Text.EndsWith('?'));
    }

    /// <summary>The friends see that the call is over.</summary>
    [Fact]
    public void A_player_whose_computer_slept_while_waiting_for_friends_is_told_to_call_again()
    {
        Search(isHost: true, eBattleType.FRIEND_SINGLE);
        Until(() => AppManager.GetConnectManager.IsJoinedRoom);
        var now = RecordContext.Now;
        RecordContext.Now = () => now().AddSeconds(30);
        Until(() => Message?.IsOpenEnd() == true);
        Assert.Equal("This battle couldn't begin.\nCall your friends once more.", Message.m_Message.Text);
    }

    /// <summary>The others turn back as soon as they notice it, perhaps before this player does.</summary>
    [Fact]
    public void Only_who_was_lost_first_is_named()
    {
        Search(isHost: true, eBattleType.FRIEND_MULTI);
        RelayClient[] friends = [_game.BringOpponent("Hugo", CloseFriend), _game.BringOpponent("Ida", FriendID), _game.BringOpponent("Jon", 3)];
        Until(() => Scene_Battle.IsInstance);
        Array.ForEach(friends, friend => friend.Disconnect());
        Until(() => Scene_Matching.IsInstance && Scene_Matching.Instance.IsStepExec);
        Run(20);
        Assert.StartsWith("Hugo left on the way", Message.m_Message.Text);
    }

    [Fact]
    public void Friends_who_are_all_there_dont_wait_for_those_played_by_the_computer()
    {
        const int hugo = AccountID.FirstPerson + 900;
        OpenHome();
        Home.Click_FriendBattle(
            owner: true,
            new T_TIME_LINE { m_AutoID = Withdrawn, m_ReID = (int)eBattleType.FRIEND_MULTI },
            new[] { hugo, 3, CloseFriend }.Select(id => new FRIEND_DATA { m_GameState = 1, m_T_FRIEND = new T_FRIEND { m_ToUserID = id } }));
        Until(() => AppManager.GetConnectManager.IsJoinedRoom);
        Run(10);
        Assert.Null(AppManager.GetConnectManager.Participants);
        _game.BringOpponent("Hugo", hugo);
        Run(3);
        Assert.Equal(2, AppManager.GetConnectManager.Participants?.Length);
    }

    private static Menu_MessagePopup Message => Scene_Matching.Instance.GetPopupNode().FindBelow<Menu_MessagePopup>();

    /// <summary>A friend waits in a room like the one that the player would create for the same challenge.</summary>
    private RelayClient Call(eBattleType type)
    {
        Search(isHost: true, type);
        Until(() => AppManager.GetConnectManager.IsJoinedRoom);
        var room = AppManager.GetConnectManager.Client.Room.Properties;
        Scene_Matching.Instance.OnClickCancel();
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        var host = _game.Bring("Hugo", FriendID);
        host.CreateRoom($"20200101000000_{FriendID:D8}", room);
        Until(() => host.Room is not null);
        return host;
    }

    private void Search(bool isHost, eBattleType type, int call = Withdrawn)
    {
        OpenHome();
        Home.Click_FriendBattle(isHost, new T_TIME_LINE { m_AutoID = call, m_UserID = FriendID, m_ReID = (int)type });
        Until(() => Scene_Matching.IsInstance);
    }
}
