using Quillmoor.Battle;
using static Quillmoor.Records.T_TIME_LINE;

namespace Quillmoor.Game;

/// <summary>A filter for the timeline.</summary>
/// <param name="Label">Key of its name.</param>
/// <param name="Flag">One of the categories; 0 for all.</param>
/// <param name="IsOpenOnly">Whether to show only rows on which the player can still act.</param>
public sealed record TimeLineFilter(string Label, int Flag = 0, bool IsOpenOnly = false)
{
    /// <summary>The available filters; the one for competitions only while these are open.</summary>
    public static TimeLineFilter[] Choices =>
    [
        new("btnFriend_TimeLine_Filter_All"),
        new("btnFriend_TimeLine_Filter_Open", IsOpenOnly: true),
        Of("btnFriend_TimeLine_Filter_01", eCategoryFlag.FRIEND),
        .. AppGlobalParam.m_IsOpenCompetitions ? [Of("btnFriend_TimeLine_Filter_02", eCategoryFlag.TOURNAMENT)] : Array.Empty<TimeLineFilter>(),
        Of("btnFriend_TimeLine_Filter_03", eCategoryFlag.GIFT),
        Of("btnFriend_TimeLine_Filter_04", eCategoryFlag.PRESENT),
        Of("btnFriend_TimeLine_Filter_05", eCategoryFlag.BATTLE),
        Of("btnFriend_TimeLine_Filter_06", eCategoryFlag.RECEIVE),
    ];

    public bool Shows(TIME_LINE_GROUP row, TimeLineButtons buttons) =>
        (Flag == 0 || (Flag & row.m_TimeLine.GetCategoryBitFlag()) != 0) && (!IsOpenOnly || buttons.IsReceiveTimeLine(row));

    private static TimeLineFilter Of(string label, eCategoryFlag category) => new(label, 1 << (int)category);
}
