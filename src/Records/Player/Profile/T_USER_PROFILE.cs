namespace Quillmoor.Records;

/// <summary>The data of a player that all others can see, and the player's flags.</summary>
public sealed class T_USER_PROFILE
{
    /// <summary>0 = no player.</summary>
    public int m_UserID;

    public string m_DisplayName = "";

    /// <summary>See <see cref="RecordContext.NameOf(string, string)"/>.</summary>
    public string m_DisplayName_EN = "";

    public int m_Language;
    public int m_Emblem;
    public string m_MainUnitIDJson = "";

    /// <summary>King, healer and guard; parsed from the text above.</summary>
    public int[] m_MainUnitID = [0, 0, 0];

    public int m_DeckSelected;
    public int m_TotalArenaPoint;
    public int m_Donation_Num;

    /// <summary>"New" badges, one bit each.</summary>
    public uint m_NewsFlag;

    public uint m_StatusFlag;

    /// <summary>An <see cref="eTutorial"/>.</summary>
    public int m_TutorialFlag;

    /// <summary>Hints already shown, one bit each.</summary>
    public int m_OneshotTutorialFlag;

    public string m_DonationDatetime = "";
    public string m_PresentDatetime = "";
    public int m_DeveloperID;

    /// <summary>Shown instead of the emblem.</summary>
    public string m_TwitterProfileImageURL = "";

    public bool IsInTutorial => (eTutorial)m_TutorialFlag is not (eTutorial.END or eTutorial.FINISH);

    public string GetName() => RecordContext.NameOf(m_DisplayName, m_DisplayName_EN);

    public void JsonToArray()
    {
        if (m_MainUnitIDJson != "")
        {
            m_MainUnitID = JsonHelper.ArryFromJson(m_MainUnitIDJson);
        }
    }
}
