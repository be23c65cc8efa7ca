using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What a step of growth costs of one item; red when the player lacks some. A tap tells where to get it.</summary>
public sealed class Menu_Profile_UnitCost : Component
{
    private static readonly Rgba Missing = Rgba.Parse("#EE5F52");

    public Picture m_Icon;
    public Label m_Count;

    private int _item;

    public void Setup(int item, int count, bool isEnough)
    {
        m_Icon.Sprite = AppManager.Resource.LoadItemIcon(item, 0);
        _item = item;
        m_Count.Text = string.Create(CultureInfo.InvariantCulture, $"x{count}");
        m_Count.Tint = isEnough ? Rgba.White : Missing;
    }

    public void Click_Use() => ScreenCalls.SearchItem(AppManager.UserData.FindHaveItemID(_item) ?? new T_ITEM { m_ItemID = _item });
}
