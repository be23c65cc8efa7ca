namespace Quillmoor.Records;

/// <summary>Reports the start of a battle.</summary>
public sealed class SERVER_TASK_BATTLE_START : BattleTask
{
    public CHANCE_DATA m_CHANCE_DATA = new();
    public int m_BattlePoint;
    public int m_OppBattlePoint;

    public SERVER_TASK_BATTLE_START(
        int userID, eBattleType type, string roomName, int team, string deck, string opponentIDs, int ownerID)
        : base("Start", userID, type, roomName)
    {
        SetParam(AppConfigParam.BTL_TEAM, team);
        SetParam(AppConfigParam.BTL_DECK, deck);
        SetParam(AppConfigParam.BTL_OPPID, opponentIDs);
        SetParam(AppConfigParam.BTL_OWNER, ownerID);
    }

    public bool Request_Friend(int requestID) => RequestRank(requestID);

    public bool Request_Tournament(int competitionID) => RequestRank(competitionID);

    public bool Request_LimitedEvent(int eventID) => RequestRank(eventID);

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_CHANCE_DATA.JsonToArray();
    }

    private bool RequestRank(int id)
    {
        SetParam(AppConfigParam.BTL_RANK, id);
        return Request();
    }
}
