using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A reward of a new stamp, with its name.</summary>
public sealed class Menu_LoginBonusItemWindow : Component
{
    public Menu_IconCommon m_Icon;
    public Label m_ItemName;

    public void SetItemData(M_GIFT_REWARD reward)
    {
        var type = LoginSheet.LookOf(reward.m_ApplyType);
        m_Icon.Setup_ApplyType(type, reward.m_ApplyID, "login_item_{0}");
        var name = type switch
        {
            eApplyType.ITEM => M_ITEM_DICT.Instance.Find(reward.m_ApplyID)?.GetName(),
            eApplyType.UNIT => M_UNIT_PARAM_DICT.Instance.Find(reward.m_ApplyID)?.GetName(),
            _ => null,
        };
        m_ItemName.Text = string.Create(CultureInfo.InvariantCulture, $"{name} x{reward.m_ApplyNum}").TrimStart();
    }
}
