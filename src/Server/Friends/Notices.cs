using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Short notices, mostly about friends' actions. They are sent when the player's client asks for news.</summary>
public sealed class Notices(PlayerStore players, FriendStore friends)
{
    /// <summary>After a long absence, the newest ones are enough.</summary>
    private const int Most = 10;

    private static readonly TimeSpan Life = TimeSpan.FromDays(1);

    /// <param name="otherID">0 for all friends.</param>
    /// <param name="label">Text of the notice; {0} is the player's name.</param>
    /// <param name="life">For how long it is news; a day if omitted.</param>
    public void Tell(Player player, int otherID, string label, TimeSpan? life = null) =>
        Change(player, otherID, (other, name) => Add(other, label, name, life ?? Life));

    /// <summary>Takes back a player's notice from those who haven't got it yet.</summary>
    /// <param name="otherID">0 for all friends.</param>
    public void TakeBack(int playerID, int otherID, string label)
    {
        if (players.Find(playerID) is { } player)
        {
            Change(player, otherID, (other, name) => Remove(other, Write(other, label, name)));
        }
    }

    /// <summary>Adds a notice for this player only. The caller saves the player.</summary>
    public static void Tell(Player player, string label)
    {
        Add(player, label, "", Life);
        player.Notices[^1].m_IsEnableGoButton = false;
    }

    private void Change(Player player, int otherID, Action<Player, string> change)
    {
        foreach (var id in otherID == 0 ? friends.FriendIDs(player.ID) : [otherID])
        {
            if (ComputerPlayers.IsComputer(id) || players.Find(id) is not { } other)
            {
                continue;
            }

            change(other, RecordContext.NameOf(other.Language, player.Profile.m_DisplayName, player.Profile.m_DisplayName_EN));
            players.Save(other);
        }
    }

    private static void Add(Player player, string label, string name, TimeSpan life)
    {
        var text = Write(player, label, name);
        Remove(player, text);
        player.Notices.Add(new Menu_ToastData { m_Message = text, m_Datetime = DateText.Write(RecordContext.Now() + life) });
        player.Notices = player.Notices.TakeLast(Most).ToList();
    }

    private static void Remove(Player player, string text) => player.Notices.RemoveAll(notice => notice.m_Message == text);

    private static string Write(Player player, string label, string name) =>
        TextFormat.Fill(M_MESSAGE_MULTI_DICT.UI.Find(label)?.GetText(player.Language) ?? label, name);
}
