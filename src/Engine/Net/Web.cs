using System.Net.NetworkInformation;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;

namespace Quillmoor.Engine;

/// <summary>
/// HTTP for the main thread: every call returns at once with a <see cref="WebTransfer"/> to poll. A transfer without progress for
/// <see cref="StallLimit"/> ends as a network error.
/// </summary>
public static class Web
{
    private static readonly HttpClient Client = NewClient(usesProxy: true);

    /// <summary>For the local machine, which a proxy can't reach.</summary>
    private static readonly HttpClient LocalClient = NewClient(usesProxy: false);

    public static TimeSpan StallLimit { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>Replaces the network for developers and tests: returns a file's bytes, or null when it doesn't exist.</summary>
    public static Func<Uri, byte[]?>? Files { get; set; }

    /// <summary>A certificate trusted besides the system's, for a self-hosted server.</summary>
    public static X509Certificate2? OwnCertificate { get; set; }

    /// <summary>
    /// Whether there is a network for an address. True for the local machine, and for invalid addresses, which the transfer reports.
    /// </summary>
    public static bool IsReachable(string address) => !Uri.TryCreate(address, UriKind.Absolute, out var uri)
        || uri.IsLoopback
        || NetworkInterface.GetAllNetworkInterfaces().Any(n =>
            n.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown
            && n.NetworkInterfaceType != NetworkInterfaceType.Loopback);

    /// <param name="mostBytes">A longer response ends as a network error.</param>
    /// <param name="authorization">The Authorization header, or null.</param>
    public static WebTransfer Get(string address, long mostBytes = long.MaxValue, string? authorization = null) =>
        Send(HttpMethod.Get, address, mostBytes: mostBytes, authorization: authorization);

    public static WebTransfer Head(string address) => Send(HttpMethod.Head, address);

    /// <summary>Streams the response into a file, whatever its status; the file is complete only when the transfer succeeded.</summary>
    public static WebTransfer GetToFile(string address, string path) => Send(HttpMethod.Get, address, toFile: path);

    public static WebTransfer PostForm(
        string address, IEnumerable<KeyValuePair<string, string>> fields, long mostBytes = long.MaxValue, string? authorization = null) =>
        Send(HttpMethod.Post, address, new FormUrlEncodedContent(fields), mostBytes: mostBytes, authorization: authorization);

    private static WebTransfer Send(
        HttpMethod method, string address, HttpContent? content = null, string? toFile = null, long mostBytes = long.MaxValue,
        string? authorization = null)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            return WebTransfer.Failed(address, "this is no address of the web");
        }

        if (Files is { } files)
        {
            return WebTransfer.Answered(address, files(uri), toFile);
        }

        var request = new HttpRequestMessage(method, uri) { Content = content };
        if (authorization is not null)
        {
            request.Headers.Add("Authorization", authorization);
        }

        return new WebTransfer(address).Start(uri.IsLoopback ? LocalClient : Client, request, toFile, StallLimit, mostBytes);
    }

    private static HttpClient NewClient(bool usesProxy) => new(new SocketsHttpHandler
    {
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        SslOptions = { RemoteCertificateValidationCallback = IsTrusted },
        UseProxy = usesProxy,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>Validates a server's certificate, for connections of any kind.</summary>
    public static bool IsTrusted(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors) =>
        errors == SslPolicyErrors.None
        || (certificate is not null && OwnCertificate is { } own
            && own.GetRawCertData().AsSpan().SequenceEqual(certificate.GetRawCertData()));
}
