using System.Security.Cryptography;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Small tournaments that players hold for each other. A player can only be in one at a time.</summary>
public sealed class Competitions(
    GameTables tables, CompetitionStore store, CompetitionPrizes prizes, PlayerStore players, TimeLine timeLine, Random random, Limits limits)
{
    private const int HeldByComputers = 5;
    private const int LimitedClass = 3;
    private const int LimitedLevel = 10;
    private const int LimitedSkill = 1;

    /// <summary>The options for hosts.</summary>
    public M_COMPETITIONS Choices { get; } = ChoicesOf(tables);

    /// <summary>
    /// Tells the hosts' friends about competitions that ended since the last call, and sends old prizes that were never collected.
    /// </summary>
    public void Refresh()
    {
        foreach (var competition in store.Old())
        {
            prizes.SendLeft(competition);
            store.Remove(competition.m_CompetitionsID);
        }

        foreach (var competition in store.TakeEnded())
        {
            if (players.Find(competition.m_UserID) is { } host)
            {
                Tell(host, competition, T_TIME_LINE.eAction.TOURNAMENT_CLOSE, competition.m_EndDatetime);
            }
        }
    }

    public eCompetitionState Create(Player player, CompetitionWish wish)
    {
        if (wish.Plan < 0 || wish.Plan >= Choices.m_UseTicketNumArray.Length
            || !Choices.m_StartTimeArray.Contains(wish.HoursUntilStart) || !Choices.m_DuringArray.Contains(wish.Hours)
            || !Choices.m_PlayerNumArray.Contains(wish.MostPlayers))
        {
            throw new Refusal(eRefusal.NOT_NOW, "invalid competition settings");
        }

        if (store.Of(player.ID) is not null)
        {
            return eCompetitionState.CLOSED;
        }

        var tickets = Choices.m_UseTicketNumArray[wish.Plan];
        if (Holdings.CountOf(player, ITEM_ID.HUNT_TICKET) < tickets)
        {
            return eCompetitionState.NO_TICKETS;
        }

        Holdings.Pay(player, ITEM_ID.HUNT_TICKET, tickets);
        Open(player, wish);
        return eCompetitionState.DONE;
    }

    /// <summary>Ensures that there are always competitions to join.</summary>
    public void EnsureComputerCompetitions()
    {
        var hosts = store.Running().Select(competition => competition.m_UserID).Where(ComputerPlayers.IsComputer).ToHashSet();
        var missing = HeldByComputers - hosts.Count;
        if (missing <= 0 || Choices.m_TotalArray.Length == 0)
        {
            return;
        }

        var idle = players.Computers().Where(computer => !hosts.Contains(computer.ID));
        foreach (var (number, host) in idle.OrderBy(_ => random.Next()).Take(missing).Index())
        {
            Open(host, new CompetitionWish(
                HoursUntilStart: number % 2, OneOf(Choices.m_DuringArray), OneOf(Choices.m_PlayerNumArray),
                random.Next(Choices.m_TotalArray.Length), HasPowerLimit: random.Next(2) == 0, HasCode: false));
        }
    }

    public eCompetitionState Join(Player player, int competitionID, int code)
    {
        if (store.Find(competitionID) is not { } competition || CompetitionStore.IsOver(competition) || store.Of(player.ID) is not null
            || store.Participants(competitionID).Count >= competition.m_MaxPlayerNum)
        {
            return eCompetitionState.CLOSED;
        }

        // Past the limit the code isn't even compared, so guessing reveals nothing.
        var guesser = $"{player.ID}";
        if (competition.m_Password != 0 && (competition.m_Password != code || limits.IsReached(eLimited.WRONG_CODE, guesser)))
        {
            limits.Count(eLimited.WRONG_CODE, guesser);
            return eCompetitionState.WRONG_CODE;
        }

        Enter(player, competition);
        Tell(player, competition, T_TIME_LINE.eAction.TOURNAMENT_ENTRY);
        return eCompetitionState.DONE;
    }

    /// <summary>Removes the player while the competition runs; hosts can't leave their own.</summary>
    public void Leave(Player player)
    {
        if (store.Of(player.ID) is { } competition && competition.m_UserID != player.ID && !CompetitionStore.IsOver(competition))
        {
            store.Leave(competition.m_CompetitionsID, player.ID);
        }
    }

    /// <summary>
    /// Adds a win if the competition was running when the battle began. Prizes wait for the last battles. Once somebody has collected one, the
    /// places are final: otherwise two players could be paid for the same one.
    /// </summary>
    public bool CountWin(int playerID, int competitionID, DateTime began)
    {
        var entries = store.Entries(competitionID);
        if (store.Find(competitionID) is not { } competition
            || !DateText.IsWithin(began, competition.m_StartDatetime, competition.m_EndDatetime)
            || entries.Exists(other => other.m_Participation == 0)
            || entries.Find(entry => entry.m_UserID == playerID) is not { } entry)
        {
            return false;
        }

        entry.m_WinPoint++;
        entry.m_UpdateDatetime = AppDateTime.GetNowToString();
        store.Save(entry);
        return true;
    }

    public eOfferNews NewsFor(Player player) => store.Of(player.ID) is not { } competition ? eOfferNews.TO_SEE
        : CompetitionStore.IsOver(competition) ? eOfferNews.PRIZES
        : eOfferNews.TAKES_PART;

    public COMPETITIONS_DATA Describe(T_COMPETITIONS? competition) => competition is null ? new COMPETITIONS_DATA() : new COMPETITIONS_DATA
    {
        m_Competitions = competition,
        m_UserProfile = players.Find(competition.m_UserID)?.Profile ?? new T_USER_PROFILE()
    };

    private static M_COMPETITIONS ChoicesOf(GameTables tables)
    {
        var choices = tables.Rows<M_COMPETITIONS>().FirstOrDefault() ?? new M_COMPETITIONS();
        choices.JsonToArray();
        return choices;
    }

    private int OneOf(int[] choices) => choices[random.Next(choices.Length)];

    private void Open(Player host, CompetitionWish wish)
    {
        var start = RecordContext.Now().AddHours(wish.HoursUntilStart);
        var competition = new T_COMPETITIONS
        {
            m_UserID = host.ID,
            m_CreateDatetime = AppDateTime.GetNowToString(),
            m_StartDatetime = DateText.Write(start),
            m_EndDatetime = DateText.Write(start.AddHours(wish.Hours)),
            m_MaxPlayerNum = wish.MostPlayers,
            m_MinimumPlayerNum = Choices.m_PlayerMinimumArray[Array.IndexOf(Choices.m_PlayerNumArray, wish.MostPlayers)],
            m_TotalReward = Choices.m_TotalArray[wish.Plan],
            m_TotalRewardID = wish.Plan,
            m_UseTicket = Choices.m_UseTicketNumArray[wish.Plan],
            m_Password = wish.HasCode ? RandomNumberGenerator.GetInt32(1000, 10000) : 0
        };
        if (wish.HasPowerLimit)
        {
            (competition.m_PowerLimitClass, competition.m_PowerLimitLevel, competition.m_PowerLimitSkill) =
                (LimitedClass, LimitedLevel, LimitedSkill);
        }

        store.Add(competition);
        competition.m_DynamicLink = DynamicLink.Make(DynamicLink.Tournament, competition.m_CompetitionsID);
        store.Save(competition);
        Enter(host, competition);
        foreach (var id in players.ComputersNear(host.Arena, CompetitionGuests.PlacesIn(competition)).Where(id => id != host.ID))
        {
            Enter(players.Find(id)!, competition);
        }

        Tell(host, competition, T_TIME_LINE.eAction.TOURNAMENT_OPEN);
    }

    private void Enter(Player player, T_COMPETITIONS competition) => store.Save(new T_COMPE_PARTICIPANT
    {
        m_UserID = player.ID,
        m_CompetitionsID = competition.m_CompetitionsID,
        m_Participation = 1,
        m_EntryDatetime = AppDateTime.GetNowToString(),
        m_EndDatetime = competition.m_EndDatetime
    });

    /// <param name="moment">When it happened; now if omitted.</param>
    private void Tell(Player player, T_COMPETITIONS competition, T_TIME_LINE.eAction action, string moment = "") => timeLine.Add(new T_TIME_LINE
    {
        m_Datetime = moment,
        m_UserID = player.ID,
        m_ToUserID = competition.m_UserID == player.ID ? 0 : competition.m_UserID,
        m_Action = action,
        m_ReID = competition.m_CompetitionsID,
        m_String = competition.m_EndDatetime
    });
}
