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

    public string VideoClientId { get; set; } = "";

    public string VideoClientSecret { get; set; } = "";

    /// <summary>Path of a certificate to trust besides those of the system, for a server of one's own.</summary>
    public string Certificate { get; set; } = "";

    public KeyTexts Keys { get; set; } = new("", "", "", "", "");

    public static Deployment Current { get; private set; } = new();

    /// <summary>Takes the deployment of this process from a file.</summary>
    public static void Load(string path)
    {
        Current = JsonConvert.DeserializeObject<Deployment>(File.ReadAllText(path)) ?? throw new JsonException($"{path} is empty.");
        if (Current.Certificate.Length > 0)
        {
            Web.OwnCertificate = X509CertificateLoader.LoadCertificateFromFile(Current.Certificate);
        }

        AppConfig.UseDeployment(Current);
    }
}
