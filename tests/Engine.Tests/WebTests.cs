using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Quillmoor.Engine.Tests;

public sealed class WebTests : IDisposable
{
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);
    private readonly string _file = Path.GetTempFileName();

    public WebTests() => _server.Start();

    private string Address => $"http://127.0.0.1:{((IPEndPoint)_server.LocalEndpoint).Port}/file";

    public void Dispose()
    {
        _server.Dispose();
        File.Delete(_file);
    }

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello", true, 200, false)]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\noops", false, 404, false)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 500\r\n\r\nhello", false, 200, true)]
    [InlineData("", false, 0, true)]
    public void Success_error_status_and_broken_answers_are_told_apart(string answer, bool success, int status, bool networkError)
    {
        AnswerAll(answer);
        var transfer = Wait(Web.GetToFile(Address, _file));

        Assert.Equal((success, status, networkError), (transfer.IsSuccess, transfer.Status, transfer.NetworkError is not null));
        if (success)
        {
            Assert.Equal("hello", File.ReadAllText(_file));
            Assert.Equal(1, transfer.Progress);
        }
    }

    [Fact]
    public void A_server_that_is_down_is_a_network_error()
    {
        var address = Address;
        _server.Stop();
        Assert.NotNull(Wait(Web.Get(address)).NetworkError);
    }

    [Fact]
    public void A_request_can_be_aborted()
    {
        var transfer = Web.Get(Address);
        Assert.False(transfer.IsDone);
        transfer.Abort();
        Assert.Equal("aborted", Wait(transfer).NetworkError);
    }

    [Theory]
    [InlineData("127.200.0.9:7443", true)]
    [InlineData("126.200.0.9:7443", false)]
    [InlineData("friend.example", false)]
    public void Only_a_server_in_the_same_network_is_near(string host, bool isNear) => Assert.Equal(isNear, Web.IsNear($"https://{host}/"));

    private static WebTransfer Wait(WebTransfer transfer)
    {
        Assert.True(SpinWait.SpinUntil(() => transfer.IsDone, TimeSpan.FromSeconds(60)));
        return transfer;
    }

    private void AnswerAll(string answer) => _ = Task.Run(async () =>
    {
        while (true)
        {
            using var client = await _server.AcceptTcpClientAsync();
            var stream = client.GetStream();
            _ = await stream.ReadAsync(new byte[4096]);
            await stream.WriteAsync(Encoding.ASCII.GetBytes(answer));
        }
    });
}
