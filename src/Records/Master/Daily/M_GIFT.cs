namespace Quillmoor.Records;

/// <summary>A bonus for logging in, for a campaign, for new players or for waiting.</summary>
public sealed class M_GIFT : ApplyListRow
{
    public int m_GiftID;
    public int m_RequirementType;
    public int m_RequirementWork;
    public string m_StartDatetime = "";
    public string m_EndDatetime = "";
    [Unread] public eBlockType m_BlockType;
}
