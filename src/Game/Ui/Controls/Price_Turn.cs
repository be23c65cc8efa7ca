using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A button that shows its price, and how much of it the player has.</summary>
public sealed class Price_Turn : Component
{
    public Picture m_Icon;
    public Label m_Price;
    public Label m_Have;

    private int _itemId;
    private int _held;

    public void Setup(int itemId, int price)
    {
        _itemId = itemId;
        m_Icon.Sprite = AppManager.Resource.LoadItemIcon(itemId, 0);
        m_Price.Text = string.Create(CultureInfo.InvariantCulture, $"x{price}");
        ShowHeld();
    }

    /// <summary>Greyed out, and ignores taps.</summary>
    public void SetOpen(bool isOpen) => Node.Get<Image_Change>().SetOpen(isOpen);

    /// <summary>Stars come back while the player looks at the button, and missing ones may be bought.</summary>
    protected override void OnStep()
    {
        if (_itemId > 0 && _held != AppManager.UserData.GetHaveItemNum(_itemId))
        {
            ShowHeld();
        }
    }

    private void ShowHeld()
    {
        _held = AppManager.UserData.GetHaveItemNum(_itemId);
        m_Have.Text = _held.ToString(CultureInfo.InvariantCulture);
    }
}
