using System.Numerics;

namespace Quillmoor.Battle;

/// <summary>What one player puts into one tick: values of seven kinds, each under a key.</summary>
internal sealed partial class InputData
{
    public readonly OrderedDictionary<byte, byte> m_ByteTable = [];
    public readonly OrderedDictionary<byte, byte[]> m_ByteArrayTable = [];
    public readonly OrderedDictionary<byte, int> m_IntTable = [];
    public readonly OrderedDictionary<byte, string> m_StringTable = [];
    public readonly OrderedDictionary<byte, float> m_FloatTable = [];
    public readonly OrderedDictionary<byte, Vector3> m_Vector3Table = [];
    public readonly OrderedDictionary<byte, Vector2> m_Vector2Table = [];

    /// <summary>The player whose input this is.</summary>
    public byte m_OwnerID;

    public int Count =>
        m_ByteTable.Count + m_ByteArrayTable.Count + m_IntTable.Count + m_StringTable.Count + m_FloatTable.Count + m_Vector3Table.Count
        + m_Vector2Table.Count;

    public void CleanUp()
    {
        m_ByteTable.Clear();
        m_ByteArrayTable.Clear();
        m_IntTable.Clear();
        m_StringTable.Clear();
        m_FloatTable.Clear();
        m_Vector3Table.Clear();
        m_Vector2Table.Clear();
    }
}
