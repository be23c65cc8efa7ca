using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine.Tests;

public class GameWindowTests
{
    [Fact]
    public void A_window_runs_the_world_and_forwards_the_players_input()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        var world = new World();
        world.Clock.TargetFrameRate = 1000;
        var window = new GameWindow(world, "test");
        var seen = new List<string>();
        Texture? picture = null;
        Devices.Keyboard.TextArea = (new Vector2(100, 100), new Vector2(300, 150));
        new Node("camera").Add<Camera>().Background = new Rgba(1, 0, 0);
        var pointer = Devices.Pointer;
        world.ReadInput += () =>
        {
            switch (world.Clock.Frame)
            {
                case 1:
                    // A tap shorter than a frame.
                    Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, window.Screen.ToWindow(new Vector2(100, 200)));
                    Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, window.Screen.ToWindow(new Vector2(100, 200)));
                    break;
                case 2 or 3:
                    seen.Add($"{pointer.IsDown} {pointer.WasPressed} {pointer.WasReleased} {pointer.Position.X:0} {pointer.Position.Y:0}");
                    break;
                case 4:
                    PushKey(SDL_Keycode.SDLK_BACKSPACE, SDL_EventType.SDL_EVENT_KEY_DOWN);
                    PushKey(SDL_Keycode.SDLK_ESCAPE, SDL_EventType.SDL_EVENT_KEY_UP);
                    break;
                case 5:
                    seen.Add($"back {Devices.BackReleased}, typed {string.Join(',', Devices.Keyboard.Strokes.Select(s => s.Key))}");
                    picture = Snapshot.Take(world, 10, 10);
                    PushTouch(SDL_EventType.SDL_EVENT_FINGER_DOWN);
                    PushTouch(SDL_EventType.SDL_EVENT_FINGER_CANCELED);
                    break;
                case 6 or 7:
                    seen.Add($"touch {pointer.IsDown} {pointer.WasPressed} {pointer.WasCancelled} {pointer.WasReleased}");
                    break;
                case 8:
                    Push(SDL_EventType.SDL_EVENT_QUIT, default);
                    break;
            }
        };
        window.Run();

        Assert.Equal(
            [
                "True True False 100 200", "False False True 100 200", "back True, typed Backspace", "touch True True False False",
                "touch False False True False",
            ],
            seen);
        Assert.Equal(9, world.Clock.Frame);
        Stage.See(picture!, 5, 5, new Rgba(1, 0, 0));
    }

    private static unsafe void PushKey(SDL_Keycode key, SDL_EventType type)
    {
        var what = default(SDL_Event);
        what.type = (uint)type;
        what.key.key = key;
        SDL_PushEvent(&what);
    }

    private static unsafe void PushTouch(SDL_EventType type)
    {
        var what = default(SDL_Event);
        what.type = (uint)type;
        SDL_PushEvent(&what);
    }

    private static unsafe void Push(SDL_EventType type, Vector2 place)
    {
        var what = default(SDL_Event);
        what.type = (uint)type;
        if (type != SDL_EventType.SDL_EVENT_QUIT)
        {
            what.button.button = SDL_BUTTON_LEFT;
            (what.button.x, what.button.y) = (place.X, place.Y);
        }

        SDL_PushEvent(&what);
    }
}
