namespace Quillmoor.Records;

public enum EMBLEM_TYPE
{
    EXTRA = 0,
    RARE_1 = 1,
    RARE_2 = 2,
    RARE_3 = 3,
    RARE_4 = 4
}

public sealed class M_EMBLEM
{
    /// <summary>Shows the picture of a linked account.</summary>
    public const int ProfilePicture = 200000;

    public int m_EmblemID;

    /// <summary>An <see cref="EMBLEM_TYPE"/>.</summary>
    public int m_Type;

    /// <summary>1 = every player has it from the start.</summary>
    public int m_InitProFlag;

    public string m_Name_JP = "****";
    public string m_Name_EN = "****";
    public string m_Info_JP = "****";
    public string m_Info_EN = "****";

    public string GetName() => RecordContext.Localized(m_Name_JP, m_Name_EN);

    public string GetInfo() => RecordContext.Localized(m_Info_JP, m_Info_EN);
}
