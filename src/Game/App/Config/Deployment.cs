using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Newtonsoft.Json;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Which servers the game talks to, and the secrets it shares with them. Belongs to an installation, not to the program: it is read from
/// a file that the local server writes when it is first started, or that an operator hands out.
/// </summary>
public sealed class Deployment
{
    /// <summary>Host and path without scheme, such as "127.0.0.1:7443".</summary>
    public string ApiHost { get; set; } = "";

    public string ContentHost { get; set; } = "";

    /// <summary>The content server's folder for systems that have no name of their own there.</summary>
    public string ContentPlatform { get; set; } = "Desktop";

    public string ReplayHost { get; set; } = "";

    public string SupportMail { get; set; } = "";

    /// <summary>Accounts elsewhere that players can link. Of those that aren't set, nothing shows in the game.</summary>
    public OutsideService SocialService { get; set; } = new();

    public OutsideService VideoService { get; set; } = new();

    public OutsideService GamesService { get; set; } = new();

    /// <summary>The port of this machine to which the browser brings their answers; the services have to know it.</summary>
    public int SignInPort { get; set; } = 8080;

    /// <summary>A certificate to trust besides those of the system, for a server of one's own, in base64.</summary>
    public string Certificate { get; set; } = "";

    public KeyTexts Keys { get; set; } = new("", "", "", "", "");

    public static Deployment Current { get; private set; } = new();

    /// <summary>
    /// A server of one's own takes a moment to start, also when it has fallen and comes back. The game goes on meanwhile, and talks to
    /// nobody before this is over.
    /// </summary>
    public static Task Arrival { get; set; } = Task.CompletedTask;

    /// <summary>
    /// The game has brought its own server: nobody else plays there, and no other computer finds the player's game there.
    /// </summary>
    public static bool IsPrivate { get; set; }

    /// <summary>Takes the deployment of this process from a file.</summary>
    /// <exception cref="InvalidOperationException">Nobody can play with such a file.</exception>
    public static void Load(string path)
    {
        Current = Read(path);
        Web.OwnCertificate = Current.Certificate.Length > 0 ? Current.ReadCertificate() : null;
        AppConfig.UseDeployment(Current);
    }

    /// <summary>
    /// Reads what somebody hands out who lets others play on their computer. Nobody could trust a server without a certificate.
    /// </summary>
    /// <exception cref="InvalidOperationException">It is damaged.</exception>
    public static Deployment ReadInvitation(string path)
    {
        var invitation = Read(path);
        invitation.ReadCertificate().Dispose();
        return invitation;
    }

    /// <summary>On every server one is another player, so each has a folder.</summary>
    public string GetFolder() => Convert.ToHexStringLower(SHA256.HashData(Convert.FromBase64String(Certificate)))[..16];

    private static Deployment Read(string path)
    {
        try
        {
            return JsonConvert.DeserializeObject<Deployment>(File.ReadAllText(path))
                is { ApiHost.Length: > 0, Certificate: not null, Keys: not null } whole
                ? whole
                : throw Damaged(path);
        }
        catch (JsonException)
        {
            throw Damaged(path);
        }
    }

    private X509Certificate2 ReadCertificate()
    {
        try
        {
            return X509CertificateLoader.LoadCertificate(Convert.FromBase64String(Certificate));
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            throw new InvalidOperationException("The invitation has no certificate by which the game could trust the server. Ask for a new one.");
        }
    }

    private static InvalidOperationException Damaged(string path) =>
        new($"{Path.GetFileName(path)} is damaged or no invitation at all. Ask for a new one.");
}
