using MessagePack;

namespace Quillmoor.Records;

/// <summary>Who takes part in a battle, and with which units: what players tell each other before it, and what a recording keeps of them.</summary>
[MessagePackObject(true)]
public sealed class SetupUserData
{
    /// <summary>The player's number in the battle.</summary>
    public int m_ID;

    public PLAYER_INFO m_playerInfo = new();

    /// <summary>King, healer and guard.</summary>
    public List<UNIT_INFO> m_main_Info_List = [];

    /// <summary>In the order in which they are played.</summary>
    public List<UNIT_INFO> m_unit_Info_List = [];
}
