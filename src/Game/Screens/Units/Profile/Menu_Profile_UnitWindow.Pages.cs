using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The content of the pages: values, skills, and the stories unlocked as the unit grows.</content>
public sealed partial class Menu_Profile_UnitWindow
{
    /// <summary>Short descriptions of the unit's skills, above its values.</summary>
    public ShortList m_SkillLines;

    public ShortList m_Status;
    public ScrollView m_StatusScrollView;

    /// <summary>The unit that this one calls, if its values name one.</summary>
    public CalledUnit m_Called;

    public Menu_Profile_UnitSkill m_Info_Skill;
    public Menu_Profile_UnitSkill m_Extra_Info;

    /// <summary>For units with a tap skill.</summary>
    public UnitFilm m_SkillFilm;

    public Label m_AppealText;
    public Label m_TextProfile;

    public Menu_Profile_UnitDesign[] m_Icon = [];

    /// <summary>A unit may have drawings without stories. Those of units without a profile have no level either.</summary>
    private bool HasStory => m_TextProfile.Text.Length > 0
        || _unitProfile is { m_OpenPict_1_Level: > 0 } or { m_OpenPict_2_Level: > 0 } or { m_OpenPict_3_Level: > 0 };

    /// <summary>Lets the values scroll wherever a drag begins, and keeps flicks to the neighbouring units from counting as taps.</summary>
    public void ClickDrag(PointerEvent what) => what.Dragged = m_StatusScrollView.Node;

    /// <summary>Called for a tap on the unit's motto, which leads to its story: for units of others the only way there.</summary>
    public void ClickInfoText()
    {
        if (HasStory && m_Tabs.Current != StoryTab)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            m_Tabs.Turn(StoryTab);
        }
    }

    /// <summary>Shows the unit moving.</summary>
    /// <param name="animation">0 for walking, 1 for fighting.</param>
    public void ClickPhotoPict(int animation) => Util.Create<Menu_Profile_UnitPhotoPopup>(Node.Parent!).Setup(_unitInfo.ParamCalc, animation);

    /// <summary>Shows a drawing in full size.</summary>
    public void ClickPopupDesign(int number)
    {
        if (!m_Icon[number].IsOpen)
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        Util.Create<Menu_Profile_UnitDesignPopup>(Node.Parent!).Setup(Design(number));
    }

    private void TakeProfile(M_UNIT_PROFILE profile)
    {
        _unitProfile = profile;
        m_SkillFilm.Setup(_unitInfo.ID);
        ShowProfile(profile);

        // An ability alone only needs a page for its values, as it is also described above those of the unit.
        SetOpen(SkillTab, m_Info_Skill.Node.Active || m_Extra_Info.HasValues);
        SetOpen(StoryTab, HasStory && !_isViewMode);
    }

    private void SetOpen(int tab, bool isOpen)
    {
        m_Tabs.Tabs[tab].SetEnable(isOpen);
        if (!isOpen && m_Tabs.Current == tab)
        {
            m_Tabs.Show(StatusTab);
        }
    }

    /// <summary>Updates what changes as the unit grows: skill values and unlocked stories.</summary>
    private void ShowProfile(M_UNIT_PROFILE profile)
    {
        m_Info_Skill.Setup(_unitInfo, profile.GetTapSkill_Name(), profile.GetTapSkill_Info(), profile.m_TapSkill_StatusTable);
        m_Extra_Info.Setup(_unitInfo, profile.GetAbility01_Name(), profile.GetAbility01_Info(), profile.m_Ability01_StatusTable);
        ShowSkillLines(profile);
        m_SkillFilm.Node.Active = m_Info_Skill.Node.Active;
        m_AppealText.Text = Written(profile.GetAppealText());
        m_TextProfile.Text = string.Join("\n\n", new[]
        {
            OpenText(profile.m_OpenText_0_Level, profile.GetOpenText_0()),
            OpenText(profile.m_OpenText_1_Level, profile.GetOpenText_1()),
            OpenText(profile.m_OpenText_2_Level, profile.GetOpenText_2()),
        }.Where(text => text.Length > 0));
        int[] levels = [profile.m_OpenPict_1_Level, profile.m_OpenPict_2_Level, profile.m_OpenPict_3_Level];
        for (var i = 0; i < m_Icon.Length; i++)
        {
            m_Icon[i].Setup(Design(i), levels[i], _unitInfo.Level);
        }
    }

    private void ShowSkillLines(M_UNIT_PROFILE profile)
    {
        const int tapSkill = 38;
        const int ability = 13;
        var lines = new List<StatusData>();
        if (Menu_Profile_UnitStatus.CheckTapSkill(profile))
        {
            lines.Add(new StatusData { m_StatsuNo = tapSkill, m_StatsuStr = Menu_Profile_UnitStatus.TapSkill });
        }

        if (Menu_Profile_UnitStatus.CheckAbility(profile))
        {
            lines.Add(new StatusData { m_StatsuNo = ability, m_StatsuStr = Menu_Profile_UnitStatus.Ability });
        }

        m_SkillLines.Fill(lines, (Menu_Profile_UnitStatus row, StatusData skill) => row.Setup(_unitInfo, skill));
    }

    private Sprite? Design(int number) => AppManager.Resource.LoadUnitDesign(_unitInfo.ParamCalc.m_UnitID, number + 1);

    /// <summary>Stories without a level are open from the start.</summary>
    private string OpenText(int level, string text) => Written(text) == "" ? ""
        : _unitInfo.Level >= level ? text : M_MESSAGE_MULTI_DICT.GetText("mesCstatus_OpenText", level);

    private static string Written(string text) => text == M_UNIT_PROFILE.Missing ? "" : text;
}
