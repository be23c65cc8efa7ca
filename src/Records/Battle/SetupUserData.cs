using MessagePack;

namespace Quillmoor.Records;

/// <summary>
/// Who takes part in a battle, and with which units: what players tell each other before it, and what a recording keeps of them.
/// </summary>
[MessagePackObject(true)]
public sealed class SetupUserData
{
    private const int Leaders = 3;
    private const int MostCards = 20;

    /// <summary>The player's number in the battle.</summary>
    public int m_ID;

    public PLAYER_INFO m_playerInfo = new();

    /// <summary>The player's program runs for a developer.</summary>
    public bool m_IsDeveloper;

    /// <summary>King, healer and guard.</summary>
    public List<UNIT_INFO> m_main_Info_List = [];

    /// <summary>In the order in which they are played.</summary>
    public List<UNIT_INFO> m_unit_Info_List = [];

    /// <summary>Everybody, as the battle lists them.</summary>
    [IgnoreMember] public IEnumerable<UNIT_INFO> Units => m_main_Info_List.Concat(m_unit_Info_List);

    /// <summary>
    /// Another machine says which units somebody brings; what these can do stands in the tables. False when nobody can come with such
    /// units.
    /// </summary>
    /// <param name="isComputer">Its cards are a little weaker than they say.</param>
    public bool TakeParamFromTables(bool isComputer)
    {
        if (m_playerInfo is null
            || m_main_Info_List is not { Count: Leaders }
            || m_unit_Info_List is not { Count: > 0 and <= MostCards }
            || !Units.All(unit => unit?.TakeParamFromTables() == true))
        {
            return false;
        }

        if (isComputer)
        {
            m_unit_Info_List.ForEach(card => card.UnitAIParamCalc());
        }

        return true;
    }
}
