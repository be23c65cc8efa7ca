namespace Quillmoor.Records;

/// <summary>Competitions hosted by players. A Setup method selects the request; the caller then queues the call.</summary>
public sealed class SERVER_TASK_COMPETITIONS() : PlayerTask("Competitions")
{
    /// <summary>From this bit on, a filter has one bit for each number of players; the bits before it exclude optional rules.</summary>
    public const int FirstPlayerNum = 3;

    public enum Mode
    {
        Create = 0,
        UserParticipation = 1,
        GetReward = 2,
        GetCompeData = 3,
        GetParticipationList = 4,
        GetRecommendCompeDataList = 5,
        Participation = 6,
        Secession = 7,
        LastRanking = 8
    }

    /// <summary>An <see cref="eCompetitionState"/>.</summary>
    public int m_ReturnState;

    public COMPETITIONS_DATA m_CompetitionsData = new();
    public List<COMPE_PARTICIPANT> m_CompeParticipantData = [];
    public List<COMPETITIONS_DATA> m_CompetitionsList = [];
    public List<M_REWARD_APPLY> m_RewardList = [];

    public void SetupCreate(int start, int during, int players, int minimumPlayers, int total, bool powerLimit, bool password)
    {
        SetMode(Mode.Create);
        SetParam(AppConfigParam.CMP_START_TIME, start);
        SetParam(AppConfigParam.CMP_DURING, during);
        SetParam(AppConfigParam.CMP_PLAYER_NUM, players);
        SetParam(AppConfigParam.CMP_TOTAL, total);
        SetParam(AppConfigParam.ID, powerLimit);
        SetParam(AppConfigParam.TYPE, password);
        SetParam(AppConfigParam.NUM, minimumPlayers);
    }

    public void SetupGetParticipation(int userID, bool withPlayers)
    {
        SetMode(Mode.UserParticipation);
        SetParam(AppConfigParam.ID, userID);
        SetParam(AppConfigParam.TYPE, withPlayers);
    }

    public void SetupGetReward(int competitionID) => Setup(Mode.GetReward, competitionID);

    public void SetupGetCompetitions(int competitionID) => Setup(Mode.GetCompeData, competitionID);

    public void SetupLastRanking(int competitionID) => Setup(Mode.LastRanking, competitionID);

    /// <param name="filter">One bit for each condition.</param>
    public void SetupGetRecommendCompetitionsList(uint filter) => Setup(Mode.GetRecommendCompeDataList, filter);

    public void SetupParticipation(int competitionID, int password)
    {
        Setup(Mode.Participation, competitionID);
        SetParam(AppConfigParam.TYPE, password);
    }

    public void SetupSecession() => SetMode(Mode.Secession);

    private void Setup(Mode mode, long id)
    {
        SetMode(mode);
        SetParam(AppConfigParam.ID, id);
    }

    private void SetMode(Mode mode) => SetParam(AppConfigParam.MODE, mode.ToString());
}
