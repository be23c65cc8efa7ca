using MessagePack;

namespace Quillmoor.Battle;

/// <summary>An operation that a unit runs immediately after its creation.</summary>
[MessagePackObject(true)]
public sealed class EXT_CREATE_INFO
{
    public string m_FuncName = "";
    public float[] m_Param = [];
}
