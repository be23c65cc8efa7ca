namespace Quillmoor.Records;

/// <summary>An amount of energy, split into paid and free energy.</summary>
public sealed partial class ENERGY_PACK
{
    public int m_Pay;
    public int m_Free;

    public int GetNum() => m_Pay + m_Free;
}
