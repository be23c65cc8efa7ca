using Quillmoor.Records;
using static Quillmoor.Records.T_TIME_LINE;

namespace Quillmoor.Game.Tests;

/// <summary>What a player with one friend can read and do, based on the entries that the server sends.</summary>
public sealed class TimeLineTests
{
    private const int Me = 1;
    private const int Friend = 2;
    private const int Applicant = 3;
    private const int Stranger = 4;
    private const int FighterChip = 10010;

    /// <summary>Stands for the build's own number, which no attribute can name.</summary>
    private const int ThisVersion = -1;

    private readonly T_USER_DATA _player = new() { m_UserID = Me };
    private readonly FriendCircle _circle;
    private readonly TimeLineRows _rows;
    private readonly TimeLineButtons _buttons;

    public TimeLineTests()
    {
        RecordContext.Now = () => new DateTime(2030, 5, 1, 12, 0, 0);
        _player.m_FRIEND_INFO = new FRIEND_INFO { m_MaxFriend = 50 };
        _circle = new FriendCircle(_player);
        _rows = new TimeLineRows(_circle);
        _buttons = new TimeLineButtons(_circle);
        _circle.Take(new SERVER_TASK_FRIEND_LIST
        {
            m_FriendList = [Somebody(Friend, T_FRIEND.eStatus.FRIEND)],
            m_PendingList = [Somebody(Applicant, T_FRIEND.eStatus.PENDING)],
        });
    }

    [Fact]
    public void Friends_who_are_online_keep_their_places()
    {
        var (one, other) = (Somebody(5, T_FRIEND.eStatus.FRIEND), Somebody(6, T_FRIEND.eStatus.FRIEND));
        (one.m_GameState, other.m_GameState) = (1, 1);
        _circle.Take(new SERVER_TASK_FRIEND_LIST { m_FriendList = [one, other] });
        var order = Order();
        (one.m_UnitTimeStamp, other.m_UnitTimeStamp) = order[0] == 5 ? (1u, 2u) : (2u, 1u);
        Assert.Equal(order, Order());

        int[] Order() =>
            [.. _circle.InOrder(FriendCircle.eTAB_LIST.FRIEND, FriendCircle.eSort.TIME_STAMP).Select(friend => friend.m_T_FRIEND.m_ToUserID)];
    }

    [Fact]
    public void A_player_in_several_lists_is_a_friend_first()
    {
        _circle.Take(new SERVER_TASK_FRIEND_LIST
        {
            m_FriendList = [Somebody(Stranger, T_FRIEND.eStatus.FRIEND)],
            m_PendingList = [Somebody(Stranger, T_FRIEND.eStatus.PENDING)],
        });
        Assert.True(_circle.IsFriend(Stranger));
    }

    [Fact]
    public void Donations_update_the_row_of_their_request_and_add_none()
    {
        Take(
            Entry(9, Me, eAction.ITEM_DONATION, group: 7, to: Friend, value: 6),
            Entry(8, Stranger, eAction.ITEM_DONATION, group: 7, to: Friend, value: 3),
            Entry(7, Friend, eAction.ITEM_REQUEST_START));
        var row = Assert.Single(_rows.m_TimeLineList_Group);
        Assert.Equal((7, Friend, eAction.ITEM_REQUEST_START, 6), Headline(row));
        Assert.Equal(3, row.m_List.Count);
        Assert.Equal("btnFriend_TimeLine_02_10", _buttons.Main(row).Caption);
    }

    [Fact]
    public void An_older_page_completes_rows_started_by_their_replies()
    {
        Take(Entry(9, Stranger, eAction.SHOPGIFT_RECEIVE, group: 2, to: Friend, value: 1));
        var row = _rows.m_TimeLineList_Group.Single();
        _rows.Take(new SERVER_TASK_FRIEND_TIME_LINE { m_TimeLineList = [Entry(2, Friend, eAction.SHOPGIFT_SEND)] }, isOlder: true);
        _rows.SetupTimeLineGroup();
        Assert.Same(row, Assert.Single(_rows.m_TimeLineList_Group));
        Assert.Equal(2, row.m_List.Count);
        Assert.Equal((9, 2), (_rows.Newest, _rows.Oldest));
    }

    /// <summary>Otherwise the game would ask for older entries for ever.</summary>
    [Fact]
    public void Repeated_entries_are_updated_and_arent_more()
    {
        Take(Entry(3, Friend, eAction.CHAT_POST), Entry(2, Friend, eAction.SHOPGIFT_SEND, value: 1));
        var page = new SERVER_TASK_FRIEND_TIME_LINE { m_TimeLineList = [Entry(2, Friend, eAction.SHOPGIFT_SEND, value: 2)] };
        Assert.False(_rows.Take(page, isOlder: true));
        page.m_TimeLineList.Add(Entry(1, Friend, eAction.CHAT_POST));
        Assert.True(_rows.Take(page, isOlder: true));
        _rows.SetupTimeLineGroup();
        Assert.Equal([(3, 0), (2, 2), (1, 0)], _rows.m_TimeLineList_Group.Select(row => (row.m_TimeLine.m_AutoID, row.m_TimeLine.m_Value)));
    }

    /// <summary>A page may contain nothing else.</summary>
    [Fact]
    public void Older_entries_are_found_behind_the_greetings_between_others()
    {
        var page = new SERVER_TASK_FRIEND_TIME_LINE();
        page.ResponseJson("""{"m_TimeLineList":[{"m_AutoID":9,"m_UserID":2,"m_Action":10},{"m_AutoID":8,"m_UserID":4,"m_Action":10}]}""", _player);
        Assert.True(_rows.Take(page, isOlder: true));
        _rows.SetupTimeLineGroup();
        Assert.Equal((9, 8, 0), (_rows.Newest, _rows.Oldest, _rows.m_TimeLineList_Group.Count));
    }

    [Theory]
    [InlineData(Applicant, Me, 1)]
    [InlineData(Stranger, Me, 0)]
    [InlineData(Friend, Me, 0)]
    [InlineData(Me, Stranger, 0)]
    [InlineData(Friend, Stranger, 0)]
    public void Only_unanswered_friend_requests_are_shown(int from, int to, int rows)
    {
        Take(Entry(2, from, eAction.FRIEND_APPLYING, to: to), Entry(1, from, eAction.FRIEND_APPLYING, to: to));
        Assert.Equal(rows, _rows.m_TimeLineList_Group.Count);
    }

    [Fact]
    public void A_friend_request_is_shown_once_its_sender_is_known()
    {
        Take(Entry(1, Stranger, eAction.FRIEND_APPLYING, to: Me));
        _circle.MoveFriendData(Somebody(Stranger, T_FRIEND.eStatus.PENDING));
        _rows.SetupTimeLineGroup();
        Assert.Single(_rows.m_TimeLineList_Group);
    }

    [Theory]
    [InlineData(Friend, Me, "mesFriend_TLMessage_01_03")]
    [InlineData(Me, Friend, "mesFriend_TLMessage_01_03")]
    [InlineData(Friend, Stranger, "mesFriend_TLMessage_01_06")]
    public void A_new_friendship_is_told_otherwise_to_the_two_themselves(int from, int to, string text)
    {
        var row = new TIME_LINE_GROUP { m_TimeLine = Entry(1, from, eAction.FRIEND_OK, to: to) };
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText(text), TimeLineWords.Message(row, _circle));
    }

    [Fact]
    public void A_sticker_does_not_hide_a_friendship()
    {
        Take(Entry(2, Friend, eAction.CHAT_POST, to: Me), Entry(1, Friend, eAction.FRIEND_OK, to: Me));
        Assert.Equal(2, _rows.m_TimeLineList_Group.Count);
    }

    [Theory]
    [InlineData(eAction.BATTLE_REQUEST, Friend, 15, 0, 0, "", "2030-05-01 11:51:00", true, "btnFriend_TimeLine_02_04")]
    [InlineData(eAction.BATTLE_REQUEST, Friend, 15, 0, 0, "", "2030-05-01 11:49:00", false, "btnFriend_TimeLine_02_09")]
    [InlineData(eAction.BATTLE_REQUEST, Friend, 15, 1, 0, "", "2030-05-01 11:59:00", false, "btnFriend_TimeLine_02_09")]
    [InlineData(eAction.BATTLE_REQUEST, Friend, 16, 2, 0, "", "2030-05-01 11:59:00", true, "btnFriend_TimeLine_02_04")]
    [InlineData(eAction.BATTLE_REQUEST, Me, 15, 0, 0, "", "2030-05-01 11:59:00", false, "btnFriend_TimeLine_02_00")]
    [InlineData(eAction.BATTLE_RECEIVE, Friend, 15, 0, 0, "", "2030-05-01 11:59:30", false, "btnFriend_TimeLine_02_11")]
    [InlineData(eAction.BATTLE_RECEIVE, Friend, 15, 0, 0, "", "2030-05-01 11:58:30", false, "btnFriend_TimeLine_02_09")]
    [InlineData(eAction.BATTLE_RESULT, Friend, 16, ThisVersion, 0, "room", "", true, "btnFriend_TimeLine_02_12")]
    [InlineData(eAction.BATTLE_RESULT, Friend, 15, 19, 0, "room", "", false, "btnFriend_TimeLine_02_12")]
    [InlineData(eAction.FRIEND_APPLYING, Applicant, 0, 0, 0, "", "", true, "btnFriend_TimeLine_02_05")]
    [InlineData(eAction.SHOPGIFT_SEND, Friend, 61000, 4, 5, "2030-05-02 00:00:00", "", true, "btnFriend_TimeLine_02_02")]
    [InlineData(eAction.SHOPGIFT_SEND, Friend, 61000, 5, 5, "2030-05-02 00:00:00", "", false, "btnFriend_TimeLine_02_14")]
    [InlineData(eAction.SHOPGIFT_SEND, Friend, 61000, 0, 0, "2030-05-01 00:00:00", "", false, "btnFriend_TimeLine_02_09")]
    [InlineData(eAction.ITEM_REQUEST_START, Friend, FighterChip, 0, 20, "2030-05-02 00:00:00", "", true, "btnFriend_TimeLine_02_03")]
    [InlineData(eAction.ITEM_REQUEST_START, Friend, FighterChip, 20, 20, "2030-05-02 00:00:00", "", false, "btnFriend_TimeLine_02_14")]
    [InlineData(eAction.ITEM_REQUEST_START, Friend, FighterChip, 0, 20, "end", "", false, "btnFriend_TimeLine_02_09")]
    [InlineData(eAction.ITEM_REQUEST_START, Friend, 12345678, 0, 20, "2030-05-02 00:00:00", "", false, "btnFriend_TimeLine_02_09")]
    [InlineData(eAction.COMEBACK_LOGIN, Friend, 0, 0, 0, "", "", false, "btnFriend_TimeLine_02_00")]
    [InlineData(eAction.COMEBACK_LOGIN, Me, 0, 0, 0, "", "", true, "btnFriend_TimeLine_02_06")]
    public void Buttons_offer_only_possible_actions(
        eAction action, int from, int about, int value, int most, string end, string made, bool isOpen, string caption)
    {
        _player.m_T_ITEM = [new T_ITEM { m_ItemID = FighterChip, m_Num = 100 }];
        value = value == ThisVersion ? VersionManager.Battle : value;
        var entry = Entry(1, from, action, to: action == eAction.FRIEND_APPLYING ? Me : 0, value: value);
        (entry.m_ReID, entry.m_Reference, entry.m_String, entry.m_Datetime) = (about, most, end, made);
        Take(entry);
        var button = _buttons.Main(_rows.m_TimeLineList_Group.Single());
        Assert.Equal((isOpen, caption), (button.m_Enable, button.Caption));
        Assert.Equal(isOpen && action is not (eAction.FRIEND_APPLYING or eAction.BATTLE_RESULT), _buttons.IsReceiveTimeLine(_rows.m_TimeLineList_Group.Single()));
    }

    [Fact]
    public void A_challenge_that_was_taken_or_withdrawn_is_over()
    {
        var challenge = Entry(1, Friend, eAction.BATTLE_REQUEST);
        challenge.m_Datetime = "2030-05-01 11:59:00";
        Take(challenge);
        Assert.True(_buttons.Main(_rows.m_TimeLineList_Group.Single()).m_Enable);

        // Not every server says which are still open.
        _rows.Take(new SERVER_TASK_FRIEND_TIME_LINE(), isOlder: false);
        Assert.True(_buttons.Main(_rows.m_TimeLineList_Group.Single()).m_Enable);

        _rows.Take(new SERVER_TASK_FRIEND_TIME_LINE { m_OpenBattleList = [] }, isOlder: false);
        Assert.Equal("btnFriend_TimeLine_02_09", _buttons.Main(_rows.m_TimeLineList_Group.Single()).Caption);
    }

    [Theory]
    [InlineData(Me, true)]
    [InlineData(Stranger, false)]
    public void A_challenge_to_a_single_player_can_only_be_accepted_by_them(int to, bool canAccept)
    {
        var challenge = Entry(1, Friend, eAction.BATTLE_REQUEST, to: to);
        challenge.m_Datetime = "2030-05-01 11:59:00";
        Take(challenge);
        Assert.Equal(canAccept, _buttons.Main(_rows.m_TimeLineList_Group.Single()).m_Enable);
    }

    [Theory]
    [InlineData(Friend, Me)]
    [InlineData(Me, Friend)]
    public void A_battle_that_the_player_took_part_in_is_over(int guest, int host)
    {
        var answer = Entry(1, guest, eAction.BATTLE_RECEIVE, to: host);
        answer.m_Datetime = "2030-05-01 11:59:30";
        Take(answer);
        Assert.Equal("btnFriend_TimeLine_02_09", _buttons.Main(_rows.m_TimeLineList_Group.Single()).Caption);
    }

    [Fact]
    public void A_gift_without_end_has_no_time_left()
    {
        Take(Entry(1, Friend, eAction.SHOPGIFT_SEND));
        Assert.Equal(new TIME_LINE_BUTTON(TIME_LINE_BUTTON.eType.SHOPGIFT_RECEIVE, true), _buttons.Main(_rows.m_TimeLineList_Group.Single()));
    }

    [Fact]
    public void Too_few_items_cant_be_given()
    {
        var entry = Entry(1, Friend, eAction.ITEM_REQUEST_START);
        (entry.m_ReID, entry.m_Reference, entry.m_String) = (FighterChip, 20, "2030-05-02 00:00:00");
        Take(entry);
        Assert.False(_buttons.Main(_rows.m_TimeLineList_Group.Single()).m_Enable);
    }

    [Fact]
    public void Long_lists_of_names_end_with_a_count()
    {
        Take([.. Enumerable.Range(100, 40).Reverse().Select(id => Entry(id, id, eAction.SHOPGIFT_RECEIVE, group: 1, to: Me, value: 40))]);
        var lines = _rows.m_TimeLineList_Group.Single().GetGroupUserName(40, _circle).Split('\n');
        Assert.Equal(32, lines.Length);
        Assert.Contains("9", lines[^1]);
    }

    private static FRIEND_DATA Somebody(int id, T_FRIEND.eStatus status) => new()
    {
        m_T_FRIEND = new T_FRIEND { m_UserID = Me, m_ToUserID = id, m_Status = status },
        m_T_USER_PROFILE = new T_USER_PROFILE { m_UserID = id, m_DisplayName = $"Player {id}" },
    };

    private static T_TIME_LINE Entry(int id, int from, eAction action, int group = 0, int to = 0, int value = 0) =>
        new() { m_AutoID = id, m_UserID = from, m_Action = action, m_GroupID = group, m_ToUserID = to, m_Value = value };

    private static (int, int, eAction, int) Headline(TIME_LINE_GROUP row) =>
        (row.m_TimeLine.m_AutoID, row.m_TimeLine.m_UserID, row.m_TimeLine.m_Action, row.m_TimeLine.m_Value);

    private void Take(params List<T_TIME_LINE> entries)
    {
        var challenges = entries.Where(entry => entry.m_Value < entry.MostGuests).Select(entry => entry.m_AutoID);
        _rows.Take(new SERVER_TASK_FRIEND_TIME_LINE { m_TimeLineList = entries, m_OpenBattleList = [.. challenges] }, isOlder: false);
        _rows.SetupTimeLineGroup();
    }
}
