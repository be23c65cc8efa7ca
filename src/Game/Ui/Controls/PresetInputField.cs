using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Keeps the name in the text field on its node short and free of characters that would break texts around it.</summary>
public sealed class PresetInputField : Component
{
    private const string Refused = "\f\n\r\t\v.^$[]*+?|():;,!&%=<>";

    /// <summary>Tells the player how long a name may be.</summary>
    public Label m_Rule;

    public void OnValueChange()
    {
        var field = Node.Get<TextField>();
        field.Text = string.Concat(field.Text.Where(c => !Refused.Contains(c)));
    }

    public void OnEndEdit()
    {
        var field = Node.Get<TextField>();
        var name = new StringInfo(field.Text);
        if (name.LengthInTextElements > NameLimit.Letters)
        {
            field.Text = name.SubstringByTextElements(0, NameLimit.Letters);
        }
    }

    protected override void OnCreate()
    {
        var field = Node.Get<TextField>();
        field.Limit = NameLimit.Letters;
        field.Changed += _ => OnValueChange();
        field.Ended += _ => OnEndEdit();
    }

    protected override void OnStart() => m_Rule.Text = TextFormat.Fill(m_Rule.Text, NameLimit.Letters);
}
