using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Fills the text beside it by message key, with a number or with waiting dots if need be.</summary>
public sealed class MessageLabel : Component
{
    /// <summary>The key shown at the start; may be empty.</summary>
    public string m_Label = "";

    private string _waitFontText;
    private bool _isFilled;

    public void SetLabel(string key)
    {
        SetTextWaitFont(null);
        SetText(M_MESSAGE_MULTI_DICT.GetText(key));
    }

    public void SetText(string text)
    {
        _isFilled = true;
        if (Node.Get<Label>() is { } label)
        {
            label.Text = text;
        }
    }

    public void SetLabelWaitFont(string key) => SetTextWaitFont(M_MESSAGE_MULTI_DICT.GetText(key));

    /// <summary>Shows a text with dots that move; an empty one stops them and leaves what is shown.</summary>
    public void SetTextWaitFont(string text)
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
            SetText(TextFormat.Fill(M_MESSAGE_MULTI_DICT.UI.FindText(m_Label), value));
        }
    }

    public void SetLabel_PlusValue(int value)
    {
        if (m_Label.Length > 0)
        {
            SetTextWaitFont(null);
            SetText(M_MESSAGE_MULTI_DICT.UI.FindText(m_Label) + value.ToString(CultureInfo.InvariantCulture));
        }
    }

    protected override void OnStart()
    {
        Enabled = !string.IsNullOrEmpty(_waitFontText);

        // What code has written since the creation stays.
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
