using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The course of every great moment: dark, white, colour. Somebody or something waits as a shadow until it is called on; what it has
/// become is never seen before the flash.
/// </summary>
[UsesAnimation(Sets = "reveal skip")]
public sealed class GreatMoment : Component
{
    public Picture m_Shadow;
    public Picture m_White;
    public Picture m_Colour;

    /// <summary>Stands alone on the flash: the sign of a class, for one.</summary>
    public Picture m_Sign;

    public Animator m_Animator;

    private bool _hasLanded;

    /// <summary>The flash is over and the colour is there; comes once.</summary>
    public event Action Landed;

    /// <summary>Lets a shadow wait in the dark.</summary>
    public void Wait(Sprite shadow) => m_Shadow.Sprite = m_White.Sprite = shadow;

    /// <summary>Goes on to the white and the colour as soon as it is dark.</summary>
    /// <param name="hero">What the shadow turns out to be.</param>
    public void Reveal(Sprite hero, Sprite sign = null)
    {
        m_Colour.Sprite = hero;
        m_Sign.Sprite = sign;
        m_Sign.Enabled = sign is not null;
        m_Animator.SetTrigger("reveal");
    }

    /// <summary>Shows the end at once.</summary>
    public void Skip()
    {
        if (!_hasLanded)
        {
            m_Animator.SetTrigger("skip");
        }
    }

    public void Land()
    {
        if (!_hasLanded)
        {
            _hasLanded = true;
            Landed?.Invoke();
        }
    }
}
