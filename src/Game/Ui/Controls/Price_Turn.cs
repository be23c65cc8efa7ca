using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A button that says what it costs, and what the player has of it.</summary>
public sealed class Price_Turn : Component
{
    public Picture m_Icon;
    public Label m_Price;
    public Label m_Have;

    public void Setup(int itemId, int price)
    {
        m_Icon.Sprite = AppManager.Resource.LoadItemIcon(itemId, 0);
        m_Price.Text = string.Create(CultureInfo.InvariantCulture, $"x{price}");
        m_Have.Text = AppManager.UserData.GetHaveItemNum(itemId).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Grey, and without an answer to taps.</summary>
    public void SetOpen(bool isOpen) => Node.Get<Image_Change>().SetOpen(isOpen);
}
