using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>What a step of growth costs of one item; red when the player lacks some.</summary>
public sealed class Menu_Profile_UnitCost : Component
{
    private static readonly Rgba Missing = Rgba.Parse("#EE5F52");

    public Picture m_Icon;
    public Label m_Count;

    public void Setup(int item, int count, bool isEnough)
    {
        m_Icon.Sprite = AppManager.Resource.LoadItemIcon(item, 0);
        Get<PresetHelpWindow>().SetItemMessage(item);
        m_Count.Text = string.Create(CultureInfo.InvariantCulture, $"x{count}");
        m_Count.Tint = isEnough ? Rgba.White : Missing;
    }
}
