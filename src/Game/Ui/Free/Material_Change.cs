using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Gives the picture on its node one of several looks: grey, flashing, glowing.</summary>
public sealed class Material_Change : Component
{
    public Looks[] m_material = [];

    /// <summary>An index beyond the list hides the picture; a valid one doesn't show it again.</summary>
    public void ChangeIndex(int index)
    {
        if (Node.Find<Picture>() is not { } picture)
        {
            return;
        }

        if (index < m_material.Length)
        {
            picture.SetLooks(m_material[index]);
        }
        else
        {
            picture.Enabled = false;
        }
    }
}
