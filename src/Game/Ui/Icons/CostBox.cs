using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One cost of a step: what, how much, and how much the player has. A tap explains the item, or where to get what is missing.</summary>
public sealed class CostBox : Component
{
    private static readonly Rgba Missing = Rgba.Parse("#FFD0C4");

    public Menu_IconCommon m_Icon;
    public Image_Change m_Slot;
    public Image_Change m_Bar;
    public Label m_Count;
    public Label m_Have;

    /// <summary>Shows when there is too little.</summary>
    public Node m_Help;

    /// <returns>Whether the player has enough.</returns>
    public bool Setup(int itemId, int count)
    {
        var have = AppManager.UserData.GetHaveItemNum(itemId);
        var isEnough = have >= count;
        m_Icon.Setup_ApplyType(eApplyType.ITEM, itemId);
        m_Icon.m_ItemID = itemId;
        m_Icon.m_IsEnableHelp = isEnough;
        m_Slot.ChangeIndex(isEnough ? 0 : 1);
        m_Bar.ChangeIndex(isEnough ? 0 : 1);
        m_Bar.Node.Get<Picture>().Fill = isEnough ? 1 : (float)have / count;
        m_Count.Text = string.Create(CultureInfo.InvariantCulture, $"x{count}");
        m_Count.Tint = isEnough ? Rgba.White : Missing;
        m_Have.Text = M_MESSAGE_MULTI_DICT.GetText("mesShop_NumHave") + have.ToString(CultureInfo.InvariantCulture);
        m_Help.Active = !isEnough;
        return isEnough;
    }

    public void ClickBox() => m_Icon.Click_Icon();
}
