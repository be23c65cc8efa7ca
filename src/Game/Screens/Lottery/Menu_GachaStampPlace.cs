using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A place of a stamp card, with its reward and its stamp.</summary>
public sealed class Menu_GachaStampPlace : Component
{
    public Menu_IconCommon m_Icon;

    /// <summary>Shown when the reward is any unit of a class.</summary>
    public Picture m_UnitClass;

    public Label m_No;
    public Label m_ItemNum;
    public Node m_Next;
    public Node m_Stamp;

    public void Setup(M_GACHA_STAMP card, int index, bool isStamped, bool isNext)
    {
        var (type, id) = (card.m_ApplyTypeArray[index], card.m_ApplyIDArray[index]);
        m_Icon.Setup_ApplyType(type, id);
        m_UnitClass.Node.Active = type == eApplyType.UNIT_CLASS;
        if (type == eApplyType.UNIT_CLASS)
        {
            m_UnitClass.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, id);
        }

        m_No.Text = (index + 1).ToString(CultureInfo.InvariantCulture);
        m_ItemNum.Text = string.Create(CultureInfo.InvariantCulture, $"x{card.m_ApplyNumArray[index]}");
        SetStamped(isStamped);
        m_Next.Active = isNext;
    }

    public void SetStamped(bool isStamped)
    {
        m_Icon.SetColor_OnOff(!isStamped);
        m_Stamp.Active = isStamped;
        m_Next.Active = false;
    }
}
