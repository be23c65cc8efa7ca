using Quillmoor.Records;

namespace Quillmoor.Server;

public sealed class CompetitionCalls(
    Competitions competitions, CompetitionPrizes prizes, CompetitionStore store, PlayerStore players, BattleStore battles)
{
    // Bits of the list's filter.
    private const int WithoutCode = 1;
    private const int WithoutPowerLimit = 2;

    private const int MostListed = 30;

    public void AddTo(CallDesk desk)
    {
        desk.Add("Competitions", "GetUIData", (_, _) => new Answer
        {
            [nameof(SERVER_TASK_COMPETITIONS_UI.m_CompetitionsUI)] = competitions.Choices,
            [nameof(SERVER_TASK_COMPETITIONS_UI.m_RewardList)] = CompetitionPrizes.Of(competitions.Choices)
        });
        Add(desk, SERVER_TASK_COMPETITIONS.Mode.Create, Create);
        Add(desk, SERVER_TASK_COMPETITIONS.Mode.UserParticipation, Participation);
        Add(desk, SERVER_TASK_COMPETITIONS.Mode.Participation, Join);
        Add(desk, SERVER_TASK_COMPETITIONS.Mode.Secession, Leave);
        Add(desk, SERVER_TASK_COMPETITIONS.Mode.GetCompeData, Show);
        Add(desk, SERVER_TASK_COMPETITIONS.Mode.GetParticipationList, Show);
        Add(desk, SERVER_TASK_COMPETITIONS.Mode.GetRecommendCompeDataList, Recommend);
        Add(desk, SERVER_TASK_COMPETITIONS.Mode.LastRanking, LastRanking);
        Add(desk, SERVER_TASK_COMPETITIONS.Mode.GetReward, Reward);
    }

    private static void Add(CallDesk desk, SERVER_TASK_COMPETITIONS.Mode mode, Func<ApiCall, Player, Answer> answer) =>
        desk.Add("Competitions", mode.ToString(), answer);

    private static int ID(ApiCall call) => call.Number(AppConfigParam.ID);

    private Answer Create(ApiCall call, Player player)
    {
        var state = competitions.Create(player, new CompetitionWish(
            call.Number(AppConfigParam.CMP_START_TIME),
            call.Number(AppConfigParam.CMP_DURING),
            call.Number(AppConfigParam.CMP_PLAYER_NUM),
            call.Number(AppConfigParam.CMP_TOTAL),
            HasPowerLimit: call.Flag(AppConfigParam.ID),
            HasCode: call.Flag(AppConfigParam.TYPE)));
        return Changed(player, state);
    }

    private Answer Join(ApiCall call, Player player) =>
        Changed(player, competitions.Join(player, ID(call), code: call.Number(AppConfigParam.TYPE)));

    private Answer Leave(ApiCall call, Player player)
    {
        competitions.Leave(player);
        return Changed(player, eCompetitionState.DONE);
    }

    private Answer Changed(Player player, eCompetitionState state)
    {
        var answer = Describe(store.Of(player.ID));
        answer[nameof(SERVER_TASK_COMPETITIONS.m_ReturnState)] = (int)state;
        return answer.WithHoldings(player);
    }

    private Answer Show(ApiCall call, Player player) =>
        Describe(store.Find(ID(call)) is { } competition ? CompetitionStore.WithoutSecrets(competition) : null);

    private Answer Participation(ApiCall call, Player player)
    {
        var competition = store.Of(ID(call));
        var answer = Describe(competition is null || ID(call) == player.ID ? competition : CompetitionStore.WithoutSecrets(competition));
        answer[nameof(SERVER_TASK_COMPETITIONS.m_RewardList)] = CompetitionPrizes.Of(competitions.Choices);
        return answer;
    }

    private Answer Recommend(ApiCall call, Player player)
    {
        competitions.EnsureComputerCompetitions();
        var filter = uint.TryParse(call.Text(AppConfigParam.ID), out var bits) ? bits : 0;
        return new Answer
        {
            [nameof(SERVER_TASK_COMPETITIONS.m_CompetitionsList)] = store.Running()
                .Where(competition => Passes(competition, filter))
                .Take(MostListed)
                .Select(CompetitionStore.WithoutSecrets)
                .Select(competitions.Describe)
                .ToList()
        };
    }

    private bool Passes(T_COMPETITIONS competition, uint filter)
    {
        const int firstPlayerNum = SERVER_TASK_COMPETITIONS.FirstPlayerNum;
        return (!Has(filter, WithoutCode) || competition.m_Password == 0)
            && (!Has(filter, WithoutPowerLimit) || competition.m_PowerLimitLevel == 0)
            && (filter >> firstPlayerNum == 0
                || Has(filter, firstPlayerNum + Array.IndexOf(competitions.Choices.m_PlayerNumArray, competition.m_MaxPlayerNum)));
    }

    /// <summary>The player's own final standing comes first.</summary>
    private Answer LastRanking(ApiCall call, Player player)
    {
        var competition = store.Find(ID(call)) is { } found ? CompetitionStore.WithoutSecrets(found) : null;
        var answer = Describe(competition);
        if (competition is not null)
        {
            answer[nameof(SERVER_TASK_COMPETITIONS.m_CompeParticipantData)] = store.Participants(competition.m_CompetitionsID)
                .OrderBy(other => other.m_UserID == player.ID ? 0 : 1)
                .Select(Describe)
                .ToList();
            answer[nameof(SERVER_TASK_COMPETITIONS.m_RewardList)] = prizes.For(player.ID, competition);
        }

        return answer;
    }

    private Answer Reward(ApiCall call, Player player) => new Answer
    {
        [nameof(SERVER_TASK_COMPETITIONS.m_ReturnState)] =
            (int)(prizes.AreUndecided(ID(call)) ? eCompetitionState.UNDECIDED : eCompetitionState.DONE),
        [nameof(SERVER_TASK_COMPETITIONS.m_RewardList)] = prizes.Collect(player, ID(call))
    }.WithHoldings(player);

    private Answer Describe(T_COMPETITIONS? competition) => new()
    {
        [nameof(SERVER_TASK_COMPETITIONS.m_CompetitionsData)] = competitions.Describe(competition),
        [nameof(SERVER_TASK_COMPETITIONS.m_CompeParticipantData)] =
            competition is null ? [] : store.Participants(competition.m_CompetitionsID).Select(Describe).ToList()
    };

    private COMPE_PARTICIPANT Describe(T_COMPE_PARTICIPANT participant)
    {
        var battle = battles.Shown(participant.m_UserID);
        return new COMPE_PARTICIPANT
        {
            m_CompeParticipant = participant,
            m_UserProfile = players.Find(participant.m_UserID)?.Profile ?? new T_USER_PROFILE(),
            m_BattleDatetime = battle?.Started ?? "",
            m_BattleRoom = battle?.OpenRoom ?? "",
            m_BattleType = battle?.Type ?? eBattleType.PRACTICE
        };
    }

    private static bool Has(uint filter, int bit) => (filter & (1u << bit)) != 0;
}
