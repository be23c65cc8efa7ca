using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A box to tick, shown by the <see cref="Image_Change"/> of its child "Image": 0 empty, 1 ticked.</summary>
public sealed class Simple_CheckBox : Component
{
    public bool m_Checked;

    private Node m_Image;

    public bool isOn
    {
        get => m_Checked;
        set
        {
            m_Checked = value;
            Show();
        }
    }

    public void Click() => isOn = !isOn;

    protected override void OnStart()
    {
        m_Image = Node.Find("Image");
        Show();
    }

    private void Show()
    {
        if (m_Image.IsAlive())
        {
            m_Image.Get<Image_Change>().ChangeIndex(m_Checked ? 1 : 0);
        }
    }
}
