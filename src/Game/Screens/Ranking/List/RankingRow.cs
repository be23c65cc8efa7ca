using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A player's row in the ranking of a season.</summary>
public sealed record RankingRow(T_ARENA_RANK Arena, T_USER_PROFILE Player, bool IsLastSeason, bool IsOwn)
{
    private const int MostRows = 50;

    public int Place => IsLastSeason ? Arena.m_LastSeasonRanking : Arena.m_Ranking;

    public int Points => IsLastSeason ? Arena.m_LastSeasonPoint : Arena.m_Point;

    /// <summary>Places gained since the last count, negative for places lost; null for players who had no place then.</summary>
    public int? Climbed => Arena.m_PreRanking > 0 ? Arena.m_PreRanking - Arena.m_Ranking : null;

    /// <summary>The rows to show. The player's own row is made from local data, and included once, at its place.</summary>
    /// <param name="own">Null for the list of another rank.</param>
    public static List<RankingRow> Of(IEnumerable<RANK_DATA> answer, RankingRow? own, int playerID, bool isLastSeason)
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
