using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Hints over whatever goes on: short notices, a teacher whose pages the player turns, and a hand that points or leads the way.
/// </summary>
[UsesAnimation("Event_Battle_Guide", Sets = "type start close", Awaits = "end")]
public sealed class Event_Battle_Guide : Component
{
    private const char PageEnd = '@';

    /// <summary>Seconds for which a new page ignores taps, so that none is missed.</summary>
    private const float PageTime = 0.5f;

    /// <summary>Whatever is shown above this, in pixels, makes the teacher stand in the lower part of the screen.</summary>
    private const float UpperPart = -30;
    private const float StandsAbove = 170;
    private const float StandsBelow = -330;

    /// <summary>In units.</summary>
    private const float LowerEdge = -5.2f;

    public Animator m_Animator;

    /// <summary>The words, by <see cref="eAnimType"/>.</summary>
    public Label[] m_Text_List = [];

    public Node m_Teacher;

    // What the teacher shows above the words.
    public Node m_Cost;
    public Node m_Sign;
    public Node m_Range;
    public Node m_Kinds;

    /// <summary>Points at what is to be tapped.</summary>
    public Node m_Touch;

    /// <summary>Shows how something is dragged.</summary>
    public GuideHand m_Swipe;

    /// <summary>Leaves a practice battle.</summary>
    public Node m_SkipBtn;

    /// <summary>Leaves the lessons at home.</summary>
    public Node m_SkipBtnMenuCube;

    private string[] _pageText = [];
    private int _pageCount;
    private float _hisoMessageTime;
    private float _hisoMessageWait;
    private eAnimType _type;
    private Action _clickSkipAction;

    /// <summary>The animation's types.</summary>
    public enum eAnimType
    {
        /// <summary>A notice across the screen.</summary>
        MASK_MESSAGE = 0,
        WIND_MESSAGE = 1,

        /// <summary>The teacher speaks while a hand shows how, and needn't be answered.</summary>
        SWIPE_MESSAGE = 2,
        TOUCH_MESSAGE = 3,

        /// <summary>The teacher speaks, and waits for a tap after each page.</summary>
        HISO_MESSAGE = 4,
        HISO_MESSAGE_COST = 5,
        TAP = 6,
        DRAG = 7,
        HISO_MESSAGE_ICON = 8,
        HISO_MESSAGE_RANGE_AND_ICON = 9,
        HISO_MESSAGE_FEATURE = 10,
    }

    /// <summary>The player has turned the last page. What comes next is up to whoever opened the window.</summary>
    public bool IsHISO_MESSAGE_Click { get; private set; }

    /// <summary>Nothing shows.</summary>
    public bool IsEnd => m_Animator.GetBool("end");

    public bool IsClose => m_Animator.GetBool("close");

    public static Event_Battle_Guide Create(Node root)
    {
        var node = AppManager.Resource.Global_Prefab(nameof(Event_Battle_Guide));
        Util.SetParentAndLayer(node, root);
        node.LocalPosition = default;
        return node.Get<Event_Battle_Guide>();
    }

    /// <param name="value">Fills {0} of the message.</param>
    public void Play(eAnimType type, string messageKey, int value)
    {
        MessageSet(type, messageKey, value);
        Play(type);
    }

    public void Play(eAnimType type)
    {
        _type = type;
        initHISO_MESSAGE_Click(PageTime);
        m_Cost.Active = type == eAnimType.HISO_MESSAGE_COST;
        m_Sign.Active = type is eAnimType.HISO_MESSAGE_ICON or eAnimType.HISO_MESSAGE_RANGE_AND_ICON;
        m_Range.Active = type == eAnimType.HISO_MESSAGE_RANGE_AND_ICON;
        m_Kinds.Active = type == eAnimType.HISO_MESSAGE_FEATURE;
        m_Animator.SetInt("type", (int)type);
        m_Animator.SetBool("close", false);
        m_Animator.SetBool("end", false);
        m_Animator.SetTrigger("start");
    }

    /// <summary>Puts other words into the window that shows.</summary>
    public void MessageChange(string messageKey, int value)
    {
        initHISO_MESSAGE_Click(PageTime);
        MessageSet(_type, messageKey, value);
    }

    /// <summary>The teacher speaks.</summary>
    public void PlayHisoWindow(string messageKey) => PlayWindow(eAnimType.HISO_MESSAGE, messageKey, eResSE.SE_TUTORIAL_WINDOW);

    public void PlayHisoWindowCost(string messageKey) => PlayWindow(eAnimType.HISO_MESSAGE_COST, messageKey, eResSE.SE_WIN_OPEN);

    public void PlayHisoWindowIcon(string messageKey) => PlayWindow(eAnimType.HISO_MESSAGE_ICON, messageKey, eResSE.SE_WIN_OPEN);

    public void PlayHisoWindowRangeAndIcon(string messageKey) =>
        PlayWindow(eAnimType.HISO_MESSAGE_RANGE_AND_ICON, messageKey, eResSE.SE_WIN_OPEN);

    public void PlayHisoWindowFeature(string messageKey) => PlayWindow(eAnimType.HISO_MESSAGE_FEATURE, messageKey, eResSE.SE_WIN_OPEN);

    /// <summary>Points at a place, as the interface counts them.</summary>
    public void PlayTap(Vector2 place)
    {
        SetTouchPoint(place);
        Play(eAnimType.TAP);
    }

    /// <summary>Points at a place while the teacher says what a tap is good for.</summary>
    public void PlayTouch(string messageKey, Vector2 place)
    {
        SetTouchPoint(place);
        Play(eAnimType.TOUCH_MESSAGE, messageKey, 0);
    }

    /// <summary>What is to be tapped has moved.</summary>
    public void SetTouchPoint(Vector2 place)
    {
        m_Touch.Position = new Vector3(place, 0);

        // At the lower edge the hand comes from above, or nobody would see it.
        m_Touch.LocalScale = new Vector3(1, place.Y < LowerEdge ? -1 : 1, 1);
    }

    /// <summary>Shows a way again and again.</summary>
    /// <param name="ghost">Appears where the way ends; may be none.</param>
    public void PlaySwipAnim(Vector2 from, Vector2 to, Sprite ghost)
    {
        m_Swipe.Lead(from, to, ghost);
        Play(eAnimType.DRAG);
    }

    /// <summary>Shows a way while the teacher says what it is good for.</summary>
    public void PlaySwipe(string messageKey, Vector2 from, Vector2 to, Sprite ghost)
    {
        m_Swipe.Lead(from, to, ghost);
        Play(eAnimType.SWIPE_MESSAGE, messageKey, 0);
    }

    public void Close() => m_Animator.SetBool("close", true);

    /// <summary>The teacher stands aside for what is shown at this height, as the interface counts it.</summary>
    public void MakeRoom(float height) => m_Teacher.LocalPosition = m_Teacher.LocalPosition with
    {
        Y = height * ReferenceScreen.PixelsPerUnit > UpperPart ? StandsBelow : StandsAbove,
    };

    /// <summary>The player taps the window.</summary>
    public void HISO_MESSAGE_Click()
    {
        if (IsHISO_MESSAGE_Click || Time.Now - _hisoMessageTime < _hisoMessageWait)
        {
            return;
        }

        _pageCount++;
        if (_pageCount < _pageText.Length)
        {
            m_Text_List[(int)_type].Text = _pageText[_pageCount];
            initHISO_MESSAGE_Click(PageTime);
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        }
        else
        {
            IsHISO_MESSAGE_Click = true;
        }
    }

    /// <summary>The next tap counts after so many seconds.</summary>
    public void initHISO_MESSAGE_Click(float wait)
    {
        IsHISO_MESSAGE_Click = false;
        (_hisoMessageTime, _hisoMessageWait) = (Time.Now, wait);
    }

    public void SetClickSkipFunc(Action skip) => _clickSkipAction = skip;

    public void Click_Skip() => _clickSkipAction?.Invoke();

    private void PlayWindow(eAnimType type, string messageKey, eResSE sound)
    {
        Play(type, messageKey, 0);
        AppManager.Audio.PlaySE(sound);
    }

    private void MessageSet(eAnimType type, string messageKey, int value)
    {
        _pageText = TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText(messageKey), value).Split(PageEnd);
        _pageCount = 0;
        m_Text_List[(int)type].Text = _pageText[0];
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
    }
}
