using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows sprites in a loop on the picture on its node.</summary>
public sealed partial class Sprites_Anim : Component
{
    public Sprite[] m_Sprites = [];

    /// <summary>Seconds for each sprite.</summary>
    public float m_ChangeTime = 0.25f;

    private float _startTime;

    public void SetSprites(Sprite[] sprites) => m_Sprites = sprites;

    protected override void OnStep()
    {
        if (m_Sprites.Length == 0)
        {
            return;
        }

        var frame = 0;
        if (m_Sprites.Length > 1)
        {
            _startTime += Time.Delta;
            frame = (int)(_startTime / m_ChangeTime);
            if (frame >= m_Sprites.Length)
            {
                _startTime -= frame * m_ChangeTime;
                frame = 0;
            }
        }

        Node.Get<Picture>().Sprite = m_Sprites[frame];
    }
}
