using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The touch as every screen sees it: begun, moving, ended, each for its frame, in reference pixels (origin upper left, y down). A quick
/// straight stroke counts as a flick in the frame of its release.
/// </summary>
public sealed class AppInput
{
    private const float FlickSeconds = 0.5f;

    /// <summary>In reference pixels; a flick is longer.</summary>
    private const float FlickLength = 150;

    private eTouchState m_TouchState;
    private eDirection m_TouchFlick;
    private float m_TouchTime;
    private Vector2 m_TouchStartPos;
    private Vector2 m_TouchEndPos;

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

    public bool IsStart => m_TouchState == eTouchState.START;

    public bool IsDrag => m_TouchState == eTouchState.MOVE;

    /// <summary>The frame of the release.</summary>
    public bool IsTouch => m_TouchState == eTouchState.END;

    public bool IsOn => m_TouchState != eTouchState.NONE;

    public bool IsFlick => IsTouch && m_TouchFlick != eDirection.NONE;

    public eDirection GetFlick => IsTouch ? m_TouchFlick : eDirection.NONE;

    /// <summary>Reference pixels as interface units: origin in the middle, y up.</summary>
    public static Vector2 CalcPos_UI(float x, float y) => new((x - 382.5f) * 0.01f, (680 - y) * 0.01f);

    public Vector2 GetMousePoint()
    {
        var point = Devices.Pointer.Position;
        return new Vector2(MathF.Truncate(point.X), MathF.Truncate(ReferenceScreen.Height - point.Y));
    }

    public void Update()
    {
        // A quick tap is pressed and released within one frame: its end is told in the next.
        var pointer = Devices.Pointer;
        if (pointer.WasPressed)
        {
            SetStart();
        }
        else if (!pointer.IsDown && (IsStart || IsDrag))
        {
            m_TouchState = eTouchState.END;
            m_TouchEndPos = GetMousePoint();
            m_TouchFlick = Time.Now - m_TouchTime <= FlickSeconds ? FlickOf(GetDragMove()) : eDirection.NONE;
        }
        else if (!pointer.IsDown)
        {
            m_TouchState = eTouchState.NONE;
            m_TouchFlick = eDirection.NONE;
        }
        else if (m_TouchState is eTouchState.START or eTouchState.MOVE)
        {
            m_TouchState = eTouchState.MOVE;
            m_TouchEndPos = GetMousePoint();
        }
    }

    /// <summary>Begins a touch where the pointer is now; also starts a running drag afresh.</summary>
    public void SetStart()
    {
        m_TouchState = eTouchState.START;
        m_TouchFlick = eDirection.NONE;
        m_TouchStartPos = m_TouchEndPos = GetMousePoint();
        m_TouchTime = Time.Now;
    }

    /// <summary>Ends a touch that comes to nothing.</summary>
    public void Cancel()
    {
        m_TouchState = eTouchState.NONE;
        m_TouchFlick = eDirection.NONE;
    }

    public Vector2 GetPos_UI() => ToUi(m_TouchEndPos);

    /// <summary>Where the pointer is at this moment, read afresh.</summary>
    public Vector2 GetNowPos_UI() => ToUi(GetMousePoint());

    public Vector2 GetDragMove() => m_TouchEndPos - m_TouchStartPos;

    public Vector2 GetDragMove_Screen() => GetDragMove() * 0.01f;

    public Vector2 GetDragMove_UI() => GetNowPos_UI() - ToUi(m_TouchStartPos);

    private static Vector2 ToUi(Vector2 pixels) => CalcPos_UI(pixels.X, pixels.Y);

    private static eDirection FlickOf(Vector2 move)
    {
        var (x, y) = (MathF.Abs(move.X), MathF.Abs(move.Y));
        return Math.Max(x, y) <= FlickLength || x == y ? eDirection.NONE
            : x > y ? (move.X > 0 ? eDirection.RIGHT : eDirection.LEFT)
            : move.Y < 0 ? eDirection.UP : eDirection.DOWN;
    }
}
