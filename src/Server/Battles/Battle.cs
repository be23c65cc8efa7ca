using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>One player's part in a battle. Its fields are stored.</summary>
public sealed class Battle
{
    public LOG_BATTLE_START Start = new();

    /// <summary>None while the battle runs.</summary>
    public LOG_BATTLE_RESULT? Result;

    public eBattleType Type;

    public string Started = "";

    public string Room => Start.m_RoomName;

    public int PlayerID => Start.m_UserID;
}

/// <summary>The numbers that clients report as the end of a battle.</summary>
public enum eBattleResult
{
    DRAW = 0,
    WIN = 1,
    LOSE = 2
}
