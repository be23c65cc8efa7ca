using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The strip of banners on the battle face: it moves on by itself, and follows a finger.</summary>
public sealed class Menu_BannerSlide : Component
{
    /// <summary>From one banner to the next, in units.</summary>
    private const float m_SlideLimit = 7.52f;

    /// <summary>A banner dragged so far goes on by itself.</summary>
    private const float EnoughDragged = 6.52f * 0.3f;

    private const float RestSeconds = 5;
    private const float SlideSeconds = 0.3f;

    /// <summary>The current banner, the one before and the one after it.</summary>
    public Picture[] m_Images = [];

    /// <summary>Moves with the three pictures on it.</summary>
    public Node m_ImgNode;

    /// <summary>Holds a lamp for each banner.</summary>
    public Node m_BtnNode;

    /// <summary>What gives way to the strip when it is there, by so many pixels.</summary>
    public Node m_Below;

    public float m_BelowStep;

    private List<M_EVENT_BANNER> m_M_EVENT_BANNER_LIST = [];
    private M_EVENT_BANNER m_M_EVENT_BANNER;
    private eState m_State;
    private int m_DispNum;
    private int m_CurrentIndex;
    private int m_Slide;
    private float m_StartTime;
    private float m_SlideTime;
    private float m_SlideStart;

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

    /// <summary>Pages follow each other in a ring; -1 when there is none.</summary>
    public static int GetDispIndex(int index, int count) => count == 0 ? -1 : ((index % count) + count) % count;

    public void Setup(List<M_EVENT_BANNER> banners) => m_M_EVENT_BANNER_LIST = banners;

    /// <summary>Only banners that are open have pages.</summary>
    public int GetDispNum() => m_M_EVENT_BANNER_LIST.Count(banner => banner.IsOpen);

    public void SetDisp(bool show)
    {
        var count = show ? GetDispNum() : 0;
        Node.Active = count > 0;
        m_Below.LocalPosition = m_Below.LocalPosition with { Y = count > 0 ? -m_BelowStep : 0 };
        if (count > 0)
        {
            SetDispIndex(m_CurrentIndex, count);
        }
    }

    public void Drag_Start()
    {
        if (m_DispNum > 1 && m_State == eState.DISP && Scene_MenuCube.Instance.SetBanner(true))
        {
            Node.GetBelow<PresetAnimButton>().ReleaseMouse();
            m_State = eState.DRAG;
        }
    }

    public void Click()
    {
        if (m_State == eState.DISP)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            Scene_MenuCube.Instance.PopBannerLink(m_M_EVENT_BANNER.m_BannerLink);
        }
    }

    protected override void OnStep()
    {
        switch (m_State)
        {
            case eState.DISP when m_DispNum > 1 && Time.Now - m_StartTime > RestSeconds:
                Slide(1);
                break;
            case eState.DRAG when AppManager.Input.IsStart || AppManager.Input.IsDrag:
                FollowFinger();
                break;
            case eState.DRAG:
                Drag_End();
                break;
            case eState.SLIDE:
                ExecSlide();
                break;
        }
    }

    /// <summary>A face that goes while a finger holds the strip lets the cube turn again.</summary>
    protected override void OnDisable()
    {
        if (m_State == eState.DRAG && Scene_MenuCube.Instance.IsAlive())
        {
            Scene_MenuCube.Instance.SetBanner(false);
            m_State = eState.NONE;
        }
    }

    private static float SlideToPos(int direction) => -m_SlideLimit * direction;

    private void FollowFinger()
    {
        const float staysBehind = 0.8f;
        const float frames = 60;
        var finger = Math.Clamp(AppManager.Input.GetDragMove_UI().X, -m_SlideLimit, m_SlideLimit);
        StripX += (finger - StripX) * (1 - MathF.Pow(staysBehind, Time.Delta * frames));
    }

    private void Drag_End()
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
        m_State = eState.SLIDE;
        m_Slide = direction;
        m_StartTime = Time.Now;
        m_SlideStart = StripX;
        m_SlideTime = Math.Max(SlideSeconds, MathF.Abs(SlideToPos(direction) - StripX) / m_SlideLimit * SlideSeconds);
    }

    private void ExecSlide()
    {
        var done = (Time.Now - m_StartTime) / m_SlideTime;
        if (done < 1)
        {
            StripX = Util.easeOutCubic(done, m_SlideStart, SlideToPos(m_Slide) - m_SlideStart, 1);
            return;
        }

        m_CurrentIndex += m_Slide;
        SetDisp(true);
    }

    /// <summary>Comes to rest on a page. Banners may have closed since the last one.</summary>
    private void SetDispIndex(int page, int count)
    {
        const float halfLamp = 0.25f;
        Scene_MenuCube.Instance.SetBanner(false);
        m_CurrentIndex = GetDispIndex(page, count);
        foreach (var (i, lamp) in m_BtnNode.Children.Index())
        {
            lamp.Active = i < count;
            lamp.Get<Image_Change>().ChangeIndex(i == m_CurrentIndex ? 1 : 0);
        }

        m_BtnNode.LocalPosition = m_BtnNode.LocalPosition with { X = (count - 1) * -halfLamp };
        var open = m_M_EVENT_BANNER_LIST.Where(banner => banner.IsOpen).ToArray();
        m_DispNum = count;
        m_M_EVENT_BANNER = open[m_CurrentIndex];
        StripX = 0;
        m_StartTime = Time.Now;
        m_State = eState.DISP;
        foreach (var (image, offset) in m_Images.Zip([0, -1, 1]))
        {
            image.Node.Active = offset == 0 || count > 1;
            image.Sprite = AppManager.Resource.LoadEventBannerStrip(open[GetDispIndex(m_CurrentIndex + offset, count)]);
        }
    }
}
