namespace Quillmoor.Records;

/// <summary>Handles JSON other than plain objects: bare arrays, table answers, and integer arrays stored as text in records.</summary>
public static partial class JsonHelper
{
    private sealed class WrapperTableList<T>
    {
        public List<T> TABLE_LIST = [];
    }

    /// <summary>Reads a bare JSON array of records.</summary>
    public static List<T> ListFromJson<T>(string? json) => JsonOverlay.Read<List<T>>(json);

    /// <summary>Reads the rows of {"TABLE_LIST":[...]}.</summary>
    public static List<T> TableListFromJson<T>(string? json) => JsonOverlay.Read<WrapperTableList<T>>(json).TABLE_LIST;

    /// <summary>Reads the text of an array of integers; an empty text gives an empty array.</summary>
    public static int[] ArryFromJson(string? json) => ArryFromJson<int>(json);

    /// <summary>The same for enumerations, which are sent as numbers.</summary>
    public static T[] ArryFromJson<T>(string? json) where T : struct => [.. JsonOverlay.Read<List<T>>(json)];

    /// <summary>Writes integers as "[3,1,2]", without spaces.</summary>
    public static string ArryToJson(IEnumerable<int> numbers) => $"[{string.Join(',', numbers)}]";
}
