using System.Net;
using System.Net.Sockets;

namespace Quillmoor.Game;

/// <summary>Ports of this machine at which programs of the game listen.</summary>
public static class FreePort
{
    /// <summary>Connections that go out take any port from here on, also one that was free a moment ago.</summary>
    private const int FirstOfConnections = 32768;

    private const int First = 16000;

    /// <summary>A port that stays free as long as nobody listens there. Each process begins to look at another one.</summary>
    public static int Find()
    {
        const int ports = FirstOfConnections - First;
        return Enumerable.Range(Environment.ProcessId, ports).Select(number => First + (number % ports)).First(IsFree);
    }

    private static bool IsFree(int port)
    {
        using var listener = new TcpListener(IPAddress.Loopback, port);
        try
        {
            listener.Start();
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }
}
