using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Switches the picture on its node between several sprites.</summary>
public class Image_Change : Component
{
    public Sprite[] m_sprite = [];

    /// <summary>An index beyond the list hides the picture.</summary>
    public virtual void ChangeIndex(int index)
    {
        if (Node.Find<Picture>() is { } picture)
        {
            picture.Enabled = index < m_sprite.Length;
            if (picture.Enabled)
            {
                picture.Sprite = m_sprite[index];
                if (picture.Sprite?.Name is { } name && name.StartsWith("button_", StringComparison.Ordinal))
                {
                    Util.SetFaint(Node, name.EndsWith("_off", StringComparison.Ordinal));
                }
            }
        }
    }

    /// <summary>For a button whose second sprite means that it is disabled.</summary>
    public void SetOpen(bool isOpen)
    {
        ChangeIndex(isOpen ? 0 : 1);
        Node.Get<Picture>().TakesTaps = isOpen;
    }
}
