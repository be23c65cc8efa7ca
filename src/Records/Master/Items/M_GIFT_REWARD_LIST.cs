namespace Quillmoor.Records;

/// <summary>One stamp of a bonus sheet.</summary>
public sealed class M_GIFT_REWARD_LIST
{
    public List<M_GIFT_REWARD> m_Gift_Reward = [];
}
