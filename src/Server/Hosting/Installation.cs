using System.Diagnostics;
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// The data folder's keys and certificate, created at the first start, and the files that tell clients about them. Only one server can use
/// the folder at a time: two would overwrite each other's players.
/// </summary>
public sealed class Installation : IDisposable
{
    private const string KeyLetters = "ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz23456789";
    private const int CertificateYears = 30;

    private readonly FileStream _lock;
    private readonly string _deploymentFile;
    private readonly string _addressFile;

    private Installation(string folder, FileStream seat)
    {
        _lock = seat;
        _deploymentFile = Path.Combine(folder, "deployment.json");
        _addressFile = Path.Combine(folder, "address");
        var certificate = Path.Combine(folder, "certificate.pfx");
        HasLostKeys = File.Exists(PlayersFile.In(folder))
            && Array.Exists([certificate, _deploymentFile], file => !File.Exists(file) && !File.Exists(SecondOf(file)));
        Keys = ReadKeys() ?? NewKeys();
        Certificate = OwnCertificate(certificate);
    }

    public KeyTexts Keys { get; }

    /// <summary>With its private key.</summary>
    public X509Certificate2 Certificate { get; }

    /// <summary>
    /// Whether there were players, but not the certificate or the keys with which their games find this server. It has new ones now.
    /// </summary>
    public bool HasLostKeys { get; }

    /// <param name="folder">Created if it doesn't exist.</param>
    /// <param name="patience">How long to wait for another server that may be about to end.</param>
    /// <exception cref="IOException">Another server is using the folder.</exception>
    public static async Task<Installation> Open(string folder, TimeSpan patience = default)
    {
        folder = Path.GetFullPath(folder);
        OwnerFile.CreateFolder(folder);
        for (var start = Stopwatch.GetTimestamp(); ; await Task.Delay(TimeSpan.FromMilliseconds(100)))
        {
            if (TryLock(folder) is { } seat)
            {
                return new Installation(folder, seat);
            }

            if (Stopwatch.GetElapsedTime(start) >= patience)
            {
                throw new IOException($"Another server is at work in {folder}.");
            }
        }
    }

    /// <summary>Tells clients how to reach this server. Other settings that its owner wrote into the file are kept.</summary>
    public void WriteDeployment(string host)
    {
        var deployment = Read(_deploymentFile, path => JObject.Parse(File.ReadAllText(path))) ?? [];
        deployment.Merge(Describe(host));
        WriteTwice(_deploymentFile, Encoding.UTF8.GetBytes(deployment.ToString()));
    }

    /// <summary>
    /// The same for players on other computers. Anybody who has the file can play here. It contains the owner's settings, and keeps those
    /// that were written into it.
    /// </summary>
    /// <exception cref="IOException">The file invites to another server.</exception>
    public void WriteInvitation(string path, string host)
    {
        var invitation = ReadInvitation(path);
        invitation.Merge(JObject.Parse(File.ReadAllText(_deploymentFile)));
        invitation.Merge(Describe(host));
        OwnerFile.Write(path, invitation.ToString());
    }

    /// <summary>Address and port in the invitation; null if there is none.</summary>
    /// <exception cref="IOException">The file invites to another server.</exception>
    public string? FindDoor(string path) => (string?)ReadInvitation(path)[nameof(DeploymentFile.ApiHost)];

    /// <summary>
    /// The address that the host has chosen, now or at an earlier start. This computer's own addresses may change, so they are only chosen for
    /// now.
    /// </summary>
    /// <param name="address">Null for the earlier choice.</param>
    public string? ChooseAddress(string? address)
    {
        if (address is null)
        {
            return File.Exists(_addressFile) ? File.ReadAllText(_addressFile) : null;
        }

        if (OwnAddresses.Find().Contains(address))
        {
            File.Delete(_addressFile);
        }
        else
        {
            OwnerFile.Write(_addressFile, address);
        }

        return address;
    }

    public void Dispose()
    {
        Certificate.Dispose();
        _lock.Dispose();
    }

    /// <summary>Without its private key, as clients read it.</summary>
    private string CertificateText => Convert.ToBase64String(Certificate.Export(X509ContentType.Cert));

    private JObject Describe(string host) => JObject.FromObject(
        new DeploymentFile(host, host, "Desktop", host, CertificateText, Keys));

    /// <summary>Empty if there is none, or no readable one.</summary>
    private JObject ReadInvitation(string path)
    {
        if (!File.Exists(path))
        {
            return [];
        }

        try
        {
            var invitation = JObject.Parse(File.ReadAllText(path));
            if ((string?)invitation[nameof(DeploymentFile.Certificate)] == CertificateText)
            {
                return invitation;
            }

            if (!HasLostKeys)
            {
                throw new IOException($"{path} invites to another server. Move it away, or name another file with --invitation FILE.");
            }

            // Probably this server's own, from before it lost its certificate.
            File.Move(path, Path.ChangeExtension(path, ".old.invitation"), overwrite: true);
            return [];
        }
        catch (JsonException)
        {
            OwnerFile.PutAside(path);
            return [];
        }
    }

    /// <summary>Returns null while another server uses the folder.</summary>
    private static FileStream? TryLock(string folder)
    {
        const int lockedOnUnix = 11;
        const int lockedOnWindows = unchecked((int)0x80070020);
        try
        {
            return new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error) when (error.HResult is lockedOnUnix or lockedOnWindows)
        {
            return null;
        }
    }

    private static KeyTexts NewKeys() => new(NewKey(14), NewKey(14), NewKey(15), NewKey(15), NewKey(22));

    private static string NewKey(int length) => RandomNumberGenerator.GetString(KeyLetters, length);

    private KeyTexts? ReadKeys() => Read(
        _deploymentFile,
        path => JsonConvert.DeserializeObject<DeploymentFile>(File.ReadAllText(path))?.Keys is { } keys && IsWhole(keys)
            ? keys
            : throw new JsonException("It has no keys."));

    private static bool IsWhole(KeyTexts keys) =>
        !new[] { keys.RequestKey, keys.RequestVector, keys.ResponseKey, keys.ResponseVector, keys.PrivateKey }.Any(string.IsNullOrEmpty);

    private X509Certificate2 OwnCertificate(string path)
    {
        var certificate = Read(path, file => X509CertificateLoader.LoadPkcs12FromFile(file, null));
        if (certificate is null)
        {
            using var made = MakeCertificate();
            WriteTwice(path, made.Export(X509ContentType.Pfx));
            certificate = X509CertificateLoader.LoadPkcs12FromFile(path, null);
        }

        return certificate;
    }

    /// <summary>New keys would lock out all other machines, so there is a second file in case one is damaged.</summary>
    private static void WriteTwice(string path, byte[] content)
    {
        OwnerFile.Write(path, content);
        OwnerFile.Write(SecondOf(path), content);
    }

    private static string SecondOf(string path) => path + ".copy";

    /// <summary>Reads the file or its copy. Damaged ones are renamed; null when there is no good one.</summary>
    /// <exception cref="IOException">The disk can't read one of them, which may be good, and the other isn't.</exception>
    private static T? Read<T>(string path, Func<string, T> read)
        where T : class
    {
        IOException? unreadable = null;
        foreach (var file in new[] { path, SecondOf(path) }.Where(File.Exists))
        {
            T content;
            byte[] bytes;
            try
            {
                (content, bytes) = (read(file), File.ReadAllBytes(file));
            }
            catch (Exception fault) when (fault is JsonException or CryptographicException)
            {
                OwnerFile.PutAside(file);
                continue;
            }
            catch (IOException fault)
            {
                unreadable = fault;
                continue;
            }

            WriteTwice(path, bytes);
            return content;
        }

        return unreadable is null ? null : throw new IOException(unreadable.Message, unreadable);
    }

    private static X509Certificate2 MakeCertificate()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=Quillmoor local server", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        names.AddIpAddress(IPAddress.Loopback);
        names.AddDnsName("localhost");
        request.CertificateExtensions.Add(names.Build());
        var now = DateTimeOffset.UtcNow;
        return request.CreateSelfSigned(now.AddDays(-1), now.AddYears(CertificateYears));
    }

    /// <summary>The members of the client's deployment, with the same names.</summary>
    private sealed record DeploymentFile(
        string ApiHost, string ContentHost, string ContentPlatform, string ReplayHost, string Certificate, KeyTexts Keys);
}
