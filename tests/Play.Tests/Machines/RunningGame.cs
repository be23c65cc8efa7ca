using System.Diagnostics;
using System.Globalization;

namespace Quillmoor.Play.Tests;

/// <summary>
/// The game in its window, as a player has it: told by what can be seen, moved by pointer and keys. Everything waits until what it needs
/// is there; nodes are named by their name in the template or the end of their path.
/// </summary>
public sealed class RunningGame : IDisposable
{
    /// <summary>Nobody waits longer for anything; only a fault takes this long.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(90);

    /// <summary>
    /// A busy machine takes its time, and nothing is wrong: the game answers once a frame, and has to have been asked this often.
    /// </summary>
    private const int EnoughFrames = 300;

    /// <summary>Frames after which something moves for its own pleasure, and not because its window is on its way.</summary>
    private const int LongestSway = 20;

    private const string Nowhere = "-";

    private readonly Process _process;
    private readonly Hand _hand;

    internal RunningGame(Process process, string? screen)
    {
        _process = process;
        _hand = new Hand(screen);

        // Most of a test would be waiting for animations.
        GoAtSpeed(3);
    }

    public string Scene => Ask("scene");

    /// <param name="speed">Below 1 for games that need more time than the machine has.</param>
    public void GoAtSpeed(double speed) => Ask(string.Create(CultureInfo.InvariantCulture, $"speed {speed}"));

    /// <summary>Everything that can be read on the screen.</summary>
    public string Texts => Ask("texts");

    /// <summary>Waits until a tap would reach the node.</summary>
    public void See(string node) => PlaceOf(node);

    /// <summary>Whether a tap would reach the node at this moment.</summary>
    public bool Sees(string node) => Ask("where " + node) != Nowhere;

    public void Tap(string node) => TapAt(PlaceOf(node));

    /// <summary>Taps a node if it is there at this moment, for what may leave at any time.</summary>
    /// <returns>Whether it was there.</returns>
    public bool TapIfThere(string node)
    {
        if (Ask("where " + node) is var place && place == Nowhere)
        {
            return false;
        }

        TapAt(Numbers(place));
        return true;
    }

    /// <summary>Where a node shows, whether or not a tap reaches it; none when it doesn't.</summary>
    public (int X, int Y)? SpotOf(string node) => Ask("spot " + node) is var place && place != Nowhere ? Numbers(place) : null;

    /// <summary>Presses one node, moves to another and lets go there.</summary>
    public void Drag(string from, string to) => Drag(PlaceOf(from), PlaceOf(to));

    public void Drag((int X, int Y) from, (int X, int Y) to)
    {
        Pull(from, to);
        _hand.Release();
    }

    /// <summary>Drags without letting go.</summary>
    public void Pull(string from, string to) => Pull(PlaceOf(from), PlaceOf(to));

    private void Pull((int X, int Y) from, (int X, int Y) end)
    {
        const int steps = 12;
        var (x, y) = from;
        _hand.Move(x, y);
        _hand.Press();
        for (var i = 1; i <= steps; i++)
        {
            _hand.Move(x + ((end.X - x) * i / steps), y + ((end.Y - y) * i / steps));

            // The answer comes a frame later, so the game sees every step.
            Ask("scene");
        }
    }

    public void LetGo() => _hand.Release();

    /// <summary>Puts the window away for a while.</summary>
    public void Minimise(Action meanwhile)
    {
        var window = _hand.Minimise();
        WaitUntil(() => Ask("seen") == Nowhere, "the window to go");
        meanwhile();
        _hand.Restore(window);
        WaitUntil(() => Ask("seen") != Nowhere, "the window to come back");
    }

    /// <summary>Stops the whole program for a while, as a computer does that goes to sleep.</summary>
    public void Sleep(Action meanwhile)
    {
        Signal("STOP");
        try
        {
            meanwhile();
        }
        finally
        {
            Signal("CONT");
        }
    }

    /// <summary>Ends the server that the game has brought, as a fault would.</summary>
    public void CrashServer() => Run("pkill", "-KILL", "-P", $"{_process.Id}", "Quillmoor.Serve");

    private void Signal(string signal) => Run("kill", $"-{signal}", $"{_process.Id}");

    private static void Run(string program, params string[] arguments)
    {
        using var process = Process.Start(program, arguments);
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
    }

    /// <summary>Writes into a field.</summary>
    public void Write(string field, string text)
    {
        Tap(field);
        WaitUntil(() => Ask("writes " + field) == "yes", field + " to take a text");
        _hand.Type(text);
        WaitUntil(() => TextOf(field) == text, $"{field} to hold \"{text}\"");
    }

    public string TextOf(string node) => Ask("text " + node);

    public void Press(Key key) => _hand.Press(key);

    /// <summary>Waits until a text can be read anywhere.</summary>
    public void Read(string text) => WaitUntil(() => Texts.Contains(text, StringComparison.Ordinal), $"the text \"{text}\"");

    /// <summary>
    /// Waits until a text could be read at any time since the start: for words that go by themselves, maybe before anybody looks.
    /// </summary>
    public void HearOf(string text) => WaitUntil(() => HasHeardOf(text), $"word of \"{text}\"");

    /// <summary>Whether a text could be read at any time since the start.</summary>
    public bool HasHeardOf(string text) => Ask("told " + text) != Nowhere;

    public void WaitForScene(string scene) => WaitUntil(() => Scene == scene, $"the scene {scene}");

    /// <param name="patience">For what takes long by its nature, such as a battle.</param>
    public void WaitUntil(Func<bool> condition, string what, TimeSpan? patience = null)
    {
        var waited = Stopwatch.StartNew();
        for (var frame = 0; !condition(); frame++)
        {
            if (waited.Elapsed > (patience ?? Patience) && frame > EnoughFrames)
            {
                throw new TimeoutException($"Waited for {what}. In {Scene} can be read: {Texts}");
            }
        }
    }

    public string Memory => Ask("memory");

    public void SavePicture(string file) => Ask("picture " + file);

    /// <summary>Closes the window and waits for the end.</summary>
    public void Dispose()
    {
        _hand.Dispose();
        _process.StandardInput.Close();
        if (!_process.WaitForExit(Patience))
        {
            _process.Kill();
        }

        _process.Dispose();
    }

    /// <summary>
    /// Waits until a tap would reach the node, and tells where. While a window opens or closes, its buttons move away from under the
    /// finger, so the node has to rest; what always sways is taken as it is after a while.
    /// </summary>
    public (int X, int Y) PlaceOf(string node)
    {
        var (place, before, looks) = ("", "", 0);
        WaitUntil(
            () =>
            {
                (before, place) = (place, Ask("where " + node));
                return place != Nowhere && (place == before || ++looks > LongestSway);
            },
            $"{node} to be there for a tap");
        return Numbers(place);
    }

    private static (int X, int Y) Numbers(string place)
    {
        var numbers = place.Split(' ').Select(n => int.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        return (numbers[0], numbers[1]);
    }

    public void TapAt((int X, int Y) place)
    {
        _hand.Move(place.X, place.Y);
        _hand.Press();
        _hand.Release();
    }

    private string Ask(string question)
    {
        _process.StandardInput.WriteLine(question);
        _process.StandardInput.Flush();
        var answer = _process.StandardOutput.ReadLineAsync();
        return answer.Wait(Patience) && answer.Result is { } text ? text
            : throw new InvalidOperationException($"The game {(_process.HasExited ? "has ended" : "hangs")}.");
    }
}
