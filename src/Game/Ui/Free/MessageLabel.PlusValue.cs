using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>A text followed by a number.</content>
public sealed partial class MessageLabel
{
    public void SetLabel_PlusValue(int value)
    {
        if (m_Label.Length > 0)
        {
            SetTextWaitFont(null);
            SetText(M_MESSAGE_MULTI_DICT.GetText(m_Label) + value.ToString(CultureInfo.InvariantCulture));
        }
    }
}
