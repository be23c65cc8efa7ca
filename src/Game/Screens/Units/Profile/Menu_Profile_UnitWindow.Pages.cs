using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>What the pages tell: values, skills, and the stories that open as the unit grows.</content>
public sealed partial class Menu_Profile_UnitWindow
{
    /// <summary>Children: places for values, two in a row.</summary>
    public Node m_Node_Status;

    /// <summary>Each with "Name" and, in "Body", "Text" and places for values in "Values".</summary>
    public Node m_Info_Skill;

    public Node m_Extra_Info;
    public Label m_AppealText;
    public Label m_TextProfile;

    /// <summary>Drawings that open with the unit's level: each with "Picture" and "Lock".</summary>
    public Node[] m_Icon = [];

    /// <summary>Shows how the unit walks.</summary>
    public void ClickPhotoPict()
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        CreatePrefab(Node.Parent, nameof(Menu_Profile_UnitPhotoPopup)).Get<Menu_Profile_UnitPhotoPopup>().Setup(m_UnitInfo.ParamCalc, 0);
    }

    /// <summary>Shows a drawing large.</summary>
    public void ClickPopupDesign(int number)
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        CreatePrefab(Node.Parent, nameof(Menu_Profile_UnitDesignPopup)).Get<Menu_Profile_UnitDesignPopup>().Setup(Design(number));
    }

    private static void FillValues(Node places, UNIT_INFO unit, List<StatusData> values)
    {
        for (var i = 0; i < places.Children.Count; i++)
        {
            places.Children[i].Active = i < values.Count;
            if (i < values.Count)
            {
                places.Children[i].Get<Menu_Profile_UnitStatus>().Setup(unit, values[i]);
            }
        }
    }

    /// <summary>The rows share the page's height; a few of them stay together in its middle.</summary>
    private void ShowValues()
    {
        const int few = 4;
        var values = StatusData.ListOf(m_UnitInfo);
        FillValues(m_Node_Status, m_UnitInfo, values);
        var rows = (values.Count + 1) / 2;
        var rowHeight = m_Node_Status.Size.Y / Math.Max(few, rows);
        foreach (var (i, place) in m_Node_Status.Children.Index())
        {
            place.LocalPosition = place.LocalPosition with { Y = rowHeight * ((rows - 1) / 2f - i / 2) };
        }
    }

    private void ShowProfile(M_UNIT_PROFILE profile)
    {
        m_UnitProfile = profile;
        ShowSkill(m_Info_Skill, profile.GetTapSkill_Name(), profile.GetTapSkill_Info(), profile.m_TapSkill_StatusTable);
        ShowSkill(m_Extra_Info, profile.GetAbility01_Name(), profile.GetAbility01_Info(), profile.m_Ability01_StatusTable);
        m_AppealText.Text = profile.GetAppealText();
        m_TextProfile.Text = string.Join("\n\n", new[]
        {
            OpenText(profile.m_OpenText_0_Level, profile.GetOpenText_0()),
            OpenText(profile.m_OpenText_1_Level, profile.GetOpenText_1()),
            OpenText(profile.m_OpenText_2_Level, profile.GetOpenText_2()),
        }.Where(text => text.Length > 0));
        int[] levels = [profile.m_OpenPict_1_Level, profile.m_OpenPict_2_Level, profile.m_OpenPict_3_Level];
        for (var i = 0; i < m_Icon.Length; i++)
        {
            SetIconUnLock(i, levels[i]);
        }
    }

    private Sprite Design(int number) => AppManager.Resource.LoadUnitDesign(m_UnitInfo.ParamCalc.m_UnitID, number + 1);

    /// <param name="level">Below 0 it never opens.</param>
    private void SetIconUnLock(int number, int level)
    {
        var isOpen = level >= 0 && m_UnitInfo.Level >= level;
        var picture = m_Icon[number].Find("Picture").Get<Picture>();
        picture.Sprite = Design(number);
        Util.SetGrey(picture, !isOpen);
        m_Icon[number].Get<Picture>().TakesTaps = isOpen;
        m_Icon[number].Find("Lock").Active = !isOpen;
        m_Icon[number].Find("Lock/Text").Get<Label>().Text = level < 0 ? "Lv --" : string.Create(CultureInfo.InvariantCulture, $"Lv {level}");
    }

    private void ShowSkill(Node section, string name, string text, string values)
    {
        section.Active = name.Length > 0;
        section.Find("Name/Label").Get<Label>().Text = name;
        section.Find("Body/Text").Get<Label>().Text = text;

        // The first entry stands for the skill itself.
        var shown = StatusData.MakeStatusDataList(values).Skip(1).Where(v => m_UnitInfo.ParamCalc.IsMember(v.m_StatsuStr)).ToList();
        section.Find("Body/Values").Active = shown.Count > 0;
        FillValues(section.Find("Body/Values"), m_UnitInfo, shown);
    }

    /// <summary>Stories that nobody wrote have no level.</summary>
    private string OpenText(int level, string text) => level <= 0 ? ""
        : m_UnitInfo.Level >= level ? text : TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText("mesCstatus_OpenText"), level);
}
