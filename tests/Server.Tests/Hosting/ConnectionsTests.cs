using System.Net;
using System.Net.Security;
using System.Net.Sockets;

namespace Quillmoor.Server.Tests;

public sealed class ConnectionsTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Theory]
    [InlineData(1, 400, 250)]
    [InlineData(50, 30, 1000)]
    public async Task Strangers_use_up_neither_the_server_nor_the_players_places(int addresses, int fromEach, int most)
    {
        using var rita = await fixture.NewPlayer();
        await using var line = new SslStream(new NetworkStream(Connect(IPAddress.Loopback), ownsSocket: true), false, delegate { return true; });
        await line.AuthenticateAsClientAsync("localhost");
        var strangers = Enumerable.Range(0, addresses * fromEach).Select(i => Connect(new IPAddress([127, 0, 1, (byte)(i % addresses)]))).ToList();
        using var tam = await fixture.NewPlayer("Tam");

        SpinWait.SpinUntil(() => strangers.Count(IsOpen) <= most, TimeSpan.FromSeconds(5));
        Assert.InRange(strangers.Count(IsOpen), 1, most);
        await line.WriteAsync("HEAD / HTTP/1.1\r\nHost: localhost\r\n\r\n"u8.ToArray());
        Assert.Equal('H', line.ReadByte());
        await rita.Call("LoadUser");

        // Whoever leaves makes room.
        strangers.ForEach(stranger => stranger.Dispose());
        Assert.True(SpinWait.SpinUntil(() => IsLetIn(new IPAddress([127, 0, 1, 0])), TimeSpan.FromSeconds(20)));
    }

    [Theory]
    [InlineData("2001:db8:1:2::1", "2001:db8:1:2:3:4:5:6", true)]
    [InlineData("2001:db8:1:2::1", "2001:db8:1:3::1", false)]
    [InlineData("::ffff:192.0.2.1", "192.0.2.1", true)]
    [InlineData("::ffff:192.0.2.1", "::ffff:192.0.2.2", false)]
    public void A_household_counts_as_one_whichever_of_its_addresses_it_uses(string one, string other, bool isSame) =>
        Assert.Equal(isSame, Connections.NameOf(IPAddress.Parse(one)) == Connections.NameOf(IPAddress.Parse(other)));

    private bool IsLetIn(IPAddress from)
    {
        try
        {
            using var line = new SslStream(new NetworkStream(Connect(from), ownsSocket: true), false, delegate { return true; });
            line.AuthenticateAsClient("localhost");
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    private Socket Connect(IPAddress from)
    {
        var socket = new Socket(from.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(from, 0));
        socket.Connect(IPAddress.Loopback, fixture.Server.Port);
        return socket;
    }

    private static bool IsOpen(Socket socket) => !socket.Poll(0, SelectMode.SelectRead);
}
