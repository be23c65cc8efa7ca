using System.Diagnostics;
using System.Globalization;

namespace Quillmoor.Play.Tests;

/// <summary>
/// The game in its window, as a player uses it: observed by what is visible, controlled by pointer and keys. All actions wait until what
/// they need is there; nodes are identified by their name in the template or the end of their path.
/// </summary>
public sealed class RunningGame : IDisposable
{
    /// <summary>The longest wait for anything; only a fault takes this long.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(90);

    /// <summary>
    /// On a busy machine everything is slower without being wrong. The game answers once per frame, so a timeout needs this many answers.
    /// </summary>
    private const int EnoughFrames = 300;

    /// <summary>
    /// The number of frames after which a moving node counts as permanently animated, rather than moving with its window.
    /// </summary>
    private const int LongestSway = 20;

    private const string Nowhere = "-";

    private readonly Process _process;
    private readonly Hand _hand;

    internal RunningGame(Process process, string? screen)
    {
        _process = process;
        _hand = new Hand(screen);

        // Tests would spend most of their time waiting for animations.
        SetSpeed(3);
    }

    public string Scene => Ask("scene");

    /// <param name="speed">Below 1 for games that need more time than the machine has.</param>
    public void SetSpeed(double speed) => Ask(string.Create(CultureInfo.InvariantCulture, $"speed {speed}"));

    /// <summary>All visible texts.</summary>
    public string Texts => Ask("texts");

    /// <summary>Waits until a tap would reach the node.</summary>
    public void See(string node) => PlaceOf(node);

    /// <summary>Whether a tap would reach the node now.</summary>
    public bool Sees(string node) => Ask("where " + node) != Nowhere;

    public void Tap(string node) => TapAt(PlaceOf(node));

    /// <summary>Taps a node if it is there now, for nodes that may disappear at any time.</summary>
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

    /// <summary>The position of a node, whether or not a tap reaches it; null if it isn't visible.</summary>
    public (int X, int Y)? SpotOf(string node) => Ask("spot " + node) is var place && place != Nowhere ? Numbers(place) : null;

    /// <summary>Presses one node, moves to another and lets go there.</summary>
    public void Drag(string from, string to) => Drag(PlaceOf(from), PlaceOf(to));

    public void Drag((int X, int Y) from, (int X, int Y) to)
    {
        Pull(from, to);
        _hand.Release();
    }

    /// <summary>Drags without releasing.</summary>
    public void Pull(string from, string to) => Pull(PlaceOf(from), PlaceOf(to));

    private void Pull((int X, int Y) from, (int X, int Y) end)
    {
        const int steps = 12;
        var (x, y) = from;
        _hand.Move(x, y);
        _hand.Press();
        for (var i = 0; i <= steps; i++)
        {
            _hand.Move(x + ((end.X - x) * i / steps), y + ((end.Y - y) * i / steps));

            // The answer comes one frame later, so the game sees every step.
            Ask("scene");
        }
    }

    public void Release() => _hand.Release();

    /// <summary>Lets another window open under the pointer and take the focus for a while.</summary>
    public void Cover(Action meanwhile) => _hand.Cover(() =>
    {
        // The answer comes one frame later, so the game has noticed.
        Ask("scene");
        meanwhile();
    });

    /// <summary>Minimises the window for a while.</summary>
    public void Minimise(Action meanwhile)
    {
        var window = _hand.Minimise();
        WaitUntil(() => Ask("seen") == Nowhere, "the window to go");
        meanwhile();
        _hand.Restore(window);
        WaitUntil(() => Ask("seen") != Nowhere, "the window to come back");
    }

    /// <summary>Suspends the whole program for a while, like a computer that goes to sleep.</summary>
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

    /// <summary>Kills the server that the game has started, like a crash.</summary>
    public void CrashServer() => Run("pkill", "-KILL", "-P", $"{_process.Id}", "Quillmoor.Serve");

    private void Signal(string signal) => Run("kill", $"-{signal}", $"{_process.Id}");

    private static void Run(string program, params string[] arguments)
    {
        using var process = Process.Start(program, arguments);
        process.WaitForExit();
        Assert.Equal(0, process.ExitCode);
    }

    /// <summary>Types into a field.</summary>
    public void Write(string field, string text)
    {
        Tap(field);
        WaitUntil(() => Ask("writes " + field) == "yes", field + " to take a text");
        _hand.Type(text);
        WaitUntil(() => TextOf(field) == text, $"{field} to hold \"{text}\"");
    }

    public string TextOf(string node) => Ask("text " + node);

    public void Press(Key key) => _hand.Press(key);

    /// <summary>Waits until a text is visible anywhere.</summary>
    public void Read(string text) => WaitUntil(() => Texts.Contains(text, StringComparison.Ordinal), $"the text \"{text}\"");

    /// <summary>
    /// Waits until a text has been visible at any time since the start, for texts that disappear on their own, perhaps before a test looks.
    /// </summary>
    public void WaitUntilShown(string text) => WaitUntil(() => HasShown(text), $"the text \"{text}\" to have been shown");

    /// <summary>Whether a text has been visible at any time since the start.</summary>
    public bool HasShown(string text) => Ask("told " + text) != Nowhere;

    public void WaitForScene(string scene) => WaitUntil(() => Scene == scene, $"the scene {scene}");

    /// <param name="patience">For anything that naturally takes long, such as a battle.</param>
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

    /// <summary>Closes the window and waits for the process to end.</summary>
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
    /// Waits until a tap would reach the node, and returns the position. While a window opens or closes, its buttons move away from under
    /// the finger, so the node has to stand still; a node that always moves is accepted after a while.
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
