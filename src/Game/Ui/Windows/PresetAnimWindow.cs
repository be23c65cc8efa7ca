using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Opens and closes a window's frame: it pops in while the screen behind darkens, and shrinks, fades or slides away. Until it stands, and
/// again while it leaves, the mask keeps taps away. Panels that come and go use it on its own.
/// </summary>
public sealed class PresetAnimWindow : Component, IHoldsPlayer
{
    private const float SlideLength = 10.24f;

    public bool m_IsOpenSE = true;

    /// <summary>What goes when the window has closed; the frame's parent unless something else is set.</summary>
    [Optional]
    public Node m_Root;

    public float m_OpenWait;
    public float m_OpenTime = 0.3f;
    public float m_CloseTime = 0.2f;

    private Picture m_RootImage;
    private Group m_CanvasGroup;
    private Picture m_Mask;
    private eState m_State = eState.TASK_WAIT;
    private float m_StartTime;
    private bool m_CloseOne;
    private float m_CloseAlpha = 1;
    private float _leavingAlpha;
    private Vector3 m_BaseScale;
    private float _standsAt;
    private bool m_TaskWait = true;
    private bool m_ForceBlock;
    private bool m_ActiveClose;
    private int m_SlideMove;

    public enum eState
    {
        /// <summary>Waits its short while before it opens.</summary>
        NONE = 0,

        /// <summary>Is held back by requests under way or by its owner.</summary>
        TASK_WAIT = 1,
        OPEN = 2,
        IDLE = 3,
        CLOSE = 4,
        SLIDE = 5,
    }

    public void SetRoot(Node root)
    {
        if (root == m_Root)
        {
            return;
        }

        // What was taken for the root until now goes back to how it was.
        SetRootImageAlpha(m_CloseAlpha);
        MaskBlock(false);
        m_Root = root;
        TakeParts();
    }

    public void SetOpenWait(float seconds) => m_OpenWait = seconds;

    public void SetForceBlock(bool block) => m_ForceBlock = block;

    public bool IsForceBlock() => m_ForceBlock;

    public void SetTaskWait(bool wait) => m_TaskWait = wait;

    public void SetTaskBlock(bool enable) => m_State = enable ? eState.TASK_WAIT : eState.NONE;

    /// <summary>Shows a panel anew, from nothing.</summary>
    public void ReStart()
    {
        MaskBlock(true);
        SetRootImageAlpha(0);
        Node.LocalScale = Vector3.Zero;
        if (m_CanvasGroup.IsAlive())
        {
            m_CanvasGroup.Opacity = 1;
        }

        if (m_State == eState.SLIDE)
        {
            Node.LocalPosition = Node.LocalPosition with { X = _standsAt };
        }

        m_State = eState.TASK_WAIT;
        m_StartTime = Time.Now;
    }

    public void MaskBlock(bool block)
    {
        if (m_Mask.IsAlive())
        {
            m_Mask.TakesTaps = block;
        }
    }

    public bool IsMaskBlock() => m_Mask.IsAlive() && m_Mask.TakesTaps;

    public void SetRootImageAlpha(float alpha)
    {
        if (m_RootImage.IsAlive())
        {
            m_RootImage.Tint = m_RootImage.Tint.WithAlpha(alpha);
        }
    }

    public void AnimOpen()
    {
        m_StartTime = Time.Now;
        m_State = eState.OPEN;
        if (m_IsOpenSE)
        {
            AppManager.Audio.PlaySE(eResSE.SE_WIN_OPEN);
        }
    }

    public void AnimClose(eResSE se)
    {
        if (m_State == eState.CLOSE)
        {
            return;
        }

        Leave(eState.CLOSE, se);
        m_CloseOne = true;
    }

    /// <summary>Closes and hides, to be shown again.</summary>
    public void ActiveClose(eResSE se)
    {
        m_ActiveClose = true;
        AnimClose(se);
    }

    public void SlideClose(eResSE se, int move)
    {
        _standsAt = m_State == eState.SLIDE ? _standsAt : Node.LocalPosition.X;
        Leave(eState.SLIDE, se);
        m_SlideMove = move;
    }

    public void Close()
    {
        if (m_ActiveClose)
        {
            m_Root.Active = false;
        }
        else
        {
            m_Root.Destroy();
        }
    }

    public bool IsOpenEnd() => m_State == eState.IDLE;

    protected override void OnCreate()
    {
        m_BaseScale = Node.LocalScale.X > 0 ? Node.LocalScale : Vector3.One;
        if (!m_Root.IsAlive())
        {
            m_Root = Node.Parent;
        }

        // A window made in the middle of a frame is drawn before its first step.
        TakeParts();
        ReStart();
    }

    protected override void OnStep()
    {
        switch (m_State)
        {
            case eState.TASK_WAIT:
                if (!m_ForceBlock && (!m_TaskWait || AppManager.Server.IsTaskEnd()))
                {
                    m_State = eState.NONE;
                }

                break;
            case eState.NONE:
                if (Time.Now - m_StartTime > m_OpenWait)
                {
                    AnimOpen();
                }

                break;
            case eState.OPEN:
                StepOpen((Time.Now - m_StartTime) / m_OpenTime);
                break;
            case eState.CLOSE:
                if (m_CloseOne)
                {
                    m_StartTime = Time.Now;
                    m_CloseOne = false;
                }

                StepLeave((Time.Now - m_StartTime) / m_CloseTime);
                break;
            case eState.SLIDE:
                StepLeave((Time.Now - m_StartTime) / m_CloseTime);
                break;
        }
    }

    private void TakeParts()
    {
        m_CanvasGroup = m_Root.Get<Group>();
        m_RootImage = m_Root.Get<Picture>();
        m_Mask = m_Root.Find("UI_Mask")?.Get<Picture>();
        m_CloseAlpha = m_RootImage.IsAlive() ? m_RootImage.Tint.A : 1;
    }

    private void Leave(eState state, eResSE se)
    {
        AppManager.Audio.PlaySE(se);
        MaskBlock(true);
        m_StartTime = Time.Now;
        _leavingAlpha = m_RootImage.IsAlive() ? m_RootImage.Tint.A : 0;
        m_State = state;
    }

    private void StepOpen(float done)
    {
        if (done >= 1)
        {
            m_State = eState.IDLE;
            MaskBlock(false);
            Node.LocalScale = m_BaseScale;
            SetRootImageAlpha(m_CloseAlpha);
            return;
        }

        var size = Util.easeOutBack(done, 0, 1, 1, 1);
        Node.LocalScale = m_BaseScale * new Vector3(size, size, 1);
        SetRootImageAlpha(done * m_CloseAlpha);
    }

    private void StepLeave(float done)
    {
        if (done >= 1)
        {
            Close();
            return;
        }

        if (m_CanvasGroup.IsAlive())
        {
            m_CanvasGroup.Opacity = 1 - done;
            return;
        }

        if (m_State == eState.SLIDE)
        {
            Node.LocalPosition = Node.LocalPosition with { X = _standsAt + (done * m_SlideMove * SlideLength) };
        }
        else
        {
            Node.LocalScale = m_BaseScale * new Vector3(1, 1 - done, 1);
        }

        SetRootImageAlpha((1 - done) * _leavingAlpha);
    }
}
