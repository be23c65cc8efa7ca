namespace Quillmoor.Records;

public sealed partial class M_MESSAGE_MULTI_DICT
{
    /// <summary>Such as "3rd or better".</summary>
    public static string GetRankingUpperString(int place) => Ordinal(place, "_upper");

    /// <summary>Such as "3rd or lower".</summary>
    public static string GetRankingLowerString(int place) => Ordinal(place, "_lower");
}
