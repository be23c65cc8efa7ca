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
}
