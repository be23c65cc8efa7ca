using System.Reflection;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The data of an answer: members of the call's class, and of the player's state if the call updates it.</summary>
public sealed class Answer : Dictionary<string, object?>
{
    private static readonly FieldInfo[] State = typeof(T_USER_DATA).GetFields(BindingFlags.Public | BindingFlags.Instance);

    /// <summary>
    /// Only true for the call by which the home asks for news. With any other answer, notices might have to wait for a window to close, and players
    /// would read of calls to battle that have long been taken back. Players who are connected to the relay get none either.
    /// </summary>
    public bool CarriesNotices { get; init; }

    /// <summary>The player's whole state.</summary>
    public static Answer WholeState(Player player)
    {
        var answer = new Answer();
        foreach (var member in State)
        {
            answer.Add(member.Name, member.GetValue(player.Data));
        }

        return answer;
    }

    /// <summary>
    /// Adds the lists that rewards and prices change, which clients replace as a whole, and the badges: a mission may be finished, or a
    /// reward may have become a present.
    /// </summary>
    public Answer WithHoldings(Player player)
    {
        this[nameof(T_USER_DATA.m_T_ITEM)] = player.Data.m_T_ITEM;
        this[nameof(T_USER_DATA.m_T_UNIT)] = player.Data.m_T_UNIT;
        this[nameof(T_USER_DATA.m_T_EMBLEM)] = player.Data.m_T_EMBLEM;
        TryAdd(nameof(T_USER_DATA.m_T_USER_PROFILE), new Answer { [nameof(T_USER_PROFILE.m_NewsFlag)] = player.Profile.m_NewsFlag });
        return this;
    }

    public Answer WithProfile(Player player)
    {
        this[nameof(T_USER_DATA.m_T_USER_PROFILE)] = player.Profile;
        return this;
    }

    /// <summary>Empty when there is no data.</summary>
    public string Write() => Count == 0 ? "" : JsonOverlay.Write(this);
}
