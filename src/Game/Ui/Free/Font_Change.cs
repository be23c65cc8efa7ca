using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows the text on its node in one of several weights.</summary>
public sealed class Font_Change : Component
{
    public eFont[] m_Fonts = [];

    public enum eFont
    {
        Normal = 0,
        Bold = 1,
    }

    /// <summary>An index beyond the list hides the text.</summary>
    public void ChangeIndex(int index)
    {
        if (Node.Find<Label>() is { } label)
        {
            label.Enabled = index < m_Fonts.Length;
            if (label.Enabled)
            {
                label.Bold = m_Fonts[index] == eFont.Bold;
            }
        }
    }
}
