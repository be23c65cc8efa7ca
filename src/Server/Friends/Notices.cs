using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Short notices, mostly about friends' actions. They are sent with the next answer to the player's client.</summary>
public sealed class Notices(PlayerStore players, FriendStore friends)
{
    /// <summary>After a long absence, the newest ones are enough.</summary>
    private const int Most = 10;

    private static readonly TimeSpan Life = TimeSpan.FromDays(1);

    /// <param name="otherID">0 for all friends.</param>
    /// <param name="label">Text of the notice; {0} is the player's name.</param>
    /// <param name="life">For how long it is news; a day if omitted.</param>
    public void Tell(Player player, int otherID, string label, TimeSpan? life = null)
    {
        foreach (var id in otherID == 0 ? friends.FriendIDs(player.ID) : [otherID])
        {
            if (ComputerPlayers.IsComputer(id) || players.Find(id) is not { } other)
            {
                continue;
            }

            Add(other, label, RecordContext.NameOf(other.Language, player.Profile.m_DisplayName, player.Profile.m_DisplayName_EN), life ?? Life);
            players.Save(other);
        }
    }

    /// <summary>Adds a notice for this player only. The caller saves the player.</summary>
    public static void Tell(Player player, string label)
    {
        Add(player, label, "", Life);
        player.Notices[^1].m_IsEnableGoButton = false;
    }

    private static void Add(Player player, string label, string name, TimeSpan life)
    {
        var text = M_MESSAGE_MULTI_DICT.UI.Find(label)?.GetText(player.Language) ?? label;
        player.Notices.Add(new Menu_ToastData { m_Message = TextFormat.Fill(text, name), m_Datetime = DateText.Write(RecordContext.Now() + life) });
        player.Notices = player.Notices.TakeLast(Most).ToList();
    }
}
