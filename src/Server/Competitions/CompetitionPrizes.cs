using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Determines the prizes of competitions and pays them out.</summary>
public sealed class CompetitionPrizes(CompetitionStore store, BattleStore battles, Rewards rewards, PresentBox presents)
{
    private const int EntryPlace = 0;
    private const int Percent = 100;

    /// <summary>Each place's share of a competition's total prize, in per cent.</summary>
    private static readonly (int Place, int Share)[] Shares =
        [(SERVER_TASK_COMPETITIONS_UI.HostPlace, 10), (EntryPlace, 3), (1, 40), (2, 20), (3, 12), (4, 8), (5, 5)];

    /// <summary>All prizes that hosts can offer: the plan, and in remainStop who gets it.</summary>
    public static List<M_REWARD_APPLY> Of(M_COMPETITIONS choices) =>
        [.. choices.m_TotalArray.SelectMany((total, plan) => Shares.Select(share => Prize(total, plan, share)))];

    /// <summary>Whether the competition is over, but the places can still change.</summary>
    public bool AreUndecided(int competitionID) =>
        store.Find(competitionID) is { } competition && CompetitionStore.IsOver(competition) && battles.IsRunningIn(competition);

    /// <summary>
    /// What the player gets at the end of the competition; empty when too few took part. The prizes of the best places are for those who have
    /// won battles.
    /// </summary>
    public List<M_REWARD_APPLY> For(int playerID, T_COMPETITIONS competition)
    {
        var participants = store.Participants(competition.m_CompetitionsID);
        if (participants.Count < competition.m_MinimumPlayerNum
            || participants.Find(other => other.m_UserID == playerID) is not { } standing)
        {
            return [];
        }

        return
        [
            .. Shares.Where(share => share.Place == EntryPlace
                    || (share.Place == standing.m_Ranking && standing.m_WinPoint > 0)
                    || (share.Place == SERVER_TASK_COMPETITIONS_UI.HostPlace && competition.m_UserID == playerID))
                .Select(share => Prize(competition.m_TotalReward, competition.m_TotalRewardID, share))
        ];
    }

    /// <summary>Pays the player's prizes, once. The player keeps the place, as those of the others depend on it.</summary>
    public List<M_REWARD_APPLY> Collect(Player player, int competitionID)
    {
        if (store.Find(competitionID) is not { } competition || !CompetitionStore.IsOver(competition) || AreUndecided(competitionID)
            || store.Standing(player.ID, competitionID) is not { m_Participation: 1 } standing)
        {
            return [];
        }

        var prizes = For(player.ID, competition);
        standing.m_Participation = 0;
        store.Save(standing);
        return [.. prizes.SelectMany(prize => rewards.Grant(player, prize.m_ApplyType, prize.m_ApplyID, prize.m_ApplyNum))];
    }

    /// <summary>Sends the prizes that weren't collected.</summary>
    public void SendLeft(T_COMPETITIONS competition)
    {
        foreach (var standing in store.Participants(competition.m_CompetitionsID)
            .Where(standing => standing.m_Participation == 1 && !ComputerPlayers.IsComputer(standing.m_UserID)))
        {
            var prizes = For(standing.m_UserID, competition);
            if (prizes.Count > 0)
            {
                presents.Add(standing.m_UserID, "mesPresent_Competition", new T_PRESENT
                {
                    m_ApplyTypeJson = JsonHelper.ArryToJson(prizes.Select(prize => (int)prize.m_ApplyType)),
                    m_ApplyIDJson = JsonHelper.ArryToJson(prizes.Select(prize => prize.m_ApplyID)),
                    m_ApplyNumJson = JsonHelper.ArryToJson(prizes.Select(prize => prize.m_ApplyNum))
                });
            }
        }
    }

    private static M_REWARD_APPLY Prize(int total, int plan, (int Place, int Share) share)
    {
        var prize = Rewards.Show(eApplyType.ITEM, ITEM_ID.COIN, total * share.Share / Percent);
        (prize.apply_rate, prize.remainStop) = (plan, share.Place);
        return prize;
    }
}
