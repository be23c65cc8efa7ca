using MessagePack;

namespace Quillmoor.Records;

/// <summary>A participant of a battle and their units. Players exchange it before the battle, and recordings store it.</summary>
[MessagePackObject(true)]
public sealed class SetupUserData
{
    private const int Leaders = 3;
    private const int MostCards = 20;

    /// <summary>The player's number in the battle.</summary>
    public int m_ID;

    public PLAYER_INFO m_playerInfo = new();

    /// <summary>The player runs the game in debug mode.</summary>
    public bool m_IsDeveloper;

    /// <summary>King, healer and guard.</summary>
    public List<UNIT_INFO> m_main_Info_List = [];

    /// <summary>In the order of play.</summary>
    public List<UNIT_INFO> m_unit_Info_List = [];

    /// <summary>All units, in the battle's order.</summary>
    [IgnoreMember] public IEnumerable<UNIT_INFO> Units => m_main_Info_List.Concat(m_unit_Info_List);

    /// <summary>
    /// Recalculates the units' values from the tables, because other clients only decide which units they bring. Returns false when such
    /// units can't exist.
    /// </summary>
    /// <param name="isComputer">The cards of computer players are slightly weaker than their levels say.</param>
    public bool TakeParamFromTables(bool isComputer)
    {
        if (m_playerInfo is null
            || m_main_Info_List is not { Count: Leaders }
            || m_unit_Info_List is not { Count: > 0 and <= MostCards }
            || !Units.All(unit => unit is { m_RootUnitID: 0 } && unit.TakeParamFromTables()))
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
