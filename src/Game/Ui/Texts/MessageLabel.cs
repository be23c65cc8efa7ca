using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Sets the text on its node by message key, optionally with a number or with animated dots.</summary>
public sealed partial class MessageLabel : Component
{
    /// <summary>The initial key; may be empty.</summary>
    public string m_Label = "";

    private string? _waitFontText;
    private bool _isFilled;

    public void SetLabel(string key)
    {
        SetTextWaitFont(null);
        SetText(M_MESSAGE_MULTI_DICT.GetText(key));
    }

    /// <summary>Shows the initial key's text again: the player may have changed the language.</summary>
    public void Refresh() => SetLabel(m_Label);

    public void SetText(string text)
    {
        _isFilled = true;
        if (Node.Find<Label>() is { } label)
        {
            label.Text = text;
        }
    }

    public void SetLabelWaitFont(string key) => SetTextWaitFont(M_MESSAGE_MULTI_DICT.GetText(key));

    /// <summary>Shows a text with animated dots; an empty one stops them and keeps the current text.</summary>
    public void SetTextWaitFont(string? text)
    {
        _waitFontText = text;
        Enabled = !string.IsNullOrEmpty(text);
        if (Enabled)
        {
            SetText(text + WaitFontTimer.GetText);
        }
    }

    public void SetLabelValue(int value)
    {
        if (m_Label.Length > 0)
        {
            SetTextWaitFont(null);
            SetText(M_MESSAGE_MULTI_DICT.GetText(m_Label, value));
        }
    }

    protected override void OnStart()
    {
        Enabled = !string.IsNullOrEmpty(_waitFontText);

        // Keeps a text that code has set since the creation.
        if (!_isFilled && m_Label.Length > 0)
        {
            SetLabel(m_Label);
        }
    }

    protected override void OnStep()
    {
        if (WaitFontTimer.IsUpdate)
        {
            SetText(_waitFontText + WaitFontTimer.GetText);
        }
    }
}
