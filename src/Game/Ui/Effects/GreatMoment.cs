using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The sequence of every great moment: dark, white, colour. A figure or thing waits as a shadow until it is revealed; its new look is never
/// visible before the flash.
/// </summary>
[UsesAnimation(Sets = "reveal skip")]
public sealed class GreatMoment : Component
{
    public Picture m_Shadow;
    public Picture m_White;
    public Picture m_Colour;

    /// <summary>Shown alone on the flash, such as the mark of a class.</summary>
    public Picture m_Sign;

    public Animator m_Animator;

    private bool _hasLanded;

    /// <summary>Raised once, when the flash is over and the colour is visible.</summary>
    public event Action? Landed;

    /// <summary>Shows a shadow waiting in the dark.</summary>
    public void Wait(Sprite shadow) => m_Shadow.Sprite = m_White.Sprite = shadow;

    /// <summary>Continues with the white and the colour as soon as it is dark.</summary>
    /// <param name="hero">What the shadow is revealed to be.</param>
    public void Reveal(Sprite hero, Sprite? sign = null)
    {
        m_Colour.Sprite = hero;
        m_Sign.Sprite = sign;
        m_Sign.Enabled = sign is not null;
        m_Animator.SetTrigger("reveal");
    }

    /// <summary>Jumps to the end.</summary>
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
