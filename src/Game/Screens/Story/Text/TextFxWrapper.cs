using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Lets the text beside it write a single message, or a text that is none.</summary>
public sealed class TextFxWrapper : Component
{
    /// <summary>Tags around the text.</summary>
    public string _frontTag = "";

    public string _backTag = "";

    private string _label = "";

    /// <summary>To be called before it starts.</summary>
    public void SetText(string text) => _label = text;

    protected override void OnStart()
    {
        var text = Get<TextFX>();
        text.CommandText = _frontTag + (M_MESSAGE_MULTI_DICT.IsText(_label) ? M_MESSAGE_MULTI_DICT.GetText(_label) : _label) + _backTag;
        text.CreateSprites();
        text.Play();
    }
}
