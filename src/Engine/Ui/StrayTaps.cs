using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// Recognises taps that were meant for something that is no longer there: the second half of a double tap hits whatever a closed page or a
/// removed row has left under the finger.
/// </summary>
internal sealed class StrayTaps(Clock clock)
{
    /// <summary>Reference pixels within which repeated taps of a finger land, and by which something has moved away from it.</summary>
    public const float FingerWidth = 50;

    /// <summary>Seconds without a tap after which such a place counts again: quick taps in a row are all meant for the same thing.</summary>
    private const float RestTime = 0.5f;

    /// <summary>Who goes on tapping for so long means what is there now.</summary>
    private const float LongestRest = 1;

    private Taps? _tapped;
    private Camera? _camera;
    private Vector2 _place;
    private Vector2 _tappedAt;
    private double? _goneSince;
    private double _lastPress = double.NegativeInfinity;

    /// <summary>Notes a press, and what it hit if that takes taps.</summary>
    public void Remember(Taps? pressed, Camera? camera, Vector2 place)
    {
        _lastPress = clock.Now;
        if (pressed is not null)
        {
            (_tapped, _camera, _place, _goneSince) = (pressed, camera, place, null);
            _tappedAt = PlaceOfTapped();
        }
    }

    /// <summary>Call when the finger has carried something away: its next press means what is there now.</summary>
    public void Forget() => (_tapped, _goneSince) = (null, null);

    public void Step()
    {
        if (_goneSince is null && _tapped is not null
            && !(_tapped.IsAlive() && _tapped.IsRunning && Vector2.Distance(PlaceOfTapped(), _tappedAt) < FingerWidth))
        {
            _goneSince = clock.Now;
        }
    }

    /// <summary>Whether a press now would be meant for something else.</summary>
    public bool IsStray(Taps taps, Vector2 place)
    {
        // The page may have closed in this frame.
        Step();
        return taps.Caution != Caution.None && _goneSince is { } gone && IsAnother(taps, gone) && clock.Now - gone < LongestRest
            && clock.Now - Math.Max(gone, _lastPress) < RestTime && Vector2.Distance(place, _place) < FingerWidth;
    }

    /// <summary>A row that was removed may come back with something else.</summary>
    private bool IsAnother(Taps taps, double gone) => taps != _tapped || taps.ShownSince >= gone;

    private Vector2 PlaceOfTapped() => _camera.IsAlive() ? _camera.ToScreen(_tapped!.Node.Position) : default;
}
