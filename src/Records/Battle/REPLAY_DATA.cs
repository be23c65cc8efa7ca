using MessagePack;

namespace Quillmoor.Records;

/// <summary>A battle for those who didn't fight it: how it began, and everything that was done in it.</summary>
[MessagePackObject(true)]
public sealed class REPLAY_DATA
{
    public int m_Ver;
    public eBattleType m_BattleType;
    public uint m_Seed;
    public int m_StageID;

    /// <summary>Number of the row with the bosses whom two players met together; 0 where players met each other.</summary>
    public int m_TagMatchBattleLevel;

    /// <summary>What made it a chance battle.</summary>
    public M_CHANCE_SYSTEM m_M_CHANCE_DATA = new();

    /// <summary>The first of the players are people; the computer played the others from the start.</summary>
    public int m_PlayerNum_Human;

    /// <summary>By their number in the battle.</summary>
    public SetupUserData[] m_UserData = [];

    /// <summary>What the players did in each tick.</summary>
    public byte[] replayRecord = [];
}
