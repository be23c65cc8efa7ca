namespace Quillmoor.Records;

/// <summary>Texts about a unit, some of them unlocked by its level.</summary>
public sealed class M_UNIT_PROFILE
{
    /// <summary>Stands for texts that the unit doesn't have.</summary>
    public const string Missing = "***";

    public int m_UnitID;
    public string m_AppealText_JP = Missing;
    public string m_AppealText_EN = Missing;

    // Levels that unlock pictures and texts.
    public int m_OpenPict_1_Level;
    public int m_OpenPict_2_Level;
    public int m_OpenPict_3_Level;
    public int m_OpenText_0_Level;
    public string m_OpenText_0_JP = Missing;
    public string m_OpenText_0_EN = Missing;
    public int m_OpenText_1_Level;
    public string m_OpenText_1_JP = Missing;
    public string m_OpenText_1_EN = Missing;
    public int m_OpenText_2_Level;
    public string m_OpenText_2_JP = Missing;
    public string m_OpenText_2_EN = Missing;

    /// <summary>Values shown with the tap skill, in the form of <see cref="M_UNIT_PTN_STATUS.m_Data"/>.</summary>
    public string m_TapSkill_StatusTable = "";

    public string m_TapSkill_Name_JP = "";
    public string m_TapSkill_Name_EN = "";
    public string m_TapSkill_Info_JP = "";
    public string m_TapSkill_Info_EN = "";

    /// <summary>Values shown with the ability, in the form of <see cref="M_UNIT_PTN_STATUS.m_Data"/>.</summary>
    public string m_Ability01_StatusTable = "";

    public string m_Ability01_Name_JP = "";
    public string m_Ability01_Name_EN = "";
    public string m_Ability01_Info_JP = "";
    public string m_Ability01_Info_EN = "";

    public string GetAppealText() => RecordContext.Localized(m_AppealText_JP, m_AppealText_EN);

    public string GetOpenText_0() => RecordContext.Localized(m_OpenText_0_JP, m_OpenText_0_EN);

    public string GetOpenText_1() => RecordContext.Localized(m_OpenText_1_JP, m_OpenText_1_EN);

    public string GetOpenText_2() => RecordContext.Localized(m_OpenText_2_JP, m_OpenText_2_EN);

    public string GetTapSkill_Name() => RecordContext.Localized(m_TapSkill_Name_JP, m_TapSkill_Name_EN);

    public string GetTapSkill_Info() => RecordContext.Localized(m_TapSkill_Info_JP, m_TapSkill_Info_EN);

    public string GetAbility01_Name() => RecordContext.Localized(m_Ability01_Name_JP, m_Ability01_Name_EN);

    public string GetAbility01_Info() => RecordContext.Localized(m_Ability01_Info_JP, m_Ability01_Info_EN);
}
