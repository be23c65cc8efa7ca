using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>What goes back to a client.</summary>
/// <param name="IsPublic">The same for everybody, so it travels packed instead of enciphered.</param>
public sealed record Reply(string Data, Menu_ToastData[] Notices, bool IsPublic = false)
{
    public static Reply Empty { get; } = new("", []);
}
