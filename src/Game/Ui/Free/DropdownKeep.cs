using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Opens a drop-down's list at the position where the player left it. It is on the list's template: every opened list is a copy that reads
/// the position from there.
/// </summary>
public sealed class DropdownKeep : Component
{
    public Dropdown m_Dropdown;

    /// <summary>Scroll position, 1 at the top; negative for none.</summary>
    public float m_keep = -1;

    public void SetKeep(float value) => m_Dropdown.Template!.Get<DropdownKeep>().m_keep = value;

    protected override void OnStart()
    {
        var keep = m_Dropdown.Template!.Get<DropdownKeep>().m_keep;
        if (keep >= 0)
        {
            Node.Get<ScrollView>().VerticalPosition = keep;
        }
    }
}
