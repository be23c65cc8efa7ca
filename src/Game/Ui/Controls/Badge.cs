using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A small mark for news in the corner of another node.</summary>
public sealed class Badge : Component
{
    private const int Largest = 99;

    public Node m_Mark;
    public Label m_Text;

    public void Set(bool on) => Set(on, "!");

    /// <summary>Shows the count; hidden for 0.</summary>
    public void Set(int count) => Set(count > 0, Util.NumToStringLimit(count, Largest));

    private void Set(bool on, string text)
    {
        m_Mark.Active = on;
        m_Text.Text = text;
    }
}
