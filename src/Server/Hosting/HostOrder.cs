namespace Quillmoor.Server;

/// <summary>An order of whoever runs the server: to delete a player's account, or to let it move to another computer.</summary>
public sealed record HostOrder(bool IsRemoval, string PlayerCode)
{
    private const string Removal = "remove";
    private const string Transfer = "transfer";

    public static HostOrder? Read(string? line) => line?.Split(' ', 2) switch
    {
        [Removal, var code] => new HostOrder(IsRemoval: true, code),
        [Transfer, var code] => new HostOrder(IsRemoval: false, code),
        _ => null
    };

    public string Write() => $"{(IsRemoval ? Removal : Transfer)} {PlayerCode}";
}
