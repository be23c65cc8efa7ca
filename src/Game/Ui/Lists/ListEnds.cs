using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Buttons that scroll to the ends of a long list. They are shown while it moves, and a little longer.</summary>
[UsesAnimation(Sets = "all top under")]
public sealed class ListEnds : Component
{
    /// <summary>Seconds until they disappear after the list has stopped.</summary>
    private const float VanishTime = 2;

    /// <summary>Scrolls the whole list in a third of a second.</summary>
    private const float MoveSpeed = 3;

    private const float AtEnd = 0.01f;

    public ScrollView m_List;
    public Animator m_Animator;
    public Picture m_TopRoot;
    public Picture m_UnderRoot;

    private bool _isLong;
    private float _rested = VanishTime;
    private float _position;
    private float _speed;

    /// <summary>Call when the list shows something else.</summary>
    /// <param name="isLong">Shorter lists don't need the buttons.</param>
    public void Show(bool isLong)
    {
        Refresh(isLong);
        (_rested, _speed) = (VanishTime, 0);
    }

    /// <summary>Call when rows have come or gone, which changes the position although nobody scrolls.</summary>
    public void Refresh(bool isLong) => (_isLong, _position) = (isLong, m_List.VerticalPosition);

    public void ClickTop() => Move(1 - m_List.VerticalPosition);

    public void ClickBottom() => Move(-m_List.VerticalPosition);

    protected override void OnStep()
    {
        var position = m_List.VerticalPosition;
        var isAtTop = position > 1 - AtEnd;
        var isAtBottom = position < AtEnd;
        _rested = isAtTop || isAtBottom || position == _position ? _rested + Time.Delta : 0;
        _position = position;

        var all = _isLong && _rested < VanishTime;
        m_Animator.SetBool("all", all);
        m_Animator.SetBool("top", !isAtTop);
        m_Animator.SetBool("under", !isAtBottom);
        m_TopRoot.TakesTaps = all && !isAtTop;
        m_UnderRoot.TakesTaps = all && !isAtBottom;
        if (_speed != 0)
        {
            MoveOn(position + (_speed * Time.Delta));
        }
    }

    private void Move(float way) => _speed = way * MoveSpeed;

    private void MoveOn(float position)
    {
        m_List.VerticalPosition = Math.Clamp(position, 0, 1);
        if (position is <= 0 or >= 1)
        {
            _speed = 0;
        }
    }
}
