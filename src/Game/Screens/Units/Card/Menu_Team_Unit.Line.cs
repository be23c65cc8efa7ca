using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The line below the portrait: level, or the value that the list is ordered by.</content>
public sealed partial class Menu_Team_Unit
{
    private const int Health = 1;

    public Label m_LevelText;
    public Label m_SLevelText;
    public Node m_LevelNode;

    // Only cards of the list have these.
    [Optional]
    public Node m_ParamNode;

    [Optional]
    public Node m_NameNode;

    [Optional]
    public Node m_ClassNode;

    /// <summary>Shown while the unit can grow.</summary>
    public Node m_Growth;

    private ESort m_Sort = ESort.eSORT_NUM;

    public void RefreshSort(ESort key)
    {
        m_Sort = key;
        RefreshCore(isReload: false);
    }

    private void RefreshLine(bool isOwned)
    {
        var unit = m_UnitInfo;
        SetTextPlate(m_LevelText, isOwned ? unit.Level : 0);
        SetTextPlate(m_SLevelText, isOwned && unit.ParamCalc.IsSkillUp ? unit.Data.m_Skill : 0);
        m_LevelText.Node.Parent.Get<Image_Change>().ChangeIndex(unit.IsLevelMax ? 1 : 0);
        m_SLevelText.Node.Parent.Get<Image_Change>().ChangeIndex(
            unit.IsSkillMax || (!unit.ParamCalc.IsSkillUp && unit.IsLevelMax && unit.IsRankMax) ? 1 : 0);
        m_Growth.Active = IsGrowthBatch();
        if (!m_ParamNode.IsAlive())
        {
            return;
        }

        m_ParamNode.Active = m_Sort is ESort.eSORT_HP or ESort.eSORT_ATTACK_SEC;
        m_NameNode.Active = m_Sort == ESort.eSORT_NAME && unit.ParamCalc.GetName().Length > 0;
        m_ClassNode.Active = m_Sort == ESort.eSORT_CLASS;
        m_LevelNode.Active = !m_ParamNode.Active && !m_NameNode.Active && !m_ClassNode.Active;
        if (m_ParamNode.Active)
        {
            ShowValue(m_Sort == ESort.eSORT_HP ? Health : Menu_Profile_UnitStatus.AttackPerSecond);
        }
        else if (m_NameNode.Active)
        {
            m_NameNode.Find("name_plate/Mask/Text").Get<TextAutoScroll>().SetText(unit.ParamCalc.GetName());
        }
        else if (m_ClassNode.Active)
        {
            ShowCopies();
        }
    }

    private void ShowValue(int status)
    {
        var value = new StatusData { m_StatsuNo = status, m_StatsuStr = nameof(M_UNIT_PARAM.m_HPMaster) };
        AppManager.Resource.SetResAtlasSpr(m_ParamNode.Find("param_plate/Icon"), eAtlas.UNIT_ICON_STATUS, status);
        m_ParamNode.Find("param_plate/Text").Get<Label>().Text = status == Health && m_UnitInfo.HpMax <= 0
            ? "----"
            : Menu_Profile_UnitStatus.GetValue_String(m_UnitInfo, value);
    }

    /// <summary>How many copies of the unit are there for its next class.</summary>
    private void ShowCopies()
    {
        var unit = m_UnitInfo.Data;
        var isTop = unit.m_ClassID >= M_CLASS_LIST.Instance.GetCount();
        var step = isTop ? null : M_STEP_PTN_LIST.Instance.FindStep_Class(m_UnitInfo.ParamBase.m_PTN_ID_Class, unit.m_ClassID, 0);
        var needed = step is null ? 0 : JsonHelper.ArryFromJson(step.m_Material_ItemNumJson)[1];
        AppManager.Resource.SetResAtlasSpr(m_ClassNode.Find("class_icon/icon"), eAtlas.UNIT_ICON_CLASS, unit.m_ClassID);
        m_ClassNode.Find("node_numBar/num_text").Get<Label>().Text = needed == 0 ? "MAX" : $"{unit.m_Overlap}/{needed}";
        m_ClassNode.Find("node_numBar/bar").Get<Picture>().Fill = needed == 0 ? 1 : Math.Min((float)unit.m_Overlap / needed, 1);
    }

    private static void SetTextPlate(Label label, int value)
    {
        label.Text = value == 0 ? "-" : value.ToString(CultureInfo.InvariantCulture);
        label.Tint = value == 0 ? Grey : Rgba.White;
    }
}
