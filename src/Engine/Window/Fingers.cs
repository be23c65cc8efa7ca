using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>
/// Lets one finger or the mouse lead the pointer, by turning its events into those of the mouse. The newest leads, because a thumb often
/// rests on the glass, unless something is being dragged. Only the leader's cancelled touch stays what it is.
/// </summary>
internal sealed class Fingers
{
    /// <summary>In desktop points; a thumb that rests moves less.</summary>
    private const float DragDistance = 25;

    /// <summary>Null for the mouse.</summary>
    private SDL_FingerID? _leader;

    /// <summary>Where the leader's press began; null while nothing is pressed.</summary>
    private Vector2? _start;

    private bool _hasMoved;

    private bool IsDragging => _hasMoved || (_start is not null && Devices.Pointer.IsCarrying);

    /// <summary>Ends the press, so that the next finger leads.</summary>
    public void LetGo() => (_leader, _start, _hasMoved) = (null, null, false);

    /// <summary>Returns false for events of whoever doesn't lead, which must be ignored.</summary>
    /// <param name="window">Its size in desktop points.</param>
    public bool Follow(ref SDL_Event what, Vector2 window)
    {
        switch (what.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when _leader is null:
                Move(new Vector2(what.motion.x, what.motion.y));
                return true;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                return false;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when what.button.button != SDL_BUTTON_LEFT:
                return true;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when _leader is null || !IsDragging:
                (_leader, _start, _hasMoved) = (null, new Vector2(what.button.x, what.button.y), false);
                return true;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when _leader is null:
                LetGo();
                return true;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                return false;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION or SDL_EventType.SDL_EVENT_FINGER_UP
                or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                return Follow(ref what, what.tfinger.fingerID, new Vector2(what.tfinger.x, what.tfinger.y) * window);
            default:
                return true;
        }
    }

    private bool Follow(ref SDL_Event what, SDL_FingerID finger, Vector2 place)
    {
        var type = what.Type;
        if (type == SDL_EventType.SDL_EVENT_FINGER_DOWN && !IsDragging)
        {
            (_leader, _start) = (finger, place);
        }
        else if (finger != _leader)
        {
            return false;
        }

        Move(place);
        what = default;
        if (type == SDL_EventType.SDL_EVENT_FINGER_MOTION)
        {
            what.type = (uint)SDL_EventType.SDL_EVENT_MOUSE_MOTION;
            (what.motion.x, what.motion.y) = (place.X, place.Y);
            return true;
        }

        if (type == SDL_EventType.SDL_EVENT_FINGER_CANCELED)
        {
            what.type = (uint)type;
            LetGo();
            return true;
        }

        var isDown = type == SDL_EventType.SDL_EVENT_FINGER_DOWN;
        what.type = (uint)(isDown ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP);
        what.button.button = SDL_BUTTON_LEFT;
        (what.button.x, what.button.y) = (place.X, place.Y);
        if (!isDown)
        {
            LetGo();
        }

        return true;
    }

    private void Move(Vector2 place) => _hasMoved |= _start is { } start && Vector2.Distance(place, start) > DragDistance;
}
