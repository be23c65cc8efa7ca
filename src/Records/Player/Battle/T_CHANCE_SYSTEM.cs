using MessagePack;

namespace Quillmoor.Records;

/// <summary>The player's progress in a chance battle.</summary>
[MessagePackObject(true)]
public sealed class T_CHANCE_SYSTEM
{
    public int m_ChanceID;
    public int m_ChanceValue;

    /// <summary>Ids of the units encountered, as a JSON array.</summary>
    public string m_ChanceData = "";
}
