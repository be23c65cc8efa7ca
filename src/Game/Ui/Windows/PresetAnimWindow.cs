using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Opens and closes a window's frame: it pops in while the screen behind darkens, and shrinks, fades or slides away. The mask blocks taps
/// until the window is open, and again while it closes. Panels that appear and disappear use it without a window.
/// </summary>
public sealed class PresetAnimWindow : Component, IHoldsPlayer
{
    private const float SlideLength = 10.24f;

    public bool m_IsOpenSE = true;

    /// <summary>The node to destroy after closing; the frame's parent by default.</summary>
    public Node? m_Root;

    public float m_OpenWait;
    public float m_OpenTime = 0.3f;
    public float m_CloseTime = 0.2f;

    private Picture? _rootImage;
    private Group? _canvasGroup;
    private Picture? _mask;
    private eState _state = eState.TASK_WAIT;
    private double _startTime;
    private bool _closeOne;
    private float _closeAlpha = 1;
    private float _leavingAlpha;
    private Vector3 _baseScale;
    private float _standsAt;
    private bool _taskWait = true;
    private bool _forceBlock;
    private bool _activeClose;
    private int _slideMove;
    private int _slideFrom;
    private double _slideTime;

    public enum eState
    {
        /// <summary>Waits for the short delay before opening.</summary>
        NONE = 0,

        /// <summary>Delayed by running requests or by its owner.</summary>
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

        // Restores the node that was the root until now.
        SetRootImageAlpha(_closeAlpha);
        MaskBlock(false);
        m_Root = root;
        TakeParts();
    }

    public void SetOpenWait(float seconds) => m_OpenWait = seconds;

    public void SetForceBlock(bool block) => _forceBlock = block;

    public bool IsForceBlock() => _forceBlock;

    public void SetTaskWait(bool wait) => _taskWait = wait;

    public void SetTaskBlock(bool enable) => _state = enable ? eState.TASK_WAIT : eState.NONE;

    /// <summary>Opens the panel again from the start.</summary>
    public void ReStart()
    {
        MaskBlock(true);
        SetRootImageAlpha(0);
        Node.LocalScale = Vector3.Zero;
        if (_canvasGroup.IsAlive())
        {
            _canvasGroup.Opacity = 1;
        }

        if (_state == eState.SLIDE)
        {
            Node.LocalPosition = Node.LocalPosition with { X = _standsAt };
        }

        _state = eState.TASK_WAIT;
        _startTime = Time.Now;
    }

    public void MaskBlock(bool block)
    {
        if (_mask.IsAlive())
        {
            _mask.TakesTaps = block;
        }
    }

    public bool IsMaskBlock() => _mask.IsAlive() && _mask.TakesTaps;

    public void SetRootImageAlpha(float alpha)
    {
        if (_rootImage.IsAlive())
        {
            _rootImage.Tint = _rootImage.Tint.WithAlpha(alpha);
        }
    }

    public void AnimOpen()
    {
        _startTime = Time.Now;
        _state = eState.OPEN;
        if (m_IsOpenSE)
        {
            AppManager.Audio.PlaySE(eResSE.SE_WIN_OPEN);
        }
    }

    public void AnimClose(eResSE se)
    {
        if (_state == eState.CLOSE)
        {
            return;
        }

        Leave(eState.CLOSE, se);
        _closeOne = true;
    }

    /// <summary>Closes and hides the panel, so that it can be shown again.</summary>
    public void ActiveClose(eResSE se)
    {
        _activeClose = true;
        AnimClose(se);
    }

    public void SlideClose(eResSE se, int move)
    {
        _standsAt = _state == eState.SLIDE ? _standsAt : Node.LocalPosition.X;
        Leave(eState.SLIDE, se);
        _slideMove = move;
    }

    /// <summary>Lets the window come in from a side in place of popping in.</summary>
    /// <param name="side">-1 for the left, 1 for the right.</param>
    public void SlideOpen(int side)
    {
        _standsAt = Node.LocalPosition.X;
        _slideFrom = side;
        _slideTime = Time.Now;
    }

    public void Close()
    {
        if (_activeClose)
        {
            m_Root!.Active = false;
        }
        else
        {
            m_Root!.Destroy();
        }
    }

    public bool IsOpenEnd() => _state == eState.IDLE;

    protected override void OnCreate()
    {
        _baseScale = Node.LocalScale.X > 0 ? Node.LocalScale : Vector3.One;
        if (!m_Root.IsAlive())
        {
            m_Root = Node.Parent;
        }

        // A window created in the middle of a frame is drawn before its first step.
        TakeParts();
        ReStart();
    }

    protected override void OnStep()
    {
        if (_slideFrom != 0)
        {
            // The window before it leaves and takes its darkness along.
            SetRootImageAlpha(Math.Min(Time.Since(_slideTime) / m_CloseTime, 1) * _closeAlpha);
        }

        switch (_state)
        {
            case eState.TASK_WAIT:
                if (!_forceBlock && (!_taskWait || AppManager.Server.IsTaskEnd()))
                {
                    _state = eState.NONE;
                }

                break;
            case eState.NONE:
                if (Time.Since(_startTime) > m_OpenWait)
                {
                    AnimOpen();
                }

                break;
            case eState.OPEN:
                StepOpen(Time.Since(_startTime) / m_OpenTime);
                break;
            case eState.CLOSE:
                if (_closeOne)
                {
                    _startTime = Time.Now;
                    _closeOne = false;
                }

                StepLeave(Time.Since(_startTime) / m_CloseTime);
                break;
            case eState.SLIDE:
                StepLeave(Time.Since(_startTime) / m_CloseTime);
                break;
        }
    }

    private void TakeParts()
    {
        _canvasGroup = m_Root!.Find<Group>();
        _rootImage = m_Root.Find<Picture>();
        _mask = m_Root.Find("UI_Mask")?.Find<Picture>();
        _closeAlpha = _rootImage.IsAlive() ? _rootImage.Tint.A : 1;
    }

    private void Leave(eState state, eResSE se)
    {
        AppManager.Audio.PlaySE(se);
        MaskBlock(true);
        _startTime = Time.Now;
        _leavingAlpha = _rootImage.IsAlive() ? _rootImage.Tint.A : 0;
        _state = state;
    }

    private void StepOpen(float done)
    {
        if (_slideFrom != 0)
        {
            Node.LocalScale = _baseScale;
            Node.LocalPosition = Node.LocalPosition with { X = _standsAt + (MathF.Pow(1 - Math.Min(done, 1), 2) * _slideFrom * SlideLength) };
        }

        if (done >= 1)
        {
            _state = eState.IDLE;
            _slideFrom = 0;
            MaskBlock(false);
            Node.LocalScale = _baseScale;
            SetRootImageAlpha(_closeAlpha);
            return;
        }

        if (_slideFrom == 0)
        {
            var size = Util.easeOutBack(done, 0, 1, 1, 1);
            Node.LocalScale = _baseScale * new Vector3(size, size, 1);
            SetRootImageAlpha(done * _closeAlpha);
        }
    }

    private void StepLeave(float done)
    {
        if (done >= 1)
        {
            Close();
            return;
        }

        if (_canvasGroup.IsAlive())
        {
            _canvasGroup.Opacity = 1 - done;
            return;
        }

        if (_state == eState.SLIDE)
        {
            Node.LocalPosition = Node.LocalPosition with { X = _standsAt + (done * _slideMove * SlideLength) };
        }
        else
        {
            Node.LocalScale = _baseScale * new Vector3(1, 1 - done, 1);
        }

        SetRootImageAlpha((1 - done) * _leavingAlpha);
    }
}
