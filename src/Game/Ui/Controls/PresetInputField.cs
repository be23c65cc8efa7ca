using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Keeps the name in the text field on its node short and free of characters that would break texts around it.</summary>
public sealed class PresetInputField : Component
{
    private const string Refused = "\f\n\r\t\v.^$[]*+?|():;,!&%=<>";
    private const int LongestText = 10;

    public void OnValueChange()
    {
        var field = Node.Get<TextField>();
        field.Text = string.Concat(field.Text.Where(c => !Refused.Contains(c)));
    }

    public void OnEndEdit()
    {
        var field = Node.Get<TextField>();
        if (field.Text.Length > LongestText)
        {
            // Half a surrogate pair would be shown as a box.
            var end = char.IsHighSurrogate(field.Text[LongestText - 1]) ? LongestText - 1 : LongestText;
            field.Text = field.Text[..end];
        }
    }

    protected override void OnCreate()
    {
        var field = Node.Get<TextField>();
        field.Changed += _ => OnValueChange();
        field.Ended += _ => OnEndEdit();
    }
}
