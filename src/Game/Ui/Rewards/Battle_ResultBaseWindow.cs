using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Base of the windows that fill the screen after a battle and tell what came of it: they fade in and out, and hold taps and the back key
/// meanwhile.
/// </summary>
public abstract class Battle_ResultBaseWindow : Component, IHoldsPlayer
{
    private const float FadeSpeed = 2;

    public Picture m_OkBtn;

    /// <summary>Destroys the window when it has faded out; otherwise it stays, unseen, until its owner does.</summary>
    public bool m_bAutoClose = true;

    private eStep m_Step;
    private float m_Time;
    private bool m_bPushMask;
    private bool _closesOnceShown;
    private Action m_CloseAction;

    protected enum eStep
    {
        FADE_IN = 0,
        BTN_WAIT = 1,
        FADE_OUT = 2,
        END = 3,
    }

    protected Group Group => Node.Get<Group>();

    public bool IsEnd() => m_Step == eStep.END;

    public bool IsFade() => m_Step == eStep.FADE_IN;

    public void SetAutoClose(bool enable) => m_bAutoClose = enable;

    /// <summary>Runs once when the window has faded out.</summary>
    public void SetCloseAction(Action action) => m_CloseAction = action;

    public void SetOkBtn_Raycast(bool enable) => Util.SetBtnEnable(m_OkBtn.Node, enable);

    public void ClickClose()
    {
        if (m_Step == eStep.FADE_IN)
        {
            _closesOnceShown = true;
        }
        else if (m_Step == eStep.BTN_WAIT)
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

    protected override void OnStart() => m_Time = Time.Now;

    protected override void OnStep()
    {
        var done = (Time.Now - m_Time) * FadeSpeed;
        switch (m_Step)
        {
            case eStep.FADE_IN:
                Group.Opacity = Math.Min(done, 1);
                if (done >= 1)
                {
                    HoldMask(false);
                    Group.TakesTaps = true;
                    m_Step = eStep.BTN_WAIT;
                    ShowOk();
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
                    m_Step = eStep.END;
                    End();
                }

                break;
        }
    }

    protected override void OnDestroy()
    {
        if (AppManager.IsInstance)
        {
            AppManager.Instance.PopAndroidBackFunc(Node);
        }
    }

    private void Begin(eStep step)
    {
        m_Step = step;
        m_Time = Time.Now;
    }

    private void ShowOk()
    {
        if (!m_OkBtn.IsAlive())
        {
            return;
        }

        if (m_OkBtn.Get<Animator>() is { } animator)
        {
            animator.SetBool("tap_on", true);
        }
        else
        {
            m_OkBtn.TakesTaps = true;
        }
    }

    private void End()
    {
        HoldMask(false);
        var action = m_CloseAction;
        m_CloseAction = null;
        action?.Invoke();
        if (m_bAutoClose)
        {
            Node.Destroy();
        }
    }

    /// <summary>The window counts for the mask once.</summary>
    private void HoldMask(bool hold)
    {
        if (m_bPushMask == hold)
        {
            return;
        }

        m_bPushMask = hold;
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
