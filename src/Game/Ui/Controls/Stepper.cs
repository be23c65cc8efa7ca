using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A choice between two arrows. An arrow is disabled when there is nothing more in its direction.</summary>
public sealed class Stepper : Component
{
    public Label m_Value;
    public Image_Change m_Less;
    public Image_Change m_More;

    private IReadOnlyList<string> _texts = [];

    /// <summary>Raised with the index of the chosen text.</summary>
    public event Action<int>? Changed;

    public int Value { get; private set; }

    public void Setup(IReadOnlyList<string> texts, int value)
    {
        _texts = texts;
        Show(value);
    }

    public void Step(int by)
    {
        Show(Value + by);
        Changed?.Invoke(Value);
    }

    private void Show(int value)
    {
        Value = Math.Clamp(value, 0, Math.Max(0, _texts.Count - 1));
        m_Value.Text = _texts.ElementAtOrDefault(Value) ?? "";
        m_Less.SetOpen(Value > 0);
        m_More.SetOpen(Value < _texts.Count - 1);
    }
}
