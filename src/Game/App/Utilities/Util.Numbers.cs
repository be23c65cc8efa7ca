using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Numbers and shuffled copies.</content>
public static partial class Util
{
    public static int IntTryParseDef(string? text, int fallback) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    /// <summary>The value, or "99+" beyond a limit of 99.</summary>
    public static string NumToStringLimit(int value, int limit) =>
        Math.Min(value, limit).ToString(CultureInfo.InvariantCulture) + (value > limit ? "+" : "");

    public static T[] Shuffle<T>(T[] array)
    {
        var shuffled = array.ToArray();
        for (var i = shuffled.Length - 1; i > 0; i--)
        {
            var other = RecordContext.Chance.Next(i + 1);
            (shuffled[i], shuffled[other]) = (shuffled[other], shuffled[i]);
        }

        return shuffled;
    }
}
