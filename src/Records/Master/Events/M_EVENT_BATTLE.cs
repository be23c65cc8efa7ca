namespace Quillmoor.Records;

/// <summary>Rules of an event battle.</summary>
public sealed class M_EVENT_BATTLE
{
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
    public int m_HelpUnitEntryNum;

    public void JsonToArray()
    {
        m_RewardType = JsonHelper.ArryFromJson(m_RewardTypeJson);
        m_HelpUnitID = JsonHelper.ArryFromJson(m_HelpUnitTable);
    }
}
