namespace Quillmoor.Server;

/// <summary>
/// The file with which others play on this server. It contains the computer's address, which may change, and explains itself to the host.
/// </summary>
/// <param name="tell">Shows the host a line.</param>
public sealed class Invitation(Installation installation, string path, Func<IReadOnlyList<string>> findAddresses, int port, Action<string> tell)
{
    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(10);

    private readonly string _path = Path.GetFullPath(path);
    private string? _address;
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
            if (!_waits && _address is null)
            {
                tell("There is no network yet. The invitation for your friends will be written as soon as there is one.");
            }

            _waits = true;
            return;
        }

        if (_address is not null && addresses.Contains(_address))
        {
            return;
        }

        var door = OwnAddresses.Write(addresses[0], port);
        installation.WriteInvitation(_path, door);
        if (_address is null)
        {
            Explain(door, addresses);
        }
        else
        {
            tell($"This computer's address has changed to {door}. Your friends need the invitation anew: {_path}");
        }

        _address = addresses[0];
    }

    private void Explain(string door, IReadOnlyList<string> addresses)
    {
        var name = Path.GetFileName(_path);
        tell($"Send your friends this file, and they play here with \"./play {name}\": {_path}");
        tell($"It leads them to {door}. " + (addresses.Count == 1
            ? "Choose another address with --address."
            : $"If that is the wrong address, choose another one with --address: {string.Join(", ", addresses.Skip(1))}."));
        tell($"This computer's firewall has to let in TCP port {port}.");
        tell("Friends outside your home also need your router to pass that port on to this computer, and --address with your internet address.");
        tell("The server runs until you press Ctrl+C or close this window.");
    }
}
