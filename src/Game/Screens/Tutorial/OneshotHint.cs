using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Has the window beside it explain itself to players who see it for the first time, once it stands open.</summary>
public sealed class OneshotHint : Component
{
    public EMessageType m_Hint;

    protected override void OnStep()
    {
        var window = Node.Get<Menu_PopupWindowBase>();
        if (window.IsOpenEnd() && !window.IsMaskBlock())
        {
            Enabled = false;
            Menu_OneshotTutorial.Create(m_Hint);
        }
    }
}
