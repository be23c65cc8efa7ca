/*
 * Builds two network namespaces joined by a veth pair, one ip command after another, and removes
 * them on disposal. IsPossible tells beforehand whether the rights and the tool are there.
 */
using System.Diagnostics;

namespace Quillmoor.Play.Tests;

/// <summary>Two computers connected by a virtual cable. Creating it takes administrator rights.</summary>
public sealed class TwoNetworks : IDisposable
{
    public const string HostAddress = "10.77.0.1";

    /// <summary>
    /// The process number keeps test processes that run in parallel from clashing over names.
    /// </summary>
    private readonly string _name = $"qm{Environment.ProcessId}";

    public TwoNetworks()
    {
        Run($"netns add {Host}");
        Run($"netns add {Guest}");
        Run($"link add {_name}a netns {Host} type veth peer name {_name}b netns {Guest}");
        Run($"-n {Host} addr add {HostAddress}/24 dev {_name}a");
        Run($"-n {Guest} addr add 10.77.0.2/24 dev {_name}b");
        Run($"-n {Host} link set {_name}a up");
        Run($"-n {Guest} link set {_name}b up");
        Run($"-n {Guest} link set lo up");
    }

    public static bool IsPossible => Environment.IsPrivilegedProcess && File.Exists("/usr/sbin/ip");

    public string Host => _name + "-host";

    public string Guest => _name + "-guest";

    public void Dispose()
    {
        // The cable disappears with its namespaces, so it needs no command.
        Run($"netns del {Host}");
        Run($"netns del {Guest}");
    }

    private static void Run(string arguments)
    {
        using var ip = Process.Start("/usr/sbin/ip", arguments);
        ip.WaitForExit();
        Assert.Equal(0, ip.ExitCode);
    }
}
