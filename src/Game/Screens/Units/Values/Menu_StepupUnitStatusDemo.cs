using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A label that counts up from an old value to a new one. The animation of its row sets the progress.</summary>
public sealed class Menu_StepupUnitStatusDemo : Component
{
    private Func<float, string>? _text;

    /// <summary>Progress from 0 (old value) to 1 (new value).</summary>
    public float m_Way
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <param name="text">Returns the text for a progress from 0 to 1.</param>
    public void Setup(Func<float, string> text)
    {
        _text = text;
        Show();
    }

    private void Show() => Get<Label>().Text = _text?.Invoke(m_Way) ?? "";
}
