using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A box to tick, which shows it with one picture or another.</summary>
public sealed class Simple_CheckBox : Component
{
    public bool m_Checked;

    /// <summary>Empty, then ticked.</summary>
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
