using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A button for a kind of unit that the list shows or hides.</summary>
public sealed class FilterButton : Component
{
    /// <summary>White letters need an outline on the coloured plate.</summary>
    private const float OutlineWhenOn = 4;

    public Image_Change m_Plate;
    public Label m_Text;

    public Picture? m_Sign;

    public void Show(bool isOn, Rgba text)
    {
        m_Plate.ChangeIndex(isOn ? 1 : 0);
        m_Text.Tint = text;
        m_Text.Outline = isOn ? OutlineWhenOn : 0;
    }
}
