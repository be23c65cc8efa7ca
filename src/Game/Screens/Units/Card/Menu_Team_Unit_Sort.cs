using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows the value that the list is sorted by on a card, instead of the level.</summary>
public sealed class Menu_Team_Unit_Sort : Component
{
    private const int Health = 1;

    public Node m_ParamNode;
    public Picture m_ParamIcon;
    public Label m_ParamText;
    public Node m_NameNode;
    public TextAutoScroll m_NameText;
    public Node m_ClassNode;
    public Picture m_ClassIcon;
    public Label m_ClassText;
    public Picture m_ClassBar;

    /// <summary>Returns false when the card should show the level instead.</summary>
    public bool Show(UNIT_INFO unit, ESort key)
    {
        m_ParamNode.Active = key is ESort.eSORT_HP or ESort.eSORT_ATTACK_SEC;
        m_NameNode.Active = key == ESort.eSORT_NAME && unit.ParamCalc.GetName().Length > 0;
        m_ClassNode.Active = key == ESort.eSORT_CLASS;
        if (m_ParamNode.Active)
        {
            ShowValue(unit, key == ESort.eSORT_HP ? Health : Menu_Profile_UnitStatus.AttackPerSecond);
        }
        else if (m_NameNode.Active)
        {
            m_NameText.SetText(unit.ParamCalc.GetName());
        }
        else if (m_ClassNode.Active)
        {
            ShowCopies(unit);
        }

        return m_ParamNode.Active || m_NameNode.Active || m_ClassNode.Active;
    }

    private void ShowValue(UNIT_INFO unit, int status)
    {
        var value = new StatusData { m_StatsuNo = status, m_StatsuStr = nameof(M_UNIT_PARAM.m_HPMaster) };
        m_ParamIcon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_STATUS, status);
        m_ParamText.Text = status == Health && (unit.IsSkillUnit || unit.HpMax <= 0)
            ? "----"
            : Menu_Profile_UnitStatus.GetValue_String(unit, value);
    }

    /// <summary>Shows how many copies of the unit the player has for its next class.</summary>
    private void ShowCopies(UNIT_INFO unit)
    {
        var (held, needed) = UnitCopies.ForNextClass(unit);
        m_ClassIcon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, unit.Data.m_ClassID);
        m_ClassText.Text = needed == 0 ? "MAX" : $"{held}/{needed}";
        m_ClassBar.Fill = needed == 0 ? 1 : Math.Min((float)held / needed, 1);
    }
}
