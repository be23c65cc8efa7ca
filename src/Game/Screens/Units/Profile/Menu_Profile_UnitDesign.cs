using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A drawing of a unit that opens with its level.</summary>
public sealed class Menu_Profile_UnitDesign : Component
{
    public Picture m_Picture;
    public Node m_Lock;
    public Label m_Level;

    /// <param name="opensAt">A level; below 0 the drawing never opens.</param>
    public void Setup(Sprite drawing, int opensAt, int level)
    {
        var isOpen = opensAt >= 0 && level >= opensAt;
        m_Picture.Sprite = drawing;
        Util.SetGrey(m_Picture, !isOpen);
        Get<Picture>().TakesTaps = isOpen;
        m_Lock.Active = !isOpen;
        m_Level.Text = opensAt < 0 ? "Lv --" : string.Create(CultureInfo.InvariantCulture, $"Lv {opensAt}");
    }
}
