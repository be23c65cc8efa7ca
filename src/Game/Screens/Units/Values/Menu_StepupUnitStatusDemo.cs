using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A label that counts up from what a value was to what it has become; the animation of its row says how far it is.</summary>
public sealed class Menu_StepupUnitStatusDemo : Component
{
    private Func<float, string> _text;

    /// <summary>0 at the old value, 1 at the new one.</summary>
    public float m_Way
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <param name="text">The value as a text, at each point of the way.</param>
    public void Setup(Func<float, string> text)
    {
        _text = text;
        Show();
    }

    private void Show() => Get<Label>().Text = _text?.Invoke(m_Way) ?? "";
}
