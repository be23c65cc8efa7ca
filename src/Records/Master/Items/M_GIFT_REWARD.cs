namespace Quillmoor.Records;

/// <summary>One reward of a group, with its weight for random draws.</summary>
public sealed class M_GIFT_REWARD
{
    public int m_GroupID;
    public eApplyType m_ApplyType;
    public int m_ApplyID;
    public int m_ApplyNum;

    /// <summary>Maximum of the random extra count.</summary>
    public int m_ApplyNumRnd;

    public int m_Lottery;
    public int m_Weight;
}
