using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <content>Marigold's friends and friend requests, and their recent activities.</content>
internal sealed partial class SampleWorld
{
    private const int NearFriend = 2;
    private const int FighterChip = 10010;
    private const int HunterChip = 10020;
    private const int GiftForFriends = 61000;

    private static readonly int[] ComputerFriends = [NearFriend, 3, 6, 9, 13, 15, 20];

    /// <summary>Players with names of the maximum length.</summary>
    private Player _wilhelmina = null!;
    private Player _captain = null!;

    private void MakeFriends(Player marigold)
    {
        _wilhelmina = NewPlayer("Wilhelmina", eLanguage.EN, emblem: 21);
        _captain = NewPlayer("風車の丘の見張り番長", eLanguage.JP, emblem: 3);
        foreach (var (place, id) in ComputerFriends.Append(_wilhelmina.ID).Append(_captain.ID).Index())
        {
            Ago(600 - (place * 40), () => _friends.Link(marigold.ID, id, T_FRIEND.eStatus.FRIEND, T_FRIEND.eStatus.FRIEND));
        }

        Ago(60, () =>
        {
            var favourite = _friends.Find(marigold.ID, _wilhelmina.ID);
            favourite.m_Favorite = 1;
            _friends.Save(favourite);
        });

        (string Name, T_FRIEND.eStatus Status, T_FRIEND.eStatus Back)[] others =
        [
            ("MMMMWWWWMM", T_FRIEND.eStatus.PENDING, T_FRIEND.eStatus.APPLYING),
            ("Pim", T_FRIEND.eStatus.PENDING, T_FRIEND.eStatus.APPLYING),
            ("こもれび", T_FRIEND.eStatus.PENDING, T_FRIEND.eStatus.APPLYING),
            ("Maximilian", T_FRIEND.eStatus.APPLYING, T_FRIEND.eStatus.PENDING),
            ("Ada", T_FRIEND.eStatus.APPLYING, T_FRIEND.eStatus.PENDING),
        ];
        foreach (var (place, (name, status, back)) in others.Index())
        {
            var other = NewPlayer(name, eLanguage.EN, emblem: 2);
            Ago(5 + (place * 7), () =>
            {
                _friends.Link(marigold.ID, other.ID, status, back);
                var (from, to) = status == T_FRIEND.eStatus.PENDING ? (other, marigold) : (marigold, other);
                Post(from.ID, to.ID, T_TIME_LINE.eAction.FRIEND_APPLYING);
            });
        }

        FillTimeLine(marigold);
        _wilhelmina.Data.m_T_USER_SNS.m_URL_Youtube = "wilhelmina";

        // Last seen more than a month ago, so he can be invited back.
        _captain.Data.m_T_USER_LOGIN.m_LoginDayNum = FRIEND_DATA.DaysToBeMissed;
        Ago(34 * 24, () => _captain.LastSeen = AppDateTime.GetNowToString());
    }

    private void FillTimeLine(Player marigold)
    {
        var requests = new ItemRequests(_players, _friends, _timeLine, _missions, _random);
        var invitations = new Invitations(
            _database, _players, _friends, _timeLine, new Notices(_players, _friends), new Relay(), NullLogger.Instance);
        var greetings = new Greetings(_friends, _timeLine, _rewards);
        Ago(60, () => Post(_wilhelmina.ID, marigold.ID, T_TIME_LINE.eAction.FRIEND_OK));
        Ago(52, () => Post(NearFriend, 0, T_TIME_LINE.eAction.CHAT_POST, about: 3));
        Ago(44, () => Post(_captain.ID, marigold.ID, T_TIME_LINE.eAction.COMEBACK_LOGIN, value: 20));
        Ago(30, () => new Gifts(_friends, _timeLine, _rewards).Send(_wilhelmina, [Rewards.Show(eApplyType.ITEM, GiftForFriends, 1)]));
        Ago(20, () => Post(marigold.ID, _wilhelmina.ID, T_TIME_LINE.eAction.CHAT_POST, about: 5));
        Ago(11, () => requests.Ask(_wilhelmina, FighterChip));
        Ago(9, () => requests.Ask(marigold, HunterChip));
        Ago(4, () => greetings.Exchange(marigold));
        Ago(1, () => Post(_wilhelmina.ID, marigold.ID, T_TIME_LINE.eAction.CHAT_POST, about: 1));
        Ago(0.05, () => invitations.Invite(_wilhelmina, friendID: 0, isMulti: true));
    }

    private void Post(int from, int to, T_TIME_LINE.eAction action, int about = 0, int value = 0) =>
        _timeLine.Add(new T_TIME_LINE { m_UserID = from, m_ToUserID = to, m_Action = action, m_ReID = about, m_Value = value });
}
