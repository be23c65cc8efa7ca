using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>An item with its price. A tap shows where to get it.</summary>
public sealed class CostIcon : Component
{
    public Menu_IconCommon m_Icon;
    public Label m_Count;

    /// <summary>The number's colour when the player has too little; it has to stand out from the background.</summary>
    public Rgba m_Missing;

    /// <summary>A mark for those who can't tell the colours apart.</summary>
    public Node? m_Lack;

    public void Setup(int itemId, int count, bool isEnough)
    {
        m_Icon.Setup_ApplyType(eApplyType.ITEM, itemId);
        m_Icon.m_ItemID = itemId;
        m_Icon.m_IsEnableHelp = false;
        m_Count.Tint = isEnough ? Rgba.White : m_Missing;
        SetCount(count);
        if (m_Lack.IsAlive())
        {
            m_Lack.Active = !isEnough;
        }
    }

    public void SetCount(int count) => m_Count.Text = string.Create(CultureInfo.InvariantCulture, $"x{count}");

    public void ClickCost() => m_Icon.Click_Icon();
}
