using MessagePack;

namespace Quillmoor.Battle;

/// <summary>One decision on its way to every client. Positions are field coordinates.</summary>
[MessagePackObject(true)]
public sealed class SyncCommand
{
    public eSyncCommand m_Command;

    /// <summary>The first player of the sender's opposing team carries it out, not the sender.</summary>
    public bool m_Flg;

    public SyncValue[] m_Data = [];

    public int Int(int index) => m_Data[index].m_Int;

    public float Float(int index) => m_Data[index].m_X;

    public bool Bool(int index) => m_Data[index].m_Int != 0;

    /// <summary>Null when the argument was left out.</summary>
    public string Text(int index) => m_Data[index].m_Text;

    public Vec2 Pos(int index) => new(m_Data[index].m_X, m_Data[index].m_Y);
}
