namespace Quillmoor.Records;

/// <summary>An amount of energy, split into paid and free energy.</summary>
public sealed class ENERGY_PACK
{
    public int m_Pay;
    public int m_Free;

    public int GetNum() => m_Pay + m_Free;

    public bool IsPayAndFree => m_Pay > 0 && m_Free > 0;
}
