namespace Quillmoor.Records;

/// <summary>Rules of an event battle.</summary>
public sealed class M_EVENT_BATTLE
{
    /// <summary>An event type, without snow on its way up the mountain.</summary>
    public const string Summer = "SUMMER";

    public int m_EventID;
    public string m_EventType = "";
    public string m_RewardTypeJson = "";
    public int[] m_RewardType = [];

    /// <summary>Stars that one battle costs.</summary>
    public int m_UseStarNum;

    /// <summary>Limits for the player's own units.</summary>
    public int m_PowerLimitClass;

    public int m_PowerLimitLevel;
    public int m_PowerLimitSkill;

    /// <summary>Ids of the supporting units, as a text until <see cref="JsonToArray"/> is called.</summary>
    public string m_HelpUnitTable = "";

    public int[] m_HelpUnitID = [];
    public int m_HelpUnitLimitClass;
    public int m_HelpUnitLimitLevel;
    public int m_HelpUnitLimitSkill;

    /// <summary>Number of supporting units that may join.</summary>
    [Unread] public int m_HelpUnitEntryNum;

    /// <summary>A copy of the rules with another number.</summary>
    public M_EVENT_BATTLE Numbered(int eventID)
    {
        var copy = (M_EVENT_BATTLE)MemberwiseClone();
        copy.m_EventID = eventID;
        return copy;
    }

    public void JsonToArray()
    {
        m_RewardType = JsonHelper.ArryFromJson(m_RewardTypeJson);
        m_HelpUnitID = JsonHelper.ArryFromJson(m_HelpUnitTable);
    }
}
