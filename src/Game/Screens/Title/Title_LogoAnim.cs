using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The logo's entrance; its node goes off when it is over.</summary>
[UsesAnimation(Sets = "skip", Awaits = "end")]
public sealed class Title_LogoAnim : Component
{
    private bool m_TapSkip;
    private Animator m_Animator;
    private Picture m_Image;

    /// <summary>Shows the first moment and waits.</summary>
    public void Setup()
    {
        Node.Active = true;
        m_Animator = Node.Get<Animator>();
        m_Image = Node.Get<Picture>();
        m_Animator.Advance(0);
        m_Animator.Enabled = false;
        m_Image.TakesTaps = false;
        Enabled = false;
    }

    public void StartAnim() => Enabled = true;

    public void TapSkip()
    {
        if (!m_TapSkip)
        {
            m_TapSkip = true;
            m_Animator.SetBool("skip", true);
        }
    }

    protected override void OnStep()
    {
        if (AppManager.Instance.IsFade())
        {
            return;
        }

        if (!m_Animator.Enabled)
        {
            m_Animator.Enabled = true;
            m_Image.TakesTaps = true;
        }
        else if (m_Animator.GetBool("end"))
        {
            Node.Active = false;
        }
    }
}
