using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A button that tells its price, and below it how much of that the player has.</summary>
public sealed class PriceButton : Component
{
    public Label m_Price;
    public Label m_Have;

    public void Setup(int price, int itemId)
    {
        m_Price.Text = string.Create(CultureInfo.InvariantCulture, $"x{price}");
        m_Have.Text = AppManager.UserData.GetHaveItemNum(itemId).ToString(CultureInfo.InvariantCulture);
    }
}
