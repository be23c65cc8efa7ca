using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A possible or received prize, with its count. A tap explains it.</summary>
public sealed class Small_Prize : Component
{
    public Menu_IconCommon m_Icon;
    public Label m_Count;

    public void Setup(M_REWARD_APPLY reward)
    {
        m_Icon.Setup_M_REWARD_APPLY(reward, main_icon: false, param_icon: true);
        ShowCount(reward.GetTotalNum());
    }

    public void Setup(eApplyType type, int id, int count)
    {
        m_Icon.Setup_ApplyType(type, id);
        ShowCount(count);
    }

    /// <summary>Units and emblems have no count.</summary>
    private void ShowCount(int count)
    {
        m_Count.Enabled = count > 1 || m_Icon.m_Node_Item.Active;
        m_Count.Text = string.Create(CultureInfo.InvariantCulture, $"x{count}");
    }
}
