using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows a single text with the <see cref="TextFX"/> on its node: a message, if there is one of that name, or the text itself.
/// </summary>
public sealed class TextFxWrapper : Component
{
    /// <summary>Tags before and after the text.</summary>
    public string _frontTag = "";

    public string _backTag = "";

    private string _label = "";

    /// <summary>Must be called before the component starts.</summary>
    public void SetText(string text) => _label = text;

    protected override void OnStart()
    {
        var text = Get<TextFX>();
        text.CommandText = _frontTag + (M_MESSAGE_MULTI_DICT.IsText(_label) ? M_MESSAGE_MULTI_DICT.GetText(_label) : _label) + _backTag;
        text.CreateSprites();
        text.Play();
    }
}
