#nullable enable

using Newtonsoft.Json.Linq;

namespace Quillmoor;

/// <summary>
/// Compares values out of an answer by what they say. The library takes each of them for an empty list, and all of those for equal.
/// </summary>
public class Assert : Xunit.Assert
{
    public static new void Equal<T>(T expected, T actual)
    {
        if (expected is JToken || actual is JToken)
        {
            True(AreSame(expected, actual), $"Expected: {expected}\nActual:   {actual}");
        }
        else
        {
            Xunit.Assert.Equal(expected, actual);
        }
    }

    public static new void NotEqual<T>(T expected, T actual)
    {
        if (expected is JToken || actual is JToken)
        {
            False(AreSame(expected, actual), $"Both are {actual}");
        }
        else
        {
            Xunit.Assert.NotEqual(expected, actual);
        }
    }

    private static bool AreSame(object? one, object? other) => JToken.DeepEquals(one as JToken, other as JToken);
}
