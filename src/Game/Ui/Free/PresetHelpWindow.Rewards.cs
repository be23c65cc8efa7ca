using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Explains a reward by its type.</content>
public sealed partial class PresetHelpWindow
{
    /// <summary>Types without an explanation keep the previous one.</summary>
    public void SetApplyType(eApplyType type, int id)
    {
        if (type == eApplyType.EMBLEM)
        {
            SetEmblemMessage(id);
        }
        else if (type == eApplyType.ITEM)
        {
            SetItemMessage(id);
        }
    }
}
