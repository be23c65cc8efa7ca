namespace Quillmoor.Records;

/// <summary>Links that open the game and pass it a value under a key.</summary>
public static class DynamicLink
{
    public const string Scheme = "quillmoor://app/";

    /// <summary>The code of the inviting player.</summary>
    public const string Invite = "invite";

    /// <summary>The number of a competition.</summary>
    public const string Tournament = "tournament";

    /// <summary>The same code, in older links that were shared after a chance battle.</summary>
    public const string Event = "event";

    public static string Make(string key, object value) => $"{Scheme}?{key}={value}";
}
