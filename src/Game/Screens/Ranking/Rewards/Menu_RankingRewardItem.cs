using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A line with an item's name and number.</summary>
public sealed class Menu_RankingRewardItem : Component
{
    public Picture m_Icon;
    public Label m_Num;
    public Label m_Name;

    public void Setup(int id, int count)
    {
        m_Icon.Sprite = AppManager.Resource.LoadItemIcon(id, 0);
        m_Num.Text = string.Create(CultureInfo.InvariantCulture, $"x{count}");
        m_Name.Text = M_ITEM_DICT.Instance.Find(id)?.GetName() ?? "";
    }
}
