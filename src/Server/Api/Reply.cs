using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The response to a client.</summary>
/// <param name="IsPublic">The same for all clients, so it is compressed instead of encrypted.</param>
public sealed record Reply(string Data, Menu_ToastData[] Notices, bool IsPublic = false)
{
    public static Reply Empty { get; } = new("", []);
}
