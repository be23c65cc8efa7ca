using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows the reward of a chance battle: coins in a purse or chest, depending on the amount, another item, or a unit.</summary>
public sealed class ChanceReward : Component
{
    private static readonly int[] RewardPatterns = [100, 500, 1000, 5000, 10000];

    /// <summary>Also has images for several amounts of coins.</summary>
    public Image_Change m_Item_Reward;

    public Picture m_Char_Reward;
    public Label m_Text_Reward;

    public void SetReward(eApplyType type, int id, int count)
    {
        var isCoin = type == eApplyType.ITEM && id == ITEM_ID.COIN;
        m_Item_Reward.Node.Active = type == eApplyType.ITEM;
        m_Char_Reward.Node.Active = type == eApplyType.UNIT;
        m_Text_Reward.Node.Active = type != eApplyType.NONE;
        m_Text_Reward.Text = (isCoin ? "" : "x") + count.ToString("#,0", CultureInfo.InvariantCulture);
        if (isCoin)
        {
            m_Item_Reward.ChangeIndex(RewardPatn(count));
        }
        else if (type == eApplyType.ITEM)
        {
            m_Item_Reward.Node.Get<Picture>().Sprite = AppManager.Resource.LoadItemIcon(id, 0);
        }
        else if (type == eApplyType.UNIT)
        {
            m_Char_Reward.Sprite = AppManager.Resource.LoadUnitPict(id, 0);
        }
    }

    /// <summary>Index of the image for an amount of coins.</summary>
    public static int RewardPatn(int count) => RewardPatterns.Count(limit => count > limit);
}
