using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A draw button with its price.</summary>
public sealed class Gacha_Turn : Component
{
    public Picture m_Image;
    public Node m_Energy;
    public Picture m_EnergyIcon;
    public Label m_EnergyText;

    /// <summary>A speech bubble saying that the last of ten is a good one.</summary>
    public Node m_Fukidashi;

    public void Setup(M_GACHA lottery, int button)
    {
        var price = lottery.m_ConsumeNumArray[button];
        var (one, ten, eleven) = price > 0 ? (2, 1, 5) : (4, 3, 6);
        var picture = lottery.GetGachaNum(button) switch { 10 => ten, 11 => eleven, _ => one };
        m_Image.Sprite = AppManager.Resource.LoadProductName($"menu_gacha_btn{picture:D2}_XX");
        m_Energy.Active = price > 0;
        m_EnergyIcon.Sprite = AppManager.Resource.LoadItemIcon(lottery.m_ConsumeItem, 0);
        m_EnergyText.Text = string.Create(CultureInfo.InvariantCulture, $"x{price}");
        m_Fukidashi.Active = lottery.IsFukidashi(button);
    }

    public void SetOpen(bool isOpen)
    {
        Util.SetGrey(m_Image, !isOpen);
        m_Image.TakesTaps = isOpen;
    }
}
