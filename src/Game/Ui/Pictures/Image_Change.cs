using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows one of several sprites on the picture beside it.</summary>
public class Image_Change : Component
{
    public Sprite[] m_sprite = [];

    /// <summary>A number beyond the list hides the picture.</summary>
    public virtual void ChangeIndex(int index)
    {
        if (Node.Get<Picture>() is { } picture)
        {
            picture.Enabled = index < m_sprite.Length;
            if (picture.Enabled)
            {
                picture.Sprite = m_sprite[index];
            }
        }
    }

    /// <summary>For a button whose second sprite says that it can't be pressed now.</summary>
    public void SetOpen(bool isOpen)
    {
        ChangeIndex(isOpen ? 0 : 1);
        Node.Get<Picture>().TakesTaps = isOpen;
    }
}
