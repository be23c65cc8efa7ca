using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The touch state for all screens: start, move, end, each set for its frame, in reference pixels (origin upper left, y down). A quick
/// straight stroke counts as a flick in the frame of its release.
/// </summary>
public sealed class AppInput
{
    private const float FlickSeconds = 0.5f;

    /// <summary>Minimum length of a flick in reference pixels.</summary>
    private const float FlickLength = 150;

    private eTouchState _touchState;
    private eDirection _touchFlick;
    private double _touchTime;
    private Vector2 _touchStartPos;
    private Vector2 _touchEndPos;

    public enum eTouchState
    {
        NONE = 0,
        START = 1,
        MOVE = 2,
        END = 3,
    }

    public enum eDirection
    {
        NONE = 0,
        UP = 1,
        DOWN = 2,
        LEFT = 3,
        RIGHT = 4,
    }

    public bool IsStart => _touchState == eTouchState.START;

    public bool IsDrag => _touchState == eTouchState.MOVE;

    /// <summary>True in the frame of the release.</summary>
    public bool IsTouch => _touchState == eTouchState.END;

    public bool IsOn => _touchState != eTouchState.NONE;

    public bool IsFlick => IsTouch && _touchFlick != eDirection.NONE;

    public eDirection GetFlick => IsTouch ? _touchFlick : eDirection.NONE;

    /// <summary>Converts reference pixels to interface units: origin in the middle, y up.</summary>
    public static Vector2 CalcPos_UI(float x, float y) => new((x - 382.5f) * 0.01f, (680 - y) * 0.01f);

    public Vector2 GetMousePoint()
    {
        var point = Devices.Pointer.Position;
        return new Vector2(MathF.Truncate(point.X), MathF.Truncate(ReferenceScreen.Height - point.Y));
    }

    public void Update()
    {
        // A quick tap can be pressed and released within one frame: its end is then reported in the next.
        var pointer = Devices.Pointer;
        if (pointer.WasPressed)
        {
            SetStart();
        }
        else if (pointer.WasCancelled)
        {
            Cancel();
        }
        else if (!pointer.IsDown && (IsStart || IsDrag))
        {
            _touchState = eTouchState.END;
            _touchEndPos = GetMousePoint();
            _touchFlick = Time.Since(_touchTime) <= FlickSeconds ? FlickOf(GetDragMove()) : eDirection.NONE;
        }
        else if (!pointer.IsDown)
        {
            _touchState = eTouchState.NONE;
            _touchFlick = eDirection.NONE;
        }
        else if (_touchState is eTouchState.START or eTouchState.MOVE)
        {
            _touchState = eTouchState.MOVE;
            _touchEndPos = GetMousePoint();
        }
    }

    /// <summary>Starts a touch at the pointer's position, or restarts a drag there.</summary>
    public void SetStart()
    {
        _touchState = eTouchState.START;
        _touchFlick = eDirection.NONE;
        _touchStartPos = _touchEndPos = GetMousePoint();
        _touchTime = Time.Now;
    }

    /// <summary>Ends a touch without a tap or flick.</summary>
    public void Cancel()
    {
        _touchState = eTouchState.NONE;
        _touchFlick = eDirection.NONE;
    }

    public Vector2 GetPos_UI() => ToUi(_touchEndPos);

    /// <summary>The pointer's current position, which may be newer than the touch's.</summary>
    public Vector2 GetNowPos_UI() => ToUi(GetMousePoint());

    public Vector2 GetDragMove() => _touchEndPos - _touchStartPos;

    public Vector2 GetDragMove_Screen() => GetDragMove() * 0.01f;

    public Vector2 GetDragMove_UI() => GetNowPos_UI() - ToUi(_touchStartPos);

    private static Vector2 ToUi(Vector2 pixels) => CalcPos_UI(pixels.X, pixels.Y);

    private static eDirection FlickOf(Vector2 move)
    {
        var (x, y) = (MathF.Abs(move.X), MathF.Abs(move.Y));
        return Math.Max(x, y) <= FlickLength || x == y ? eDirection.NONE
            : x > y ? (move.X > 0 ? eDirection.RIGHT : eDirection.LEFT)
            : move.Y < 0 ? eDirection.UP : eDirection.DOWN;
    }
}
