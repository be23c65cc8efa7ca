using System.Globalization;
using Quillmoor.Records;
using static Quillmoor.Records.T_TIME_LINE;

namespace Quillmoor.Game;

/// <summary>Creates the texts of the timeline's rows.</summary>
public static class TimeLineWords
{
    public static string Message(TIME_LINE_GROUP row, FriendCircle circle)
    {
        var entry = row.m_TimeLine;
        var isOwn = circle.IsMyUser(entry.m_UserID);
        var isMulti = entry.IsMultiBattle;
        return entry.m_Action switch
        {
            eAction.HIGH_TOUCH => Text("mesFriend_TLMessage_00_01", entry.m_Value),
            eAction.CHAT_POST => Text(
                "mesFriend_TLMessage_08_01", Text(string.Create(CultureInfo.InvariantCulture, $"mesFriend_TimeLine_Chat_{entry.m_ReID:D2}"))),
            eAction.FRIEND_APPLYING => Text(isOwn ? "mesFriend_TLMessage_01_01" : "mesFriend_TLMessage_01_02"),
            eAction.FRIEND_OK => Text(isOwn || circle.IsMyUser(entry.m_ToUserID) ? "mesFriend_TLMessage_01_03" : "mesFriend_TLMessage_01_06"),
            eAction.BATTLE_REQUEST when isMulti => Text(isOwn ? "mesFriend_TLMessage_06_07" : "mesFriend_TLMessage_06_08"),
            eAction.BATTLE_REQUEST => Text(isOwn ? "mesFriend_TLMessage_06_01" : "mesFriend_TLMessage_06_02"),
            eAction.BATTLE_RECEIVE when circle.IsWatch(entry.m_UserID) =>
                Text(isMulti ? "mesFriend_TLMessage_06_10" : "mesFriend_TLMessage_06_04"),
            eAction.BATTLE_RECEIVE => Text(isMulti ? "mesFriend_TLMessage_06_12" : "mesFriend_TLMessage_06_03"),
            eAction.BATTLE_RESULT => Text(isMulti ? "mesFriend_TLMessage_06_11" : "mesFriend_TLMessage_06_05"),
            eAction.TOURNAMENT_OPEN => Text("mesFriend_TLMessage_02_01", circle.FindUserName(entry.m_UserID)),
            eAction.TOURNAMENT_CLOSE => Text("mesFriend_TLMessage_02_03", circle.FindUserName(entry.m_UserID)),
            eAction.TOURNAMENT_ENTRY => Text("mesFriend_TLMessage_02_02", circle.FindUserName(entry.m_ToUserID)),
            eAction.SHOPGIFT_SEND => Text(isOwn ? "mesFriend_TLMessage_03_01" : "mesFriend_TLMessage_03_02", ItemName(entry)),
            eAction.SHOPGIFT_RECEIVE => Text("mesFriend_TLMessage_03_03", ItemName(entry)),
            eAction.ITEM_REQUEST_START when M_ITEM_DICT.Instance.Find(entry.m_ReID) is null => Text("mesFriend_TLMessage_04_08"),
            eAction.ITEM_REQUEST_START => Text(isOwn ? "mesFriend_TLMessage_04_01" : "mesFriend_TLMessage_04_02", ItemName(entry)),
            eAction.ITEM_DONATION => Text("mesFriend_TLMessage_04_03", ItemName(entry)),
            eAction.ITEM_REQUEST_END when entry.m_Value == 0 || !row.m_MyRecive => Text("mesFriend_ItemRequest_error_01"),
            eAction.ITEM_REQUEST_END => Text(isOwn ? "mesFriend_TLMessage_04_05" : "mesFriend_TLMessage_04_06"),
            eAction.COMEBACK_REQUEST => Text("mesFriend_TLMessage_05_01"),
            eAction.COMEBACK_LOGIN or eAction.COMEBACK_RECEIVE =>
                Text(entry.m_UserID == 0 ? "mesFriend_TLMessage_05_03" : "mesFriend_TLMessage_05_02"),
            eAction.TWITTER_CONECT => Text("mesFriend_TLMessage_07_01"),
            eAction.TWITTER_POST or eAction.YOUTUBE_CONECT => Text("mesFriend_TLMessage_07_02"),
            eAction.INVITE_POST => Text("mesFriend_TLMessage_07_07"),
            eAction.INVITE_OK => Text("mesFriend_TLMessage_07_05"),
            _ => Text("mesFriend_TLMessage_Unknown", entry.m_Action),
        };
    }

    private static string ItemName(T_TIME_LINE entry) => M_ITEM_DICT.Instance.Find(entry.m_ReID)?.GetName() ?? Text("mesFriend_TLMessage_04_07");

    private static string Text(string key, params object[] values) => M_MESSAGE_MULTI_DICT.GetText(key, values);
}
