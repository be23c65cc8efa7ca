using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a picture, holds it and hides it on a schedule: by fading, or by sliding across the screen.</summary>
public sealed class SimpleImage_Script : Component
{
    private const float SlideLength = 10;

    /// <summary>Seconds to appear, to stay and to disappear.</summary>
    public float[] m_TimeSchedule = [0.5f, 1, 0.5f];

    private eState _state;
    private double _startTime;

    public enum eState
    {
        NONE = 0,
        FADE_IN = 1,

        /// <summary>Upwards.</summary>
        SLIDE_IN_U = 2,
        SLIDE_IN_D = 3,

        /// <summary>From the left.</summary>
        SLIDE_IN_L = 4,
        SLIDE_IN_R = 5,
    }

    public bool IsEndState() => _state == eState.NONE;

    public void SetTimeSchedule(int index, float seconds) => m_TimeSchedule[index] = seconds;

    public void SetMoveState(eState state)
    {
        _state = state;
        _startTime = Time.Now;
        OnStep();
    }

    /// <summary>Sets a built-in sprite and its size, at 100 pixels per unit.</summary>
    public void SetImage(string path)
    {
        var picture = Node.Get<Picture>();
        var sprite = Util.LoadSprite(path) ?? throw new ArgumentException($"There is no picture {path}.");
        picture.Sprite = sprite;
        Node.Size = sprite.FullSize / ReferenceScreen.PixelsPerUnit;
    }

    protected override void OnStep()
    {
        if (_state == eState.NONE)
        {
            return;
        }

        var (come, stay, go) = (m_TimeSchedule[0], m_TimeSchedule[1], m_TimeSchedule[2]);
        var passed = Time.Since(_startTime);
        var (state, left) = (_state, passed - come - stay);
        if (left >= go)
        {
            _state = eState.NONE;
        }

        if (state == eState.FADE_IN)
        {
            var picture = Node.Get<Picture>();
            picture.Tint = picture.Tint.WithAlpha(passed < come ? passed / come : left < 0 ? 1 : left < go ? 1 - (left / go) : 0);
            return;
        }

        var way = passed < come ? SlideLength * (1 - Smooth(passed / come)) : left < 0 ? 0 : -SlideLength * Smooth(left / go);
        var place = Node.Position;
        Node.Position = state switch
        {
            eState.SLIDE_IN_U => place with { Y = -way },
            eState.SLIDE_IN_D => place with { Y = way },
            eState.SLIDE_IN_L => place with { X = -way },
            _ => place with { X = way },
        };
    }

    private static float Smooth(float part)
    {
        // A part of the schedule may have a duration of 0.
        part = float.IsNaN(part) ? 1 : Math.Clamp(part, 0, 1);
        return part * part * (3 - (2 * part));
    }
}
