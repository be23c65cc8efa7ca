using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A player's row in the ranking of a season.</summary>
public sealed record RankingRow(T_ARENA_RANK Arena, T_USER_PROFILE Player, bool IsLastSeason, bool IsOwn)
{
    private const int MostRows = 50;

    public int Place => IsLastSeason ? Arena.m_LastSeasonRanking : Arena.m_Ranking;

    public int Points => IsLastSeason ? Arena.m_LastSeasonPoint : Arena.m_Point;

    /// <summary>Places won since the last count, below 0 for lost ones; none for whoever had no place then.</summary>
    public int? Climbed => Arena.m_PreRanking > 0 ? Arena.m_PreRanking - Arena.m_Ranking : null;

    /// <summary>
    /// The list as players see it. The player's own row comes from what the game knows of them, and is there once: where their place is.
    /// </summary>
    /// <param name="own">None in the list of another rank.</param>
    public static List<RankingRow> Of(IEnumerable<RANK_DATA> answer, RankingRow own, int playerID, bool isLastSeason)
    {
        var rows = new List<RankingRow>();
        foreach (var row in answer.Select(data => new RankingRow(data.m_T_ARENA_RANK, data.m_T_USER_PROFILE, isLastSeason, IsOwn: false)))
        {
            if (own is not null && row.Place == own.Place && !rows.Contains(own))
            {
                rows.Add(own);
            }

            if (row.Player.m_UserID != playerID)
            {
                rows.Add(row);
            }
        }

        return [.. rows.Take(MostRows)];
    }
}
