using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Newtonsoft.Json;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The servers the game uses, and the secrets it shares with them. This belongs to an installation, not to the program: it is read from a
/// file that the local server writes when it is first started, or that an operator provides.
/// </summary>
public sealed class Deployment
{
    /// <summary>Host and path without scheme, such as "127.0.0.1:7443".</summary>
    public string ApiHost { get; set; } = "";

    public string ContentHost { get; set; } = "";

    /// <summary>The content server's folder for systems without a folder of their own.</summary>
    public string ContentPlatform { get; set; } = "Desktop";

    public string ReplayHost { get; set; } = "";

    public string SupportMail { get; set; } = "";

    /// <summary>External accounts that players can link. Services that aren't configured are hidden in the game.</summary>
    public OutsideService SocialService { get; set; } = new();

    public OutsideService VideoService { get; set; } = new();

    public OutsideService GamesService { get; set; } = new();

    /// <summary>The local port to which the browser is redirected after signing in; it must be registered with the services.</summary>
    public int SignInPort { get; set; } = 8080;

    /// <summary>A certificate to trust besides the system's, for a self-hosted server, in base64.</summary>
    public string Certificate { get; set; } = "";

    public KeyTexts Keys { get; set; } = new("", "", "", "", "");

    public static Deployment Current { get; private set; } = new();

    /// <summary>
    /// Completes when the local server is ready, which takes a moment after each start or restart. The game runs in the meantime, but sends
    /// no requests.
    /// </summary>
    public static Task Arrival { get; set; } = Task.CompletedTask;

    /// <summary>Whether the game started its own server, which has no other players and can't be reached from other computers.</summary>
    public static bool IsPrivate { get; set; }

    /// <summary>Loads the deployment of this process from a file.</summary>
    /// <exception cref="InvalidOperationException">The file is invalid.</exception>
    public static void Load(string path)
    {
        Current = Read(path);
        Web.OwnCertificate = Current.Certificate.Length > 0 ? Current.ReadCertificate() : null;
        AppConfig.UseDeployment(Current);
    }

    /// <summary>
    /// Reads the invitation of a player who hosts a game. It must contain a certificate, or the server couldn't be trusted.
    /// </summary>
    /// <exception cref="InvalidOperationException">It is damaged.</exception>
    public static Deployment ReadInvitation(string path)
    {
        var invitation = Read(path);
        invitation.ReadCertificate().Dispose();
        return invitation;
    }

    /// <summary>The name of the server's folder; each server has its own, because players have a separate account on each.</summary>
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
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            throw new InvalidOperationException(SystemText.Of(
                $"{path} というファイルはありません。招待ファイルの場所をご確認ください。",
                $"There is no file {path}. Where is the invitation?"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            var text = SystemText.Of(
                $"{path} を読み込めません。持ち主に、招待ファイルのコピーをもらってください。",
                $"{path} can't be read. Ask whoever owns it for a copy.");
            throw new InvalidOperationException($"{text}\n\n{error.Message}");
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
            throw new InvalidOperationException(SystemText.Of(
                "この招待ファイルにはサーバーの証明書がありません。新しい招待ファイルをもらってください。",
                "The invitation has no certificate by which the game could trust the server. Ask for a new one."));
        }
    }

    private static InvalidOperationException Damaged(string path) =>
        new(SystemText.Of(
            $"{Path.GetFileName(path)} は壊れているか、招待ファイルではありません。新しい招待ファイルをもらってください。",
            $"{Path.GetFileName(path)} is damaged or no invitation at all. Ask for a new one."));
}
