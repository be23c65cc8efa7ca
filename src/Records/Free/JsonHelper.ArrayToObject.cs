namespace Quillmoor.Records;

/// <content>Answers that are bare arrays.</content>
public static partial class JsonHelper
{
    /// <summary>Wraps a bare array in an object under the key "items".</summary>
    public static string ArrayToObject(string json) => json.StartsWith('[') ? $$"""{"items":{{json}}}""" : json;
}
