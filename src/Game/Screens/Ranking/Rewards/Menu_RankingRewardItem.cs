using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A line with a reward's name and number.</summary>
public sealed class Menu_RankingRewardItem : Component
{
    public Menu_IconCommon m_Icon;
    public Label m_Num;
    public Label m_Name;

    /// <param name="type">Servers whose rewards are all items may leave it out.</param>
    public void Setup(eApplyType type, int id, int count)
    {
        type = type == eApplyType.NONE ? eApplyType.ITEM : type;
        var reward = new M_REWARD_APPLY { m_ApplyType = type, m_ApplyID = id, m_ApplyNum = count };
        m_Icon.Setup_M_REWARD_APPLY(reward, main_icon: false, param_icon: true);
        m_Num.Text = string.Create(CultureInfo.InvariantCulture, $"x{count}");
        m_Name.Text = reward.GetName();
    }
}
