using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The common clock of all animated dots: one frame per second, four frames.</summary>
public static class WaitFontTimer
{
    private static readonly string[] WaitTexts = ["   ", ".  ", ".. ", "..."];

    private static float _time;
    private static int _count;
    private static bool _update;

    public static bool IsUpdate => _update;

    public static string GetText => WaitTexts[_count];

    /// <summary>Called once per frame; true when the dots have changed.</summary>
    public static bool Update()
    {
        _time += Time.Delta;
        _update = (int)_time != _count;
        if (_update)
        {
            _count = (int)_time;
            if (_count >= WaitTexts.Length)
            {
                Reset();
            }
        }

        return _update;
    }

    /// <summary>Restarts the dots for a new text.</summary>
    public static string Reset()
    {
        _time = 0;
        _count = 0;
        _update = true;
        return GetText;
    }
}
