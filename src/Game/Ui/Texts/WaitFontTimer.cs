using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The one clock of all waiting dots: a frame a second, four frames.</summary>
public static class WaitFontTimer
{
    private static readonly string[] WaitTexts = ["   ", ".  ", ".. ", "..."];

    private static float _time;
    private static int _count;
    private static bool _update;

    public static bool IsUpdate => _update;

    public static string GetText => WaitTexts[_count];

    /// <summary>Once a frame; true when the dots changed.</summary>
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

    /// <summary>Begins anew, for a text that appears now.</summary>
    public static string Reset()
    {
        _time = 0;
        _count = 0;
        _update = true;
        return GetText;
    }
}
