using System.Diagnostics;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Quillmoor.Game;

namespace Quillmoor.Play.Tests;

/// <summary>
/// A micro-blogging service where every player is called Rita, and a browser in which she allows everything. The game trusts it because it
/// uses the certificate of the game's own server.
/// </summary>
internal sealed class AccountService : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly X509Certificate2 _certificate;
    private readonly string _path = Environment.GetEnvironmentVariable("PATH")!;
    private readonly DirectoryInfo _browser = Directory.CreateTempSubdirectory("quillmoor-browser-");

    public AccountService(string serverData)
    {
        _certificate = X509CertificateLoader.LoadPkcs12FromFile(Path.Combine(serverData, "certificate.pfx"), null);
        _listener.Start();
        _ = Serve();

        // The desktop opens addresses with this program.
        var browser = Path.Combine(_browser.FullName, "xdg-open");
        File.WriteAllText(browser, "#!/bin/sh\nexec curl --silent --insecure --location --noproxy '*' --output /dev/null \"$1\"\n");
        using (var chmod = Process.Start("chmod", ["+x", browser]))
        {
            chmod.WaitForExit();
        }

        Environment.SetEnvironmentVariable("PATH", $"{_browser.FullName}:{_path}");
    }

    public string Host => _listener.LocalEndpoint.ToString()!;

    public int ReturnPort { get; } = FreePort.Find();

    public void Dispose()
    {
        Environment.SetEnvironmentVariable("PATH", _path);
        _browser.Delete(recursive: true);
        _listener.Dispose();
        _certificate.Dispose();
    }

    private async Task Serve()
    {
        while (true)
        {
            try
            {
                using var client = await _listener.AcceptTcpClientAsync();
                await using var line = new SslStream(client.GetStream());
                await line.AuthenticateAsServerAsync(_certificate);
                using var request = new StreamReader(line);
                var path = (await request.ReadLineAsync())!.Split(' ')[1].Split('?')[0];
                while (await request.ReadLineAsync() is { Length: > 0 })
                {
                }

                await line.WriteAsync(Encoding.ASCII.GetBytes(Answer(path)));
            }
            catch (Exception end) when (end is SocketException or ObjectDisposedException)
            {
                return;
            }
        }
    }

    private string Answer(string path) => path switch
    {
        "/oauth/request_token" => Page("oauth_token=asked&oauth_token_secret=hush"),
        "/oauth/authorize" => $"HTTP/1.1 302 Found\r\nLocation: http://127.0.0.1:{ReturnPort}/?oauth_token=asked&oauth_verifier=yes\r\nContent-Length: 0\r\nConnection: close\r\n\r\n",
        "/oauth/access_token" => Page("oauth_token=own&oauth_token_secret=whisper&screen_name=rita_moor"),
        _ => Page("{\"id_str\":\"77\"}"),
    };

    private static string Page(string text) => $"HTTP/1.1 200 OK\r\nContent-Length: {text.Length}\r\nConnection: close\r\n\r\n{text}";
}
