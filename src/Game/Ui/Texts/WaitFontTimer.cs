using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The one clock of all waiting dots: a frame a second, four frames.</summary>
public static class WaitFontTimer
{
    private static readonly string[] c_wait_Font_list = ["   ", ".  ", ".. ", "..."];

    private static float s_time;
    private static int s_count;
    private static bool s_update;

    public static bool IsUpdate => s_update;

    public static string GetText => c_wait_Font_list[s_count];

    /// <summary>Once a frame; true when the dots changed.</summary>
    public static bool Update()
    {
        s_time += Time.Delta;
        s_update = (int)s_time != s_count;
        if (s_update)
        {
            s_count = (int)s_time;
            if (s_count >= c_wait_Font_list.Length)
            {
                Reset();
            }
        }

        return s_update;
    }

    /// <summary>Begins anew, for a text that appears now.</summary>
    public static string Reset()
    {
        s_time = 0;
        s_count = 0;
        s_update = true;
        return GetText;
    }
}
