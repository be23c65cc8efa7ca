using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A range of places with the same rewards. The last range is open-ended; place 0 stands for a promotion in the middle of a season.
/// </summary>
/// <param name="Last">0 for an open-ended range.</param>
public sealed record PlaceBand(int First, int Last, M_ARENA_RANK_REWARD Reward)
{
    public bool IsPromotion => First == 0;

    /// <param name="rows">Sorted by place.</param>
    /// <param name="promotedValue">Points for an immediate promotion from this rank; 0 if there is none.</param>
    public static List<PlaceBand> Of(IReadOnlyList<M_ARENA_RANK_REWARD> rows, int promotedValue) =>
    [
        .. rows.Select((row, i) => new PlaceBand(row.m_RankPos, i + 1 < rows.Count ? rows[i + 1].m_RankPos - 1 : 0, row))
            .Where(band => !band.IsPromotion || promotedValue > 0),
    ];

    public string Describe() => IsPromotion ? M_MESSAGE_MULTI_DICT.GetText("mesRanking_Immediate")
        : First == Last ? M_MESSAGE_MULTI_DICT.GetRankingString(First)
        : $"{M_MESSAGE_MULTI_DICT.GetRankingString(First)} ~ {(Last == 0 ? "" : M_MESSAGE_MULTI_DICT.GetRankingString(Last))}";
}
