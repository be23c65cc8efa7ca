namespace Quillmoor.Battle;

/// <summary>What the player at this client did, for quests.</summary>
public sealed class BattleInfoQuest
{
    public int m_PushChatStamp;

    /// <summary>Units played, by feature.</summary>
    public int[] m_PushFeature = new int[8];
}
