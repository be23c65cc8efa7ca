/*
 * Turns deeds into input on the shared Devices, into changes to the game's world, or into
 * incidents for the server. The game reacts to input only while frames run, so each change of
 * pointer or keys is followed by a frame, and what should last a single frame is reset right after
 * it. Every deed then ends with its rest, also run as frames.
 */
using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Workbench;

/// <summary>Performs a player's actions with pointer, keys and window.</summary>
internal sealed class CarelessHand(OfflineGame game, UnsteadyServer server)
{
    /// <summary>
    /// Each step takes one frame, besides one for the press and one for the release: a drag lasts
    /// 14 frames, a flick 5.
    /// </summary>
    private const int DragSteps = 12;
    private const int FlickSteps = 3;

    /// <summary>An action that isn't possible now still takes its time.</summary>
    public void Do(Deed deed)
    {
        Do(deed.Kind, deed.About);
        // The division is cut to whole frames, and at least one runs, so that even a deed without
        // rest lets the game react.
        game.Frames(Math.Max(1, (int)(deed.Rest / OfflineGame.FrameTime)));
    }

    private void Do(eDeedKind kind, string about)
    {
        switch (kind)
        {
            case eDeedKind.Tap:
                if (PlaceOf(about) is { } place)
                {
                    Move(1, place);
                }

                break;
            case eDeedKind.Touch:
                Move(1, Places(about));
                break;
            case eDeedKind.Pull:
                var way = about.Split('>');
                // The text is a node's key and a point, as in "Menu/Item>10,20". Without a
                // clickable node nothing is pressed.
                if (PlaceOf(way[0]) is { } start)
                {
                    Move(DragSteps, start, Places(way[1])[0]);
                }

                break;
            case eDeedKind.Drag:
                Move(DragSteps, Places(about));
                break;
            case eDeedKind.Flick:
                Move(FlickSteps, Places(about));
                break;
            case eDeedKind.Escape:
                Devices.BackReleased = true;
                game.Frames(1);
                Devices.BackReleased = false;
                break;
            case eDeedKind.Type:
                // Splitting by runes keeps a character outside the basic plane in one stroke,
                // where splitting by char would tear its surrogate pair apart.
                Devices.Keyboard.Strokes.AddRange(about.EnumerateRunes().Select(letter => new KeyStroke(EditKey.Text, letter.ToString())));
                game.Frames(1);
                Devices.Keyboard.Strokes.Clear();
                break;
            case eDeedKind.Minimise:
                game.World.Pause(true);
                // Frames go on while the world is paused, for the given number of seconds.
                game.Frames((int)(Number(about) / OfflineGame.FrameTime));
                game.World.Pause(false);
                break;
            case eDeedKind.Resize:
                var size = Places(about)[0];
                game.World.Screen.Resize((int)size.X, (int)size.Y);
                break;
            case eDeedKind.Sleep:
                game.Sleep(Number(about));
                break;
            case eDeedKind.Opponent when PassingOpponent.CanCome:
                // Nobody needs to keep the new object, since its subscription to the world's steps
                // holds it until it leaves. When nobody can come, no case matches and only the
                // rest passes.
                _ = new PassingOpponent(game, Number(about));
                break;
            case eDeedKind.Refusal or eDeedKind.Delay or eDeedKind.Loss:
                // Only a delay has a number in its text; parsing the empty text of the others
                // would throw.
                server.Next = (kind, kind == eDeedKind.Delay ? Number(about) : 0);
                break;
        }
    }

    /// <summary>
    /// Null if the node is missing, has no Taps, or isn't among those clickable at this moment.
    /// </summary>
    private Vector2? PlaceOf(string key) =>
        NodeKey.Find(game.World, key)?.Find<Taps>() is { } taps && game.World.Taps.FindClickable().TryGetValue(taps, out var place) ? place : null;

    private void Move(int steps, params Vector2[] way)
    {
        var pointer = Devices.Pointer;
        (pointer.Position, pointer.IsDown, pointer.WasPressed) = (way[0], true, true);
        game.Frames(1);
        pointer.WasPressed = false;
        // A single point skips the loop and is just pressed and released. With two, the last step
        // has the fraction 1 and so reaches the target before the release.
        for (var step = 1; way.Length > 1 && step <= steps; step++)
        {
            pointer.Position = Vector2.Lerp(way[0], way[1], (float)step / steps);
            game.Frames(1);
        }

        (pointer.IsDown, pointer.WasReleased) = (false, true);
        game.Frames(1);
        pointer.WasReleased = false;
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// "10,20&gt;30,40" gives the points (10, 20) and (30, 40).
    /// </summary>
    private static Vector2[] Places(string text) =>
        [.. text.Split('>').Select(place => place.Split(',')).Select(xy => new Vector2((float)Number(xy[0]), (float)Number(xy[1])))];
}
