namespace Quillmoor.Battle;

/// <summary>Statistics of the local player, for quests.</summary>
public sealed class BattleInfoQuest
{
    public int m_PushChatStamp;

    /// <summary>Units played, by feature.</summary>
    public int[] m_PushFeature = new int[8];
}
