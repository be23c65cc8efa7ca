using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Scrolls a text sideways in a loop when the frame around it is too small for it. A frame of several lines shows a longer text at rest. It is
/// on the label's node, a child of the frame; positions are measured from the frame's left edge to the text's.
/// </summary>
public sealed class TextAutoScroll : Component
{
    /// <summary>In the frame's units per second.</summary>
    public float _speedX = 60;

    public float _waitBaseTime = 3;

    /// <summary>Separates the text from its repetition.</summary>
    public string _connectString = "\u3000\u3000\u3000";

    /// <summary>Pauses again after every round.</summary>
    public bool _isLoopWait;

    private Label _text;
    private FitToContent _fit;
    private float _startPosition;
    private float _loopPosition;
    private int _loopIndex;
    private State _state;
    private float _waitTime;

    private enum State
    {
        StateNon,
        StateRequestWait,
        StateRequest,
        StateWait,
        StateUpdate,
    }

    public bool IsPause { get; set; }

    private Node Frame => Node.Parent!;

    private float Room => Frame.Size.X - _startPosition;

    private float Place
    {
        get => Node.LocalPosition.X + Node.RectMin.X - Frame.RectMin.X;
        set => Node.LocalPosition = Node.LocalPosition with { X = value - Node.RectMin.X + Frame.RectMin.X };
    }

    public void SetText(string text)
    {
        TakeLabel();
        if (!_text.IsAlive())
        {
            return;
        }

        _state = State.StateRequestWait;
        IsPause = false;
        _text.Text = text;
        SetWraps(false);
        if (Node.Size.X >= Room)
        {
            SetWraps(true);
            SetWraps(!_text.BreaksWords && Node.Size.Y <= Frame.Size.Y);
        }

        Place = _startPosition;
    }

    protected override void OnCreate() => TakeLabel();

    protected override void OnStep()
    {
        switch (_state)
        {
            case State.StateRequestWait:
                _state = State.StateRequest;
                break;
            case State.StateRequest:
                Request();
                break;
            case State.StateWait:
                _waitTime -= Time.Delta;
                if (_waitTime <= 0)
                {
                    _loopPosition = _text.LeftEdge(_loopIndex) - _text.LeftEdge(0);
                    _state = State.StateUpdate;
                }

                break;
            case State.StateUpdate when !IsPause:
                Move();
                break;
        }
    }

    /// <summary>Also needed for a text that is set before it is shown for the first time.</summary>
    private void TakeLabel()
    {
        if (!_text.IsAlive() && Node.Find<Label>() is { } text)
        {
            _text = text;
            _startPosition = Place;
            _text.Wraps = false;
            _fit = Node.GetOrAdd<FitToContent>();
        }
    }

    private void SetWraps(bool wraps)
    {
        _text.Wraps = wraps;
        _fit.Width = !wraps;
        Node.Size = Node.Size with { X = Room };
        _fit.TakeSize();
    }

    private void Request()
    {
        if (_text.Wraps || Node.Size.X < Room)
        {
            _state = State.StateNon;
            return;
        }

        var text = _text.Text + _connectString;
        _loopIndex = text.Length;
        _text.Text = text + text;
        _text.TakeTextSize();
        Place = _startPosition;
        _waitTime = _waitBaseTime;
        _state = State.StateWait;
    }

    private void Move()
    {
        var x = Place - (_speedX * Time.Delta);
        var past = MathF.Abs(x) - _loopPosition;
        if (past > 0)
        {
            x = _startPosition - past;
            if (_isLoopWait)
            {
                _waitTime = _waitBaseTime;
                _state = State.StateWait;
            }
        }

        Place = x;
    }
}
