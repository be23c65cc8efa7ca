using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Base of the full-screen windows that show the results of a battle. They fade in and out, and meanwhile block taps and the back key.
/// </summary>
public abstract class Battle_ResultBaseWindow : Component, IHoldsPlayer
{
    private const float FadeSpeed = 2;

    public Node m_OkBtn;

    private eStep _step;
    private double _time;
    private bool _isMaskPushed;
    private bool _closesOnceShown;
    private Action? _shownAction;
    private Action? _closeAction;

    protected enum eStep
    {
        FADE_IN = 0,
        BTN_WAIT = 1,
        FADE_OUT = 2,
    }

    protected Group Group => Node.Get<Group>();

    /// <summary>Whether the player has closed the window, which fades out and is gone then.</summary>
    public bool IsLeaving => _step == eStep.FADE_OUT;

    public bool IsFade() => _step == eStep.FADE_IN;

    /// <summary>Called once when the window has faded in: what changes below it now isn't seen.</summary>
    public void SetShownAction(Action action) => _shownAction = action;

    /// <summary>Called once after the window has faded out.</summary>
    public void SetCloseAction(Action action) => _closeAction = action;

    public void SetOkBtn_Raycast(bool enable) => Util.SetBtnEnable(m_OkBtn, enable);

    public void ClickClose()
    {
        if (_step == eStep.FADE_IN)
        {
            _closesOnceShown = true;
        }
        else if (_step == eStep.BTN_WAIT)
        {
            HoldMask(true);
            Begin(eStep.FADE_OUT);
            Group.TakesTaps = false;
        }
    }

    protected override void OnCreate()
    {
        Group.Opacity = 0;
        Group.TakesTaps = false;
        HoldMask(true);
        AppManager.Instance.PushAndroidBackFunc(new AndroidBackFunc(Node, null));
    }

    protected override void OnStart() => _time = Time.Now;

    protected override void OnStep()
    {
        var done = Time.Since(_time) * FadeSpeed;
        switch (_step)
        {
            case eStep.FADE_IN:
                Group.Opacity = Math.Min(done, 1);
                if (done >= 1)
                {
                    HoldMask(false);
                    Group.TakesTaps = true;
                    _step = eStep.BTN_WAIT;
                    ShowOk();
                    _shownAction?.Invoke();
                    if (_closesOnceShown)
                    {
                        ClickClose();
                    }
                }

                break;
            case eStep.FADE_OUT:
                Group.Opacity = Math.Max(0, 1 - done);
                if (done >= 1)
                {
                    End();
                }

                break;
        }
    }

    protected override void OnDestroy()
    {
        if (AppManager.IsInstance)
        {
            HoldMask(false);
        }
    }

    private void Begin(eStep step)
    {
        _step = step;
        _time = Time.Now;
    }

    private void ShowOk()
    {
        if (!m_OkBtn.IsAlive())
        {
            return;
        }

        if (m_OkBtn.Find<Animator>() is { } animator)
        {
            animator.SetBool("tap_on", true);
        }
        else
        {
            m_OkBtn.Get<Picture>().TakesTaps = true;
        }
    }

    private void End()
    {
        HoldMask(false);
        var action = _closeAction;
        _closeAction = null;
        action?.Invoke();
        Node.Destroy();
    }

    /// <summary>Counts the window only once in the mask.</summary>
    private void HoldMask(bool hold)
    {
        if (_isMaskPushed == hold)
        {
            return;
        }

        _isMaskPushed = hold;
        if (hold)
        {
            AppManager.Instance.PushClickMask(this);
        }
        else
        {
            AppManager.Instance.PopClickMask(this);
        }
    }
}
