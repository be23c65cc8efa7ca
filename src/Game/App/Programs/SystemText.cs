using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Texts for the system's own message boxes.</summary>
public static class SystemText
{
    /// <summary>A box leaves out letters that the system doesn't have, so the Japanese text comes with the English one.</summary>
    public static string Of(string japanese, string english) => RecordContext.Localized($"{japanese}\n\n{english}", english);
}
