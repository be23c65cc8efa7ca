namespace Quillmoor.Records;

/// <summary>The values of a unit that the screens show.</summary>
public sealed class M_UNIT_PTN_STATUS
{
    public int m_Ptn;

    /// <summary>Lines of number, member and, for the short list, "S": "1:m_HPMaster:S".</summary>
    public string m_Data = "****";
}
