namespace Quillmoor.Records;

/// <summary>What became of a player at the end of a season.</summary>
public enum eRankingRewardFlag
{
    GaveReward = 0,
    Promoted = 1,
    Demoted = 2,
    NoChange = 3,
    Immediate = 4
}
