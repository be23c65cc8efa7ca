using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>One player's part in a battle. Its fields are stored.</summary>
public sealed class Battle
{
    public LOG_BATTLE_START Start = new();

    /// <summary>None while the battle runs.</summary>
    public LOG_BATTLE_RESULT? Result;

    /// <summary>What the player's client has reported of the end, and when, while others still fought. It is counted later.</summary>
    public Dictionary<string, string> Report = [];
    public string Reported = "";

    public eBattleType Type;
    public string Started = "";

    /// <summary>Whose client reports this part: the player's own, or that of the player against whom the computer plays.</summary>
    public int ReporterID;

    /// <summary>The story's chapter and episode, where the battle belongs to one.</summary>
    public int Chapter;
    public int Episode;

    /// <summary>The competition or event that the battle belongs to.</summary>
    public int ContestID;

    /// <summary>The one against whom the player fights in a competition.</summary>
    public int RivalID;

    public string Room => Start.m_RoomName;

    /// <summary>None when nobody else can come there: rooms without a relay have a third part in their names.</summary>
    public string OpenRoom => Room.Count(sign => sign == '_') == 1 ? Room : "";

    public int PlayerID => Start.m_UserID;
}
