using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a hint about the window on its node once that has opened, if the player hasn't seen the hint yet.</summary>
public sealed class OneshotHint : Component
{
    public EMessageType m_Hint;

    protected override void OnStep()
    {
        var window = Node.Get<Menu_PopupWindowBase>();

        // The ranking may begin with a season's result.
        if (window.IsOpenEnd() && !window.IsMaskBlock() && Node.FindBelow<Ceremony>() is null)
        {
            Enabled = false;
            Menu_OneshotTutorial.Create(m_Hint, Node);
        }
    }
}
