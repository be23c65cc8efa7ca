namespace Quillmoor.Records;

/// <summary>JSON that is more than a plain object: bare arrays, table answers, and integer arrays kept as text inside records.</summary>
public static class JsonHelper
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

    /// <summary>The same for enumerations, which travel as their numbers.</summary>
    public static T[] ArryFromJson<T>(string? json) where T : struct => [.. JsonOverlay.Read<List<T>>(json)];

    /// <summary>Writes integers as "[3,1,2]", without blanks.</summary>
    public static string ArryToJson(IEnumerable<int> numbers) => $"[{string.Join(',', numbers)}]";

    /// <summary>Puts a bare array under the key "items", so that it can be read as an object.</summary>
    public static string ArrayToObject(string json) => json.StartsWith('[') ? $$"""{"items":{{json}}}""" : json;
}
