using MessagePack;

namespace Quillmoor.Battle;

/// <summary>A decision that is sent to every client. Positions are field coordinates.</summary>
[MessagePackObject(true)]
public sealed class SyncCommand
{
    public eSyncCommand m_Command;

    /// <summary>Executed by the first player of the opposing team instead of the sender.</summary>
    public bool m_Flg;

    public SyncValue[] m_Data = [];

    public int Int(int index) => m_Data[index].m_Int;

    public float Float(int index) => m_Data[index].m_X;

    public bool Bool(int index) => m_Data[index].m_Int != 0;

    /// <summary>Null when the argument was left out.</summary>
    public string? Text(int index) => m_Data[index].m_Text;

    public Vec2 Pos(int index) => new(m_Data[index].m_X, m_Data[index].m_Y);
}
