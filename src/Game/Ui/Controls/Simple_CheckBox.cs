using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A checkbox that shows its state with one of two pictures.</summary>
public sealed class Simple_CheckBox : Component
{
    public bool m_Checked;

    /// <summary>Unchecked, then checked.</summary>
    public Image_Change m_Image;

    public bool isOn
    {
        get => m_Checked;
        set
        {
            m_Checked = value;
            m_Image.ChangeIndex(value ? 1 : 0);
        }
    }

    public void Click() => isOn = !isOn;

    protected override void OnStart() => isOn = m_Checked;
}
