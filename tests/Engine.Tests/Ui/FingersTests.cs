using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine.Tests;

public sealed class FingersTests : IDisposable
{
    private readonly Fingers _fingers = new();

    public void Dispose() => Devices.Pointer.IsCarrying = false;

    /// <summary>
    /// Each step is the finger's number, or m for the mouse, with d (down), m (moved), u (up) or c (cancelled), and the place; + means that
    /// the game now lets the pointer carry something.
    /// </summary>
    [Theory]
    [InlineData("1d10 2d50 2u50 1u10", "d10 d50 u50")]
    [InlineData("1d10 1m80 2d50 2u50 1u80", "d10 m80 u80")]
    [InlineData("1d10 1m80 mm50 md50 mu50 1u80 mm50", "d10 m80 u80 m50")]
    [InlineData("1d10 md50 mu50", "d10 d50 u50")]
    [InlineData("md10 mm80 1d50 1u50 mu80 1d50", "d10 m80 u80 d50")]
    [InlineData("1d10 + 1m20 2d50 2m60 md50 2u60 1u20 2d50", "d10 m20 u20 d50")]
    [InlineData("1d10 1m80 2d50 2c50 1c80 2d50", "d10 m80 c d50")]
    public void The_newest_leads_unless_something_is_dragged(string steps, string followed)
    {
        var heard = new List<string>();
        foreach (var step in steps.Split(' '))
        {
            if (step == "+")
            {
                Devices.Pointer.IsCarrying = true;
                continue;
            }

            var what = Event(step[0], step[1], float.Parse(step[2..]));
            if (_fingers.Follow(ref what, new Vector2(100, 100)))
            {
                heard.Add(what.Type switch
                {
                    SDL_EventType.SDL_EVENT_MOUSE_MOTION => $"m{what.motion.x:0}",
                    SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN => $"d{what.button.x:0}",
                    SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP => $"u{what.button.x:0}",
                    SDL_EventType.SDL_EVENT_FINGER_CANCELED => "c",
                    _ => what.Type.ToString(),
                });
            }
        }

        Assert.Equal(followed, string.Join(' ', heard));
    }

    private static SDL_Event Event(char who, char what, float place)
    {
        var made = default(SDL_Event);
        made.type = (uint)((who, what) switch
        {
            ('m', 'd') => SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN,
            ('m', 'u') => SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP,
            ('m', _) => SDL_EventType.SDL_EVENT_MOUSE_MOTION,
            (_, 'd') => SDL_EventType.SDL_EVENT_FINGER_DOWN,
            (_, 'u') => SDL_EventType.SDL_EVENT_FINGER_UP,
            (_, 'c') => SDL_EventType.SDL_EVENT_FINGER_CANCELED,
            _ => SDL_EventType.SDL_EVENT_FINGER_MOTION,
        });
        if (who != 'm')
        {
            (made.tfinger.fingerID, made.tfinger.x) = ((SDL_FingerID)who, place / 100);
        }
        else if (what == 'm')
        {
            made.motion.x = place;
        }
        else
        {
            (made.button.button, made.button.x) = (SDL_BUTTON_LEFT, place);
        }

        return made;
    }
}
