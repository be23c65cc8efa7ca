using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The strip of banners on the battle face. It advances automatically and can be dragged.</summary>
public sealed class Menu_BannerSlide : Component
{
    /// <summary>Distance from one banner to the next, in units.</summary>
    private const float SlideLimit = 7.52f;

    /// <summary>A banner dragged this far slides on when released.</summary>
    private const float EnoughDragged = 6.52f * 0.3f;

    private const float RestSeconds = 5;
    private const float SlideSeconds = 0.3f;

    /// <summary>The current banner, the one before and the one after it.</summary>
    public Picture[] m_Images = [];

    /// <summary>Moves with the three pictures on it.</summary>
    public Node m_ImgNode;

    /// <summary>Holds an indicator lamp for each banner.</summary>
    public Node m_BtnNode;

    /// <summary>Moves down by <see cref="m_BelowStep"/> pixels while the strip is shown.</summary>
    public Node m_Below;

    public float m_BelowStep;

    private List<M_EVENT_BANNER> _banners = [];
    private M_EVENT_BANNER _banner;
    private eState _state;
    private int _dispNum;
    private int _currentIndex;
    private int _slide;
    private double _startTime;
    private float _slideTime;
    private float _slideStart;

    private enum eState
    {
        NONE = 0,
        DISP = 1,
        DRAG = 2,
        SLIDE = 3,
    }

    private float StripX
    {
        get => m_ImgNode.LocalPosition.X;
        set => m_ImgNode.LocalPosition = m_ImgNode.LocalPosition with { X = value };
    }

    /// <summary>Wraps an index, as the pages form a ring; returns -1 when there are none.</summary>
    public static int GetDispIndex(int index, int count) => count == 0 ? -1 : ((index % count) + count) % count;

    public void Setup(List<M_EVENT_BANNER> banners) => _banners = banners;

    /// <summary>Only banners that are open have pages.</summary>
    public int GetDispNum() => _banners.Count(banner => banner.IsOpen);

    public void SetDisp(bool show)
    {
        var count = show ? GetDispNum() : 0;
        Node.Active = count > 0;
        m_Below.LocalPosition = m_Below.LocalPosition with { Y = count > 0 ? -m_BelowStep : 0 };
        if (count > 0)
        {
            SetDispIndex(_currentIndex, count);
        }
    }

    public void Drag_Start()
    {
        // A strip that still moves is caught where it is: the cube would turn instead, or the banner would take the flick for a tap.
        var caughtAt = 0f;
        if (_state == eState.SLIDE)
        {
            caughtAt = StripX - SlideToPos(_slide);
            EndSlide();
        }

        if (_dispNum > 1 && _state == eState.DISP && Scene_MenuCube.Instance.SetBanner(true))
        {
            Node.GetBelow<PresetAnimButton>().ReleaseMouse();
            _state = eState.DRAG;
            StripX = caughtAt;
        }
    }

    public void Click()
    {
        if (_state == eState.DISP)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            Scene_MenuCube.Instance.PopBannerLink(_banner.m_BannerLink);
        }
    }

    protected override void OnStep()
    {
        switch (_state)
        {
            case eState.DISP when _dispNum > 1 && Time.Since(_startTime) > RestSeconds:
                Slide(1);
                break;
            case eState.DRAG when AppManager.Input.IsStart || AppManager.Input.IsDrag:
                FollowFinger();
                break;
            case eState.DRAG:
                EndDrag();
                break;
            case eState.SLIDE:
                ExecSlide();
                break;
        }
    }

    /// <summary>Lets the cube turn again when the strip is hidden during a drag, or before it has stopped on a page.</summary>
    protected override void OnDisable()
    {
        if (_state is eState.DRAG or eState.SLIDE && Scene_MenuCube.IsInstance)
        {
            Scene_MenuCube.Instance.SetBanner(false);
            _state = eState.NONE;
        }
    }

    private static float SlideToPos(int direction) => -SlideLimit * direction;

    private void FollowFinger()
    {
        const float staysBehind = 0.8f;
        const float frames = 60;
        var finger = Math.Clamp(AppManager.Input.GetDragMove_UI().X, -SlideLimit, SlideLimit);
        StripX += (finger - StripX) * (1 - MathF.Pow(staysBehind, Time.Delta * frames));
    }

    private void EndDrag()
    {
        Slide(AppManager.Input.GetFlick switch
        {
            AppInput.eDirection.LEFT => 1,
            AppInput.eDirection.RIGHT => -1,
            _ => StripX < -EnoughDragged ? 1 : StripX > EnoughDragged ? -1 : 0,
        });
    }

    private void Slide(int direction)
    {
        _state = eState.SLIDE;
        _slide = direction;
        _startTime = Time.Now;
        _slideStart = StripX;
        _slideTime = Math.Max(SlideSeconds, MathF.Abs(SlideToPos(direction) - StripX) / SlideLimit * SlideSeconds);
    }

    private void ExecSlide()
    {
        var done = Time.Since(_startTime) / _slideTime;
        if (done < 1)
        {
            StripX = Util.easeOutCubic(done, _slideStart, SlideToPos(_slide) - _slideStart, 1);
            return;
        }

        EndSlide();
    }

    private void EndSlide()
    {
        _currentIndex += _slide;
        SetDisp(true);
    }

    /// <summary>Stops on a page. Banners may have closed since the last one.</summary>
    private void SetDispIndex(int page, int count)
    {
        const float halfLamp = 0.25f;
        Scene_MenuCube.Instance.SetBanner(false);
        _currentIndex = GetDispIndex(page, count);
        foreach (var (i, lamp) in m_BtnNode.Children.Index())
        {
            lamp.Active = i < count;
            lamp.Get<Image_Change>().ChangeIndex(i == _currentIndex ? 1 : 0);
        }

        m_BtnNode.LocalPosition = m_BtnNode.LocalPosition with { X = (count - 1) * -halfLamp };
        var open = _banners.Where(banner => banner.IsOpen).ToArray();
        _dispNum = count;
        _banner = open[_currentIndex];
        StripX = 0;
        _startTime = Time.Now;
        _state = eState.DISP;
        foreach (var (image, offset) in m_Images.Zip([0, -1, 1]))
        {
            image.Node.Active = offset == 0 || count > 1;
            image.Sprite = AppManager.Resource.LoadEventBannerStrip(open[GetDispIndex(_currentIndex + offset, count)]);
        }
    }
}
