using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Places that earn the same. The last band has no end, and place 0 stands for rising in the middle of a season.</summary>
/// <param name="Last">0 for everybody below.</param>
public sealed record PlaceBand(int First, int Last, M_ARENA_RANK_REWARD Reward)
{
    public bool IsPromotion => First == 0;

    /// <param name="rows">In the order of their places.</param>
    /// <param name="promotedValue">Points that lift a player out of this rank at once; 0 where none do.</param>
    public static List<PlaceBand> Of(IReadOnlyList<M_ARENA_RANK_REWARD> rows, int promotedValue) =>
    [
        .. rows.Select((row, i) => new PlaceBand(row.m_RankPos, i + 1 < rows.Count ? rows[i + 1].m_RankPos - 1 : 0, row))
            .Where(band => !band.IsPromotion || promotedValue > 0),
    ];

    public string Describe() => IsPromotion ? M_MESSAGE_MULTI_DICT.GetText("mesRanking_Immediate")
        : First == Last ? M_MESSAGE_MULTI_DICT.GetRankingString(First)
        : $"{M_MESSAGE_MULTI_DICT.GetRankingString(First)} ~ {(Last == 0 ? "" : M_MESSAGE_MULTI_DICT.GetRankingString(Last))}";
}
