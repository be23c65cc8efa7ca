namespace Quillmoor.Records;

/// <summary>One step of a lottery's stamp card.</summary>
public sealed class M_GACHA_STAMP : ApplyListRow
{
    public int m_GachaID;
    public int m_No;
}
