using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The logo's entrance animation. Its node is deactivated at the end.</summary>
[UsesAnimation(Sets = "skip", Awaits = "end")]
public sealed class Title_LogoAnim : Component
{
    private bool _tapSkip;
    private Animator _animator;
    private Picture _image;

    /// <summary>Shows the first frame without starting.</summary>
    public void Setup()
    {
        Node.Active = true;
        _animator = Node.Get<Animator>();
        _image = Node.Get<Picture>();
        _animator.Advance(0);
        _animator.Enabled = false;
        _image.TakesTaps = false;
        Enabled = false;
    }

    public void StartAnim() => Enabled = true;

    public void TapSkip()
    {
        if (!_tapSkip)
        {
            _tapSkip = true;
            _animator.SetBool("skip", true);
        }
    }

    protected override void OnStep()
    {
        if (AppManager.Instance.IsFade())
        {
            return;
        }

        if (!_animator.Enabled)
        {
            _animator.Enabled = true;
            _image.TakesTaps = true;
        }
        else if (_animator.GetBool("end"))
        {
            Node.Active = false;
        }
    }
}
