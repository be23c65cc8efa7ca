using Quillmoor.Battle;
using static Quillmoor.Records.T_TIME_LINE;

namespace Quillmoor.Game;

/// <summary>What the player wants to see of the timeline.</summary>
/// <param name="Label">Key of its name.</param>
/// <param name="Flag">One of the categories; 0 for all.</param>
/// <param name="IsOpenOnly">Only where the player can still do something.</param>
public sealed record TimeLineFilter(string Label, int Flag = 0, bool IsOpenOnly = false)
{
    /// <summary>Those to choose from; without competitions nobody looks for them.</summary>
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
