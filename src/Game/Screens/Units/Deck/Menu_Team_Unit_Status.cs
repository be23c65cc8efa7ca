using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows details of the picked unit in place of the leaders and the counts.</summary>
[UsesAnimation(Sets = "type start")]
public sealed class Menu_Team_Unit_Status : Component
{
    private const int TapSkill = 38;

    /// <summary>Hidden while this panel is shown.</summary>
    public Node m_Info;

    public Picture m_IconUnit;
    public Picture m_IconFeature;
    public Picture m_ClassPlate;
    public Picture m_ClassIcon;
    public Picture m_ClassFrame;
    public Picture m_NumCost;
    public Label m_NameText;

    public Menu_Profile_UnitStatus[] m_Status = [];

    public Node m_StatusSkill;
    public Picture m_SkillIcon;
    public TextAutoScroll m_SkillText;

    private Menu_Team_Unit? _teamUnit;

    public void Open(Menu_Team_Unit card)
    {
        _teamUnit = card;
        m_Info.Active = false;
        Node.Active = true;
        var row = card.m_UnitInfo!.ParamCalc;
        m_IconUnit.Sprite = AppManager.Resource.LoadUnitIcon(row.m_UnitID);
        m_IconFeature.Node.Parent!.Active = row.m_Feature != FeatureType.NONE;
        m_IconFeature.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, (int)row.m_Feature);
        m_NumCost.Node.Parent!.Active = row.m_Cost != 0;
        m_NumCost.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.NUMBER_G, row.m_Cost);
        m_NameText.Text = row.GetName();
        Refresh();
        ShowValues(card.m_UnitInfo);
        ShowTapSkill(card.m_UnitInfo);
        var entrance = Node.Get<Animator>();
        entrance.SetInt("type", (int)row.m_Feature);
        entrance.SetBool("start", true);
        entrance.Advance(0);
    }

    public void Close()
    {
        m_Info.Active = true;
        Node.Active = false;
    }

    public void Refresh()
    {
        if (_teamUnit.IsAlive() && _teamUnit.m_UnitInfo is { } unit)
        {
            var unitClass = unit.Data.m_ClassID;
            m_ClassFrame.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_CLASS_FRAME, unitClass);
            m_ClassPlate.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_CLASS_PLATE, unitClass);
            m_ClassIcon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, unitClass);
        }
    }

    private void ShowValues(UNIT_INFO unit)
    {
        var values = StatusData.ListOf(unit).Where(status => status.m_ShortDisp).ToArray();
        for (var i = 0; i < m_Status.Length; i++)
        {
            m_Status[i].Node.Active = i < values.Length;
            if (i < values.Length)
            {
                m_Status[i].Setup(unit, values[i]);
            }
        }
    }

    private void ShowTapSkill(UNIT_INFO unit)
    {
        var text = unit.ParamCalc.GetTapSkillShortInfo();
        m_StatusSkill.Active = text.Length > 0;
        if (m_StatusSkill.Active)
        {
            m_SkillText.SetText(text);
            var isItem = unit.ParamBase.m_Feature == FeatureType.ITEM;
            m_SkillIcon.Sprite = isItem
                ? AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, (int)FeatureType.ITEM)
                : AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_STATUS, TapSkill);
        }
    }
}
