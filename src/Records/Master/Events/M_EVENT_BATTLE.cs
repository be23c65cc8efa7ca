namespace Quillmoor.Records;

/// <summary>Rules of an event battle.</summary>
public sealed class M_EVENT_BATTLE
{
    /// <summary>An event type: there is no snow on its way up the mountain.</summary>
    public const string Summer = "SUMMER";

    public int m_EventID;
    public string m_EventType = "";
    public string m_RewardTypeJson = "";
    public int[] m_RewardType = [];

    /// <summary>Stars that one battle uses.</summary>
    public int m_UseStarNum;

    /// <summary>Caps on the player's own units.</summary>
    public int m_PowerLimitClass;

    public int m_PowerLimitLevel;
    public int m_PowerLimitSkill;

    /// <summary>Ids of the units that help, as a text until <see cref="JsonToArray"/> has run.</summary>
    public string m_HelpUnitTable = "";

    public int[] m_HelpUnitID = [];
    public int m_HelpUnitLimitClass;
    public int m_HelpUnitLimitLevel;
    public int m_HelpUnitLimitSkill;

    /// <summary>Helping units that may join.</summary>
    [Unread] public int m_HelpUnitEntryNum;

    /// <summary>The same rules under another number.</summary>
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
