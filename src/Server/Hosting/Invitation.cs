namespace Quillmoor.Server;

/// <summary>
/// The file with which others play on this server. It contains the computer's address, which may change, and explains itself to the host.
/// </summary>
/// <param name="tell">Shows the host a line.</param>
public sealed class Invitation(Installation installation, string path, Func<IReadOnlyList<string>> findAddresses, int port, Action<string> tell)
{
    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(10);

    private readonly string _path = Path.GetFullPath(path);

    /// <summary>Where the invitation leads, perhaps since an earlier start; null before there is one.</summary>
    private string? _door = installation.FindDoor(path);

    private bool _isExplained;
    private bool _waits;

    /// <summary>Writes the file anew whenever the address changes, until the server ends.</summary>
    public async Task KeepUp(Task end)
    {
        while (await Task.WhenAny(end, Task.Delay(Interval)) != end)
        {
            try
            {
                Refresh();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                tell($"The invitation can't be written: {error.Message}");
            }
        }
    }

    /// <summary>Writes the file if the address in it is missing or no longer this computer's.</summary>
    public void Refresh()
    {
        var addresses = findAddresses();
        if (addresses.Count == 0)
        {
            if (!_waits && !_isExplained)
            {
                tell("There is no network yet. The invitation for your friends will be written as soon as there is one.");
            }

            _waits = true;
            return;
        }

        var known = addresses.FirstOrDefault(address => OwnAddresses.Write(address, port) == _door);
        if (known is not null && _isExplained)
        {
            return;
        }

        var current = known ?? addresses[0];
        var door = OwnAddresses.Write(current, port);
        installation.WriteInvitation(_path, door);
        if (!_isExplained)
        {
            Explain(door, [.. addresses.Where(address => address != current)]);
        }

        if (_door is not null && _door != door)
        {
            tell($"The address has changed to {door}. Your friends need the invitation anew: {_path}");
        }

        (_door, _isExplained) = (door, true);
    }

    private void Explain(string door, IReadOnlyList<string> others)
    {
        var name = Path.GetFileName(_path);
        tell($"Send your friends this file, and they play here with \"./play {name}\": {_path}");
        tell($"It leads them to {door}. " + (others.Count == 0
            ? "Choose another address with --address."
            : $"If that is the wrong address, choose another one with --address: {string.Join(", ", others)}."));
        tell($"This computer's firewall has to let in TCP port {port}.");
        tell("Friends outside your home also need your router to pass that port on to this computer, and --address with your internet address.");
        tell("The server runs until you press Ctrl+C or close this window.");
    }
}
