using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>One player's part in a battle. Its fields are serialised.</summary>
public sealed class Battle
{
    public LOG_BATTLE_START Start = new();

    /// <summary>Null while the battle runs.</summary>
    public LOG_BATTLE_RESULT? Result;

    /// <summary>The client's report of the end, and its time, if others were still fighting. It is counted later.</summary>
    public Dictionary<string, string> Report = [];
    public string Reported = "";

    /// <summary>The request that ended the battle. Its client may send it again much later, if it missed the answer.</summary>
    public string EndedBy = "";

    /// <summary>What the player's client says about the end; null before.</summary>
    public BattleClaim? Claim;

    public eBattleType Type;
    public string Started = "";

    /// <summary>Until the reporter's client has reached the field. What never begins costs nothing, and may be called off.</summary>
    public bool IsPreparing;

    /// <summary>Whose client reports this part: the player's own or, for a computer player, that of the opponent.</summary>
    public int ReporterID;

    /// <summary>The chapter and episode of a story battle.</summary>
    public int Chapter;
    public int Episode;

    /// <summary>The competition or event that the battle belongs to.</summary>
    public int ContestID;

    /// <summary>The opponent in a competition.</summary>
    public int RivalID;

    public string Room => Start.m_RoomName;

    /// <summary>Empty if no other player can enter: the names of rooms without a relay have a third part.</summary>
    public string OpenRoom => Room.Count(sign => sign == '_') == 1 ? Room : "";

    public int PlayerID => Start.m_UserID;
}
