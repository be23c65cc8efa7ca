using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Hints on top of anything else: short notices, a teacher whose pages the player turns, and a hand that points or shows a movement.
/// </summary>
[UsesAnimation("Event_Battle_Guide", Sets = "type start close", Awaits = "end")]
public sealed partial class Event_Battle_Guide : Component
{
    private const char PageEnd = '@';

    /// <summary>Seconds for which a new page ignores taps, so that no page is skipped by accident.</summary>
    private const float PageTime = 0.5f;

    /// <summary>In pixels. When something above this height is shown, the teacher stands in the lower part of the screen.</summary>
    private const float UpperPart = -30;
    private const float StandsAbove = 170;
    private const float StandsBelow = -330;

    /// <summary>In units.</summary>
    private const float LowerEdge = -5.2f;

    public Animator m_Animator;

    /// <summary>The texts, by <see cref="eAnimType"/>.</summary>
    public Label[] m_Text_List = [];

    public Node m_Teacher;

    // What the teacher shows above the text.
    public Node m_Cost;
    public Node m_Sign;
    public Node m_Range;
    public Node m_Kinds;

    /// <summary>Points at what the player should tap.</summary>
    public Node m_Touch;

    /// <summary>Shows how something is dragged.</summary>
    public GuideHand m_Swipe;

    /// <summary>Leaves a practice battle.</summary>
    public Node m_SkipBtn;

    /// <summary>Leaves the tutorial at home.</summary>
    public Node m_SkipBtnMenuCube;

    private string[] _pageText = [];
    private int _pageCount;
    private double _hisoMessageTime;
    private float _hisoMessageWait;
    private eAnimType _type;
    private Action? _clickSkipAction;

    /// <summary>Kinds of hints, as numbered by the animation.</summary>
    public enum eAnimType
    {
        /// <summary>A notice across the screen.</summary>
        MASK_MESSAGE = 0,
        WIND_MESSAGE = 1,

        /// <summary>The teacher speaks while a hand shows how; no answer is needed.</summary>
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

    /// <summary>The player has turned the last page. The code that opened the window decides what comes next.</summary>
    public bool IsHISO_MESSAGE_Click { get; private set; }

    /// <summary>Whether nothing is shown.</summary>
    public bool IsEnd => m_Animator.GetBool("end");

    /// <param name="value">Fills {0} of the message.</param>
    public void Play(eAnimType type, string messageKey, object value)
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

    /// <summary>Changes the text of the open window.</summary>
    public void MessageChange(string messageKey, int value)
    {
        initHISO_MESSAGE_Click(PageTime);
        MessageSet(_type, messageKey, value);
    }

    /// <summary>Lets the teacher speak.</summary>
    public void PlayHisoWindow(string messageKey) => PlayWindow(eAnimType.HISO_MESSAGE, messageKey, eResSE.SE_TUTORIAL_WINDOW);

    public void PlayHisoWindowCost(string messageKey) => PlayWindow(eAnimType.HISO_MESSAGE_COST, messageKey, eResSE.SE_WIN_OPEN);

    public void PlayHisoWindowIcon(string messageKey) => PlayWindow(eAnimType.HISO_MESSAGE_ICON, messageKey, eResSE.SE_WIN_OPEN);

    public void PlayHisoWindowRangeAndIcon(string messageKey) =>
        PlayWindow(eAnimType.HISO_MESSAGE_RANGE_AND_ICON, messageKey, eResSE.SE_WIN_OPEN);

    public void PlayHisoWindowFeature(string messageKey) => PlayWindow(eAnimType.HISO_MESSAGE_FEATURE, messageKey, eResSE.SE_WIN_OPEN);

    /// <summary>Points at a place, in interface coordinates.</summary>
    public void PlayTap(Vector2 place)
    {
        SetTouchPoint(place);
        Play(eAnimType.TAP);
    }

    /// <summary>Points at a place while the teacher explains the tap.</summary>
    public void PlayTouch(string messageKey, Vector2 place)
    {
        SetTouchPoint(place);
        Play(eAnimType.TOUCH_MESSAGE, messageKey, 0);
    }

    /// <summary>Called when the target of the tap has moved.</summary>
    public void SetTouchPoint(Vector2 place)
    {
        m_Touch.Position = new Vector3(place, 0);

        // At the lower edge the hand points from above, or it would be off the screen.
        m_Touch.LocalScale = new Vector3(1, place.Y < LowerEdge ? -1 : 1, 1);
    }

    /// <summary>Shows a movement in a loop.</summary>
    /// <param name="ghost">Appears at the end of the movement; may be null.</param>
    public void PlaySwipAnim(Vector2 from, Vector2 to, Sprite? ghost)
    {
        m_Swipe.Lead(from, to, ghost);
        Play(eAnimType.DRAG);
    }

    /// <summary>Shows a movement while the teacher explains it.</summary>
    public void PlaySwipe(string messageKey, Vector2 from, Vector2 to, Sprite? ghost)
    {
        m_Swipe.Lead(from, to, ghost);
        Play(eAnimType.SWIPE_MESSAGE, messageKey, 0);
    }

    public void Close() => m_Animator.SetBool("close", true);

    /// <summary>Moves the teacher away from something shown at this height, in interface coordinates.</summary>
    public void MakeRoom(float height) => m_Teacher.LocalPosition = m_Teacher.LocalPosition with
    {
        Y = height * ReferenceScreen.PixelsPerUnit > UpperPart ? StandsBelow : StandsAbove,
    };

    /// <summary>Called when the player taps the window.</summary>
    public void HISO_MESSAGE_Click()
    {
        if (IsHISO_MESSAGE_Click || Time.Since(_hisoMessageTime) < _hisoMessageWait)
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

    /// <summary>Ignores taps for this many seconds.</summary>
    public void initHISO_MESSAGE_Click(float wait)
    {
        IsHISO_MESSAGE_Click = false;
        (_hisoMessageTime, _hisoMessageWait) = (Time.Now, wait);
    }

    public void SetClickSkipFunc(Action? skip) => _clickSkipAction = skip;

    public void Click_Skip() => _clickSkipAction?.Invoke();

    private void PlayWindow(eAnimType type, string messageKey, eResSE sound)
    {
        Play(type, messageKey, 0);
        AppManager.Audio.PlaySE(sound);
    }

    private void MessageSet(eAnimType type, string messageKey, object value)
    {
        var text = M_MESSAGE_MULTI_DICT.GetText(messageKey);

        // No tap turns the pages of notices, nor while a hand shows what to do.
        if (type <= eAnimType.TOUCH_MESSAGE)
        {
            text = text.Replace(PageEnd, '\n');
        }

        // Filled in last, because a player's name may contain the sign that ends a page.
        _pageText = Array.ConvertAll(text.Split(PageEnd), page => TextFormat.Fill(page, value));
        _pageCount = 0;
        m_Text_List[(int)type].Text = _pageText[0];
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
    }
}
