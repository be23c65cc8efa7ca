using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Quillmoor.Server;

/// <summary>The addresses under which other computers may reach this one.</summary>
public static class OwnAddresses
{
    /// <summary>The likeliest first; empty without a network, or while networks are changing.</summary>
    public static IReadOnlyList<string> Find()
    {
        try
        {
            return Read();
        }
        catch (Exception error) when (error is NetworkInformationException or FormatException or ArgumentException)
        {
            // A network has vanished while it was being read.
            return [];
        }
    }

    /// <summary>The address as part of a link.</summary>
    public static string Write(string address, int port) =>
        IPAddress.TryParse(address, out var number) && number.AddressFamily == AddressFamily.InterNetworkV6
            ? $"[{number}]:{port}"
            : $"{address}:{port}";

    private static IReadOnlyList<string> Read()
    {
        var all = NetworkInterface.GetAllNetworkInterfaces()
            .Where(network =>
                network.OperationalStatus == OperationalStatus.Up && network.NetworkInterfaceType != NetworkInterfaceType.Loopback)
            .OrderByDescending(IsCableOrRadio)
            .ThenByDescending(network => network.GetIPProperties().GatewayAddresses.Count)
            .SelectMany(network => network.GetIPProperties().UnicastAddresses)
            .Select(address => address.Address)
            .ToLookup(address => address.AddressFamily);

        // IPv6 addresses change often, so they are only used where there are no others.
        var old = all[AddressFamily.InterNetwork];
        var usable = old.Any() ? old : all[AddressFamily.InterNetworkV6].Where(address => !address.IsIPv6LinkLocal);
        return [.. usable.Select(address => address.ToString())];
    }

    /// <summary>Friends in the same home can't reach this computer through its VPN.</summary>
    private static bool IsCableOrRadio(NetworkInterface network) =>
        network.NetworkInterfaceType is NetworkInterfaceType.Ethernet or NetworkInterfaceType.GigabitEthernet or NetworkInterfaceType.Wireless80211;
}
