namespace Quillmoor.Records;

/// <summary>The outcome of a season for a player.</summary>
public enum eRankingRewardFlag
{
    GaveReward = 0,
    Promoted = 1,
    Demoted = 2,
    NoChange = 3,
    Immediate = 4
}
