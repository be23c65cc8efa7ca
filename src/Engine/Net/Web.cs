using System.Net;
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
    private static readonly Clients Own = new(IsTrusted);
    private static readonly Clients Outside = new((_, certificate, _, errors) => errors == SslPolicyErrors.None || IsOwn(certificate));

    public static TimeSpan StallLimit { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>Replaces the network for developers and tests: returns a file's bytes, or null when it doesn't exist.</summary>
    public static Func<Uri, byte[]?>? Files { get; set; }

    /// <summary>
    /// The certificate of a self-hosted server. The game's own servers must show exactly this one, because the player's account is chosen by
    /// it; without one they are trusted like any other site.
    /// </summary>
    public static X509Certificate2? OwnCertificate { get; set; }

    /// <summary>
    /// Whether there is a network for an address. True for the local machine, and for invalid addresses, which the transfer reports.
    /// </summary>
    public static bool IsReachable(string address) => !Uri.TryCreate(address, UriKind.Absolute, out var uri)
        || uri.IsLoopback
        || NetworkInterface.GetAllNetworkInterfaces().Any(n =>
            n.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown
            && n.NetworkInterfaceType != NetworkInterfaceType.Loopback);

    /// <summary>Whether a server is on this machine or in one of its local networks, where the size of a download doesn't matter.</summary>
    public static bool IsNear(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && IPAddress.TryParse(uri.IdnHost, out var server)
        && NetworkInterface.GetAllNetworkInterfaces().SelectMany(network => network.GetIPProperties().UnicastAddresses)
            .Any(own => new IPNetwork(own.Address, own.PrefixLength).Contains(server));

    /// <param name="mostBytes">A longer response ends as a network error.</param>
    public static WebTransfer Get(string address, long mostBytes = long.MaxValue) => Send(Own, HttpMethod.Get, address, mostBytes: mostBytes);

    public static WebTransfer Head(string address) => Send(Own, HttpMethod.Head, address);

    /// <summary>Streams the response into a file, whatever its status; the file is complete only when the transfer succeeded.</summary>
    public static WebTransfer GetToFile(string address, string path) => Send(Own, HttpMethod.Get, address, toFile: path);

    public static WebTransfer PostForm(string address, IEnumerable<KeyValuePair<string, string>> fields) =>
        Send(Own, HttpMethod.Post, address, new FormUrlEncodedContent(fields));

    /// <summary>Asks a service that isn't part of the game.</summary>
    /// <param name="authorization">The Authorization header, or null.</param>
    public static WebTransfer GetOutside(string address, long mostBytes, string? authorization = null) =>
        Send(Outside, HttpMethod.Get, address, mostBytes: mostBytes, authorization: authorization);

    public static WebTransfer PostOutside(
        string address, IEnumerable<KeyValuePair<string, string>> fields, long mostBytes, string? authorization = null) =>
        Send(Outside, HttpMethod.Post, address, new FormUrlEncodedContent(fields), mostBytes: mostBytes, authorization: authorization);

    /// <summary>Validates the certificate of one of the game's own servers, for connections of any kind.</summary>
    public static bool IsTrusted(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors) =>
        OwnCertificate is null ? errors == SslPolicyErrors.None : IsOwn(certificate);

    private static bool IsOwn(X509Certificate? certificate) =>
        certificate is not null && OwnCertificate is { } own && own.GetRawCertData().AsSpan().SequenceEqual(certificate.GetRawCertData());

    private static WebTransfer Send(
        Clients clients, HttpMethod method, string address, HttpContent? content = null, string? toFile = null, long mostBytes = long.MaxValue,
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

        return new WebTransfer(address).Start(clients.For(uri), request, toFile, StallLimit, mostBytes);
    }

    private sealed class Clients(RemoteCertificateValidationCallback isTrusted)
    {
        private readonly HttpClient _far = NewClient(isTrusted, usesProxy: true);

        /// <summary>For the local machine, which a proxy can't reach.</summary>
        private readonly HttpClient _near = NewClient(isTrusted, usesProxy: false);

        public HttpClient For(Uri address) => address.IsLoopback ? _near : _far;

        private static HttpClient NewClient(RemoteCertificateValidationCallback isTrusted, bool usesProxy) => new(new SocketsHttpHandler
        {
            PooledConnectionLifetime = TimeSpan.FromMinutes(5),
            SslOptions = { RemoteCertificateValidationCallback = isTrusted },
            UseProxy = usesProxy,
        })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };
    }
}
