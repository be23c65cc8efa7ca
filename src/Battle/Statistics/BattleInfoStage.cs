using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The log of one battle. It is sent with these field names, in this order.</summary>
public sealed class BattleInfoStage
{
    public string m_RoomName = "none";
    public int m_MyPlayerNo = -1;
    public string m_GameStartTime = "";
    public eBattleType m_BattleType;
    public float m_MatchingWaitTime;

    /// <summary>Counts in every phase, from the first tick on.</summary>
    public float m_BattleTime;

    public List<BattleInfoPlayer> m_Player = [];

    /// <summary>Times at which inputs were late.</summary>
    public List<float> m_SyncError = [];

    public bool m_SyncDisconnect;
    public BattleInfoQuest m_Quest = new();
    public int m_WinnerUserID = -1;
    public bool m_EndFlg;
}
