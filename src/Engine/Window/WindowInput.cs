using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>Converts the window's events to <see cref="Devices"/>.</summary>
internal sealed unsafe class WindowInput
{
    private readonly SDL_Window* _window;
    private readonly ReferenceScreen _screen;
    private readonly Fingers _fingers = new();
    private readonly List<SDL_EventType> _others = [];
    private SDL_Event? _postponed;
    private bool _missesPress;
    private bool _missesRelease;

    /// <summary>Whether the input method has uncommitted text.</summary>
    private bool _isComposing;

    private (Vector2 Min, Vector2 Max)? _textArea;

    public WindowInput(SDL_Window* window, ReferenceScreen screen)
    {
        _window = window;
        _screen = screen;
        Devices.Keyboard.Clipboard = new SystemClipboard();

        // The mouse that the library makes of touches knows only the first finger.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");

        // A tap counts even if it is also what brings the player back from another window.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    }

    /// <summary>Reads the input since the last frame, and returns the other events, which concern the window itself.</summary>
    public IReadOnlyList<SDL_EventType> Read()
    {
        _others.Clear();
        ListenForText();
        var held = SDL_GetKeyboardState(null);
        Devices.Keyboard.Arrows = new Vector2(
            Held(SDL_Scancode.SDL_SCANCODE_RIGHT) - Held(SDL_Scancode.SDL_SCANCODE_LEFT),
            Held(SDL_Scancode.SDL_SCANCODE_UP) - Held(SDL_Scancode.SDL_SCANCODE_DOWN));
        while (Next(out var what))
        {
            if (IsSecondChange(what) || EndsMissedPress(what))
            {
                _postponed = what;
                break;
            }

            Take(what);
        }

        FindMissedPress();
        EndMissedRelease();
        return _others;

        int Held(SDL_Scancode key) => held[(int)key] ? 1 : 0;
    }

    /// <summary>Whether there is input that shouldn't wait for the next frame.</summary>
    public bool IsWaiting()
    {
        SDL_PumpEvents();
        return _postponed is not null
            || SDL_HasEvents((uint)SDL_EventType.SDL_EVENT_KEY_DOWN, (uint)SDL_EventType.SDL_EVENT_TEXT_INPUT)
            || SDL_HasEvents((uint)SDL_EventType.SDL_EVENT_MOUSE_MOTION, (uint)SDL_EventType.SDL_EVENT_MOUSE_WHEEL)
            || SDL_HasEvents((uint)SDL_EventType.SDL_EVENT_FINGER_DOWN, (uint)SDL_EventType.SDL_EVENT_FINGER_CANCELED);
    }

    /// <summary>Ends a press, because the window is no longer under the finger.</summary>
    public void LetGo()
    {
        Devices.Pointer.IsDown = false;
        _fingers.LetGo();

        // A button released while the window was hidden still counts as held, so the system won't report its next press, only the release.
        _missesPress = LeftButton() is (true, false);
    }

    /// <summary>Resets the state that is valid for one frame only.</summary>
    public void EndFrame()
    {
        var pointer = Devices.Pointer;
        (pointer.WasPressed, pointer.WasReleased, pointer.WasCancelled) = (false, false, false);
        (pointer.WasSecondReleased, pointer.Wheel) = (false, 0);
        Devices.BackReleased = false;
        Devices.Keyboard.Strokes.Clear();
    }

    private bool Next(out SDL_Event what)
    {
        if (_postponed is { } postponed)
        {
            (what, _postponed) = (postponed, null);
            return true;
        }

        fixed (SDL_Event* place = &what)
        {
            while (SDL_PollEvent(place))
            {
                int width, height;
                SDL_GetWindowSize(_window, &width, &height);
                if (_fingers.Follow(ref what, new Vector2(width, height)))
                {
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>
    /// Whether an event has to wait for the next frame: the release of a tap shorter than a frame, because the press would go unnoticed;
    /// and movement after a press or release, because a drag or tap would otherwise hit the wrong place.
    /// </summary>
    private static bool IsSecondChange(in SDL_Event what) =>
        (Devices.Pointer.WasPressed || Devices.Pointer.WasReleased || Devices.Pointer.WasCancelled) && what.Type switch
        {
            SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP => what.button.button == SDL_BUTTON_LEFT,
            SDL_EventType.SDL_EVENT_MOUSE_MOTION or SDL_EventType.SDL_EVENT_FINGER_CANCELED => true,
            _ => false,
        };

    /// <summary>Whether it is held according to the reported events, and whether it really is.</summary>
    private static (bool IsReported, bool IsHeld) LeftButton()
    {
        float x, y;
        return (Has(SDL_GetMouseState(&x, &y)), Has(SDL_GetGlobalMouseState(&x, &y)));

        static bool Has(SDL_MouseButtonFlags held) => (held & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) != 0;
    }

    /// <summary>
    /// Cancels a press whose release another window got, because it took the focus meanwhile. An ordinary release may be on its way for a
    /// frame.
    /// </summary>
    private void EndMissedRelease()
    {
        var wasMissed = _missesRelease;
        _missesRelease = Devices.Pointer.IsDown && (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) == 0
            && LeftButton() is (true, false);
        if (wasMissed && _missesRelease)
        {
            LetGo();
            Devices.Pointer.WasCancelled = true;
        }
    }

    /// <summary>
    /// Simulates a press that isn't reported, unless it is meant for another window. Otherwise a drag would only be a tap where it ends.
    /// </summary>
    private void FindMissedPress()
    {
        const SDL_WindowFlags inUse = SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS | SDL_WindowFlags.SDL_WINDOW_MOUSE_FOCUS;
        if (_missesPress && (SDL_GetWindowFlags(_window) & inUse) == inUse && LeftButton() is (true, true))
        {
            _missesPress = false;
            Press(Devices.Pointer.Position);
        }
    }

    /// <summary>
    /// Simulates the unreported press of a tap shorter than a frame; its release then has to wait like any other. Sometimes the press is
    /// reported after all.
    /// </summary>
    private bool EndsMissedPress(in SDL_Event what)
    {
        if (!_missesPress || what.Type is not (SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP)
            || what.button.button != SDL_BUTTON_LEFT)
        {
            return false;
        }

        _missesPress = false;
        if (what.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN || SDL_HasEvent((uint)SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN))
        {
            return false;
        }

        Press(Place(what.button.x, what.button.y));
        return true;
    }

    private static void Press(Vector2 place)
    {
        var pointer = Devices.Pointer;
        pointer.Position = place;
        (pointer.IsDown, pointer.WasPressed, pointer.IsCarrying) = (true, true, false);
    }

    private void Take(in SDL_Event what)
    {
        var pointer = Devices.Pointer;
        switch (what.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                pointer.Position = Place(what.motion.x, what.motion.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when what.button.button == SDL_BUTTON_LEFT:
                Press(Place(what.button.x, what.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                TakeRelease(pointer, what.button);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                (pointer.IsDown, pointer.WasCancelled) = (false, true);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                pointer.Wheel += what.wheel.y;
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when what.key.key is SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK:
                Devices.BackReleased = true;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when _textArea is not null && Devices.Keyboard.Composition.Length == 0:
                if (EditKeyOf(what.key) is { } key)
                {
                    Devices.Keyboard.Strokes.Add(new KeyStroke(key, "", (what.key.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0));
                }

                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Devices.Keyboard.Composition = "";
                _isComposing = false;
                Devices.Keyboard.Strokes.Add(new KeyStroke(EditKey.Text, what.text.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Devices.Keyboard.Composition = what.edit.GetText() ?? "";
                _isComposing = Devices.Keyboard.Composition.Length > 0;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST when Devices.Keyboard.Composition is { Length: > 0 } composed:
                // The input method forgets it now, and no longer reaches this window.
                Devices.Keyboard.Composition = "";
                _isComposing = false;
                Devices.Keyboard.Strokes.Add(new KeyStroke(EditKey.Text, composed));
                break;
            default:
                _others.Add(what.Type);
                break;
        }
    }

    private void TakeRelease(Pointer pointer, in SDL_MouseButtonEvent button)
    {
        pointer.Position = Place(button.x, button.y);
        switch ((int)button.button)
        {
            case SDL_BUTTON_LEFT:
                (pointer.IsDown, pointer.WasReleased) = (false, true);
                break;
            case SDL_BUTTON_RIGHT:
                pointer.WasSecondReleased = true;
                break;
            case SDL_BUTTON_X1:
                Devices.BackReleased = true;
                break;
        }
    }

    private static EditKey? EditKeyOf(in SDL_KeyboardEvent key)
    {
        var isCommand = (key.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0;
        return key.key switch
        {
            SDL_Keycode.SDLK_LEFT => EditKey.Left,
            SDL_Keycode.SDLK_RIGHT => EditKey.Right,
            SDL_Keycode.SDLK_HOME => EditKey.Home,
            SDL_Keycode.SDLK_END => EditKey.End,
            SDL_Keycode.SDLK_BACKSPACE => EditKey.Backspace,
            SDL_Keycode.SDLK_DELETE => EditKey.Delete,
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => EditKey.Enter,
            SDL_Keycode.SDLK_TAB => EditKey.Tab,
            SDL_Keycode.SDLK_A when isCommand => EditKey.SelectAll,
            SDL_Keycode.SDLK_C when isCommand => EditKey.Copy,
            SDL_Keycode.SDLK_X when isCommand => EditKey.Cut,
            SDL_Keycode.SDLK_V when isCommand => EditKey.Paste,
            _ => null,
        };
    }

    /// <summary>Enables typed text and the system's input method only while a text field is active.</summary>
    private void ListenForText()
    {
        var wanted = Devices.Keyboard.TextArea;
        if (wanted == _textArea)
        {
            return;
        }

        if (wanted is not { } area)
        {
            SDL_StopTextInput(_window);
            if (_isComposing)
            {
                ReadLateCommit();
            }

            Devices.Keyboard.Composition = "";
        }
        else
        {
            var density = Density();
            var corner = _screen.ToWindow(new Vector2(area.Min.X, area.Max.Y)) / density;
            var size = (area.Max - area.Min) * _screen.Scale / density;
            var rect = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
            SDL_SetTextInputArea(_window, &rect, 0);
            if (_textArea is null)
            {
                SDL_StartTextInput(_window);
            }
        }

        _textArea = wanted;
    }

    /// <summary>
    /// Some input methods commit their text only after the field was left, which has kept it already. Unless somebody reads it, the next
    /// letter gets through as it is.
    /// </summary>
    private void ReadLateCommit()
    {
        SDL_StartTextInput(_window);
        SDL_Delay(30);
        SDL_PumpEvents();
        SDL_FlushEvents((uint)SDL_EventType.SDL_EVENT_TEXT_EDITING, (uint)SDL_EventType.SDL_EVENT_TEXT_INPUT);
        SDL_StopTextInput(_window);
        _isComposing = false;
    }

    /// <summary>Converts from desktop points, which can be larger than the window's pixels.</summary>
    private Vector2 Place(float x, float y) => _screen.FromWindow(new Vector2(x, y) * Density());

    private float Density() => Math.Max(0.1f, SDL_GetWindowPixelDensity(_window));

    private sealed class SystemClipboard : IClipboard
    {
        public string Text
        {
            get => SDL_GetClipboardText() ?? "";
            set => SDL_SetClipboardText(value);
        }
    }
}
