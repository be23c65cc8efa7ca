using MessagePack;

namespace Quillmoor.Records;

/// <summary>A chance battle and the player's progress in it. Sent to spectators and stored in replays.</summary>
[MessagePackObject(true)]
public sealed class CHANCE_DATA
{
    public M_CHANCE_SYSTEM m_M_CHANCE_SYSTEM = new();
    public T_CHANCE_SYSTEM m_T_CHANCE_SYSTEM = new();
    public int m_DeveloperID;
    public string m_ChanceDataTo = "";
    public string m_ChanceDataFrom = "";

    public void JsonToArray() => m_M_CHANCE_SYSTEM.JsonToArray();
}
