using Quillmoor.Records;
using static Quillmoor.Game.TIME_LINE_BUTTON.eType;
using static Quillmoor.Records.T_TIME_LINE;

namespace Quillmoor.Game;

/// <summary>Decides which buttons a row of the timeline has, and whether they can still be pressed.</summary>
public sealed class TimeLineButtons(FriendCircle circle)
{
    private const string Over = "btnFriend_TimeLine_02_09";
    private const string Taken = "btnCom_AlreadyRecived";
    private const string AllGone = "btnFriend_TimeLine_02_14";

    private T_USER_DATA Player => circle.Player;

    /// <summary>Whether the row has a button, even if it can't be pressed any more.</summary>
    public bool IsButton(TIME_LINE_GROUP row) => Main(row) != TIME_LINE_BUTTON.None;

    /// <summary>Whether another player is waiting for this one.</summary>
    public bool IsReceiveTimeLine(TIME_LINE_GROUP row) =>
        row.m_TimeLine.m_Action is eAction.BATTLE_REQUEST or eAction.SHOPGIFT_SEND or eAction.ITEM_REQUEST_START or eAction.COMEBACK_LOGIN
        && Main(row).m_Enable;

    public TIME_LINE_BUTTON Main(TIME_LINE_GROUP row)
    {
        var entry = row.m_TimeLine;
        var isOwn = circle.IsMyUser(entry.m_UserID);
        return entry.m_Action switch
        {
            eAction.FRIEND_APPLYING when !isOwn => Accept(entry),
            eAction.BATTLE_REQUEST when !isOwn && (entry.m_ToUserID == 0 || circle.IsMyUser(entry.m_ToUserID)) => Join(entry),
            eAction.BATTLE_RECEIVE => Watch(entry),
            eAction.BATTLE_RESULT => new(BATTLE_RECEIVE, IsReplay(entry), "btnFriend_TimeLine_02_12"),
            eAction.TOURNAMENT_OPEN or eAction.TOURNAMENT_CLOSE or eAction.TOURNAMENT_ENTRY => Enter(entry),
            eAction.SHOPGIFT_SEND when !isOwn => TakeGift(row),
            eAction.ITEM_REQUEST_START => isOwn ? Collect() : Give(row),
            eAction.COMEBACK_LOGIN => Welcome(row),
            eAction.COMEBACK_RECEIVE => new(COMEBACK_RECEIVE, false, Taken),
            _ => TIME_LINE_BUTTON.None,
        };
    }

    /// <summary>Friend requests can also be declined.</summary>
    public TIME_LINE_BUTTON Second(TIME_LINE_GROUP row) =>
        row.m_TimeLine is { m_Action: eAction.FRIEND_APPLYING } entry && circle.GetFriendStatus(entry.m_UserID) == T_FRIEND.eStatus.PENDING
            ? new(FRIEND_NG, true)
            : TIME_LINE_BUTTON.None;

    private TIME_LINE_BUTTON Accept(T_TIME_LINE entry) => circle.GetFriendStatus(entry.m_UserID) switch
    {
        T_FRIEND.eStatus.PENDING => new(FRIEND_OK, !Player.m_FRIEND_INFO.IsWakuMax),
        T_FRIEND.eStatus.FRIEND => new(FRIEND_OK, false, m_Text: Text("mesFriend_TLMessage_01_04")),
        _ => new(FRIEND_OK, false, m_Text: Text("mesFriend_TLMessage_01_05")),
    };

    private static TIME_LINE_BUTTON Join(T_TIME_LINE entry) =>
        entry.m_Value < entry.MostGuests && T_REQUEST_BATTLE.IsTimeLineValid(entry.m_Datetime)
            ? new(BATTLE_RECEIVE, true)
            : new(BATTLE_RECEIVE, false, Over);

    /// <summary>A battle that the player took part in is over, because the player has left it.</summary>
    private TIME_LINE_BUTTON Watch(T_TIME_LINE entry) =>
        T_REQUEST_BATTLE.IsRequestValid(entry.m_Datetime) && !circle.IsMyUser(entry.m_UserID) && !circle.IsMyUser(entry.m_ToUserID)
            ? new(BATTLE_RECEIVE, circle.IsWatch(entry.m_UserID), "btnFriend_TimeLine_02_11")
            : new(BATTLE_RECEIVE, false, Over);

    /// <summary>Only battles recorded with the current rules can be replayed.</summary>
    private static bool IsReplay(T_TIME_LINE entry) => entry.m_String.Length > 0 && entry.m_Value == VersionManager.Battle;

    private static TIME_LINE_BUTTON Enter(T_TIME_LINE entry) => IsOpen(entry)
        ? new(TOURNAMENT_ENTRY, true, "btnFriend_TimeLine_Filter_02", TimeLeft(entry.m_String))
        : new(TOURNAMENT_ENTRY, false, Over);

    private static TIME_LINE_BUTTON TakeGift(TIME_LINE_GROUP row)
    {
        var caption = row.m_MyRecive ? Taken : !IsOpen(row.m_TimeLine) ? Over : IsFull(row.m_TimeLine) ? AllGone : "";
        return caption.Length == 0 ? new(SHOPGIFT_RECEIVE, true, m_Text: TimeLeft(row.m_TimeLine.m_String)) : new(SHOPGIFT_RECEIVE, false, caption);
    }

    private TIME_LINE_BUTTON Collect()
    {
        var request = Player.m_T_REQUEST_ITEM;
        return request.IsPeriodTime
            ? new(ITEM_REQUEST_RECEIVE, true, m_Text: TimeLeft(request.GetPeriodTime()))
            : new(ITEM_REQUEST_RECEIVE, true, "btnFriend_TimeLine_02_06");
    }

    private TIME_LINE_BUTTON Give(TIME_LINE_GROUP row)
    {
        var entry = row.m_TimeLine;
        var item = M_ITEM_DICT.Instance.Find(entry.m_ReID);
        var isOver = item is null || entry.m_String is "" or "end" || !IsOpen(entry);
        var caption = row.m_MyRecive ? "btnFriend_TimeLine_02_10" : isOver ? Over : IsFull(entry) ? AllGone : "";
        if (item is null || caption.Length > 0)
        {
            return new(ITEM_REQUEST_DONATION, false, caption);
        }

        var owned = Player.GetHaveItemNum(item.m_ItemID);
        return new(ITEM_REQUEST_DONATION, owned >= item.GetDonationItemNum(), m_Text: $"{Text("mesShop_NumHave")}{owned}");
    }

    private TIME_LINE_BUTTON Welcome(TIME_LINE_GROUP row) => row.m_MyRecive ? new(COMEBACK_RECEIVE, false, Taken)
        : row.m_TimeLine.m_UserID == 0 || circle.IsComeBackRequest(row.m_TimeLine.m_UserID) ? new(COMEBACK_RECEIVE, true)
        : TIME_LINE_BUTTON.None;

    private static bool IsOpen(T_TIME_LINE entry) => DateText.IsNowWithin("", entry.m_String);

    private static bool IsFull(T_TIME_LINE entry) => entry.m_Reference > 0 && entry.m_Value >= entry.m_Reference;

    /// <summary>Gifts may have no end.</summary>
    private static string TimeLeft(string end) =>
        end.Length == 0 ? "" : AppDateTime.GetRemainStringPack_FromString("timeCom_Title_DeadLine", end, "");

    private static string Text(string key) => M_MESSAGE_MULTI_DICT.GetText(key);
}
