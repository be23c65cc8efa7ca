using Quillmoor.Records;

namespace Quillmoor.Server;

public sealed class RankingCalls(PlayerStore players, Season season)
{
    private const int ListLength = 50;

    public void AddTo(CallDesk desk)
    {
        desk.Add("BattleSeasonTime", "", (_, _) => new Answer
        {
            [nameof(SERVER_TASK_SEASON_TEXT.m_RewardDatetime)] = DateText.Write(season.End)
        });
        desk.Add("UserRanking", "Top", (call, player) => List(call, player, isAroundPlayer: false));
        desk.Add("UserRanking", "User", (call, player) => List(call, player, isAroundPlayer: true));
        desk.Add("UserRanking", "Reward", RewardsOf);
        desk.Add("UserRanking", "PromotionReward", RewardsOf);
        desk.Add("UserRankingResult", "", Result);
    }

    /// <summary>
    /// Without a rank, the player's own is listed; as long as nobody there has points in the new season, the last one is shown.
    /// </summary>
    private Answer List(ApiCall call, Player player, bool isAroundPlayer)
    {
        var arena = player.Arena;
        var askedRank = call.NumberOr(AppConfigParam.ID, 0);
        var isLastSeason = call.Number(AppConfigParam.TYPE) == SERVER_TASK_RANK_LIST.LastSeasonTab
            || (askedRank == 0 && arena.m_LastSeasonRanking > 0 && players.InRank(arena.m_RankID, count: 1) is not [{ Arena.m_Point: > 0 }]);
        var rankID = askedRank != 0 ? askedRank : isLastSeason ? Math.Max(arena.m_LastSeasonRank, 1) : arena.m_RankID;
        var place = isLastSeason ? arena.m_LastSeasonRanking : players.PlaceOf(player);
        var offset = isAroundPlayer ? Math.Max(place - ListLength / 2, 0) : 0;
        var listed = isLastSeason ? players.InLastSeason(rankID, offset, ListLength) : players.InRank(rankID, offset, ListLength);
        if (isLastSeason)
        {
            // Its places are final.
            listed.ForEach(other => other.Arena.m_PreRanking = 0);
            arena.m_PreRanking = 0;
        }
        else
        {
            foreach (var (i, other) in listed.Index())
            {
                (other.Arena.m_Ranking, other.Arena.m_PreRanking) = (offset + i + 1, players.PlaceBefore(other));
            }

            (arena.m_Ranking, arena.m_PreRanking) = (place, players.PlaceBefore(player));
        }

        var result = season.Collect(player);
        return new Answer
        {
            [nameof(SERVER_TASK_RANK_LIST.m_T_ARENA_RANK)] = result.Arena,
            [nameof(SERVER_TASK_RANK_LIST.m_DefaultTab)] = isLastSeason ? SERVER_TASK_RANK_LIST.LastSeasonTab : 0,
            [nameof(SERVER_TASK_RANK_LIST.m_RankingList)] =
                listed.Where(other => isLastSeason || other.Arena.m_Point > 0)
                    .Select(other => new RANK_DATA { m_T_ARENA_RANK = other.Arena, m_T_USER_PROFILE = other.Profile })
                    .ToList(),
            [nameof(SERVER_TASK_RANK_LIST.m_RankingRewardFlag)] = (int)result.Flag,
            [nameof(SERVER_TASK_RANK_LIST.m_RewardList)] = result.Rewards,
            [nameof(SERVER_TASK_RANK_LIST.m_PromotedValue)] = result.PromotedValue
        }.WithHoldings(player);
    }

    private Answer RewardsOf(ApiCall call, Player player) => new()
    {
        [nameof(SERVER_TASK_RANK_REWARD_LIST.m_M_ARENA_RANK_REWARD_LIST)] = season.RewardsOf(call.Number(AppConfigParam.ID))
    };

    private Answer Result(ApiCall call, Player player)
    {
        var result = season.Collect(player);
        return new Answer
        {
            [nameof(SERVER_TASK_RANK_RESULT_LIST.m_T_ARENA_RANK)] = result.Arena,
            [nameof(SERVER_TASK_RANK_RESULT_LIST.m_RankingRewardFlag)] = (int)result.Flag,
            [nameof(SERVER_TASK_RANK_RESULT_LIST.m_RewardList)] = result.Rewards,
            [nameof(SERVER_TASK_RANK_RESULT_LIST.m_PromotedValue)] = result.PromotedValue
        }.WithHoldings(player);
    }
}
