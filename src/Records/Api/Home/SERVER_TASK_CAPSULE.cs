namespace Quillmoor.Records;

/// <summary>Opens a treasure capsule with stars (type 0) or energy (type 1).</summary>
public sealed class SERVER_TASK_CAPSULE : PlayerTask
{
    public List<M_REWARD_APPLY> m_RewardData = [];

    public SERVER_TASK_CAPSULE(int slot, int type) : base("UserItem", "Capsule")
    {
        SetParam(AppConfigParam.ID, slot);
        SetParam(AppConfigParam.TYPE, type);
    }
}
