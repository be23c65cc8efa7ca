using System.Net;
using System.Net.Sockets;

namespace Quillmoor.Game;

/// <summary>Finds local ports for the game's own programs.</summary>
public static class FreePort
{
    /// <summary>Start of the range used for outgoing connections, which may take a port that was free a moment ago.</summary>
    private const int FirstOfConnections = 32768;

    private const int First = 16000;

    /// <summary>Finds a port that isn't in use. Each process starts its search at a different one.</summary>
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
