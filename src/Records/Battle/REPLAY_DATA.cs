using MessagePack;

namespace Quillmoor.Records;

/// <summary>The recording of a battle: its initial state and all actions of the players.</summary>
[MessagePackObject(true)]
public sealed class REPLAY_DATA
{
    public int m_Ver;
    public eBattleType m_BattleType;
    public uint m_Seed;
    public int m_StageID;

    /// <summary>Number of the row with the bosses that two players fought together; 0 when players fought each other.</summary>
    public int m_TagMatchBattleLevel;

    /// <summary>The row itself, as it was in that battle.</summary>
    public M_TAG_MATCH_DATA? m_TagMatchData;

    /// <summary>The chance battle, if it was one.</summary>
    public M_CHANCE_SYSTEM m_M_CHANCE_DATA = new();

    /// <summary>The number of human players, who come first; the others were computer players from the start.</summary>
    public int m_PlayerNum_Human;

    /// <summary>Indexed by the player's number in the battle.</summary>
    public SetupUserData[] m_UserData = [];

    /// <summary>The tick from which on the computer played, by the number in the record of each player who left.</summary>
    public Dictionary<byte, int> m_TakeOverTicks = [];

    /// <summary>The players' actions in each tick.</summary>
    public byte[] replayRecord = [];
}
