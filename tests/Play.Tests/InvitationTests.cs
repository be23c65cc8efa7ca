using System.Diagnostics;
using System.Security.Cryptography.X509Certificates;
using Newtonsoft.Json.Linq;
using Quillmoor.Game;

namespace Quillmoor.Play.Tests;

public sealed class InvitationTests
{
    [PlayFact(NeedsTwoNetworks = true)]
    public void A_guest_on_another_computer_plays_on_the_inviting_server()
    {
        var folder = Directory.CreateTempSubdirectory("quillmoor-host-");
        using var networks = new TwoNetworks();
        using var server = Process.Start(new ProcessStartInfo("ip",
        [
            "netns", "exec", networks.Host, Folders.FindUp("src/Server/bin/Release/net10.0/Quillmoor.Server"),
            "--data", Path.Combine(folder.FullName, "data"), "--content", Folders.FindUp("content"),
            "--bundles", Path.Combine(Folders.Packaged, "..", "bundles"), "--port", "0", "--with-parent", "--no-lessons",
            "--invitation", Path.Combine(folder.FullName, "invitation"), "--address", TwoNetworks.HostAddress
        ])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        try
        {
            Assert.StartsWith("Ready", server.StandardOutput.ReadLine(), StringComparison.Ordinal);
            using var guest = new Machine(["ip", "netns", "exec", networks.Guest], Path.Combine(folder.FullName, "invitation"));
            guest.Play(game =>
            {
                game.SignUp("Rita");
                game.GoHomeWithoutDownload();
                game.Tap("Btn_Arena");
                game.WaitForScene("Battle");
            });
        }
        finally
        {
            server.StandardInput.Close();
            server.WaitForExit();
            folder.Delete(recursive: true);
        }
    }

    /// <summary>The stranger has copied a friend's certificate into an invitation to their own server, which every browser would trust.</summary>
    [PlayFact]
    public void A_forged_invitation_leads_no_account_to_a_stranger()
    {
        using var friend = new Machine();
        using var stranger = new Machine();
        var invitation = Path.GetTempFileName();
        var authorities = Path.GetTempFileName();
        File.Copy(friend.Deployment, invitation, overwrite: true);
        using var guest = new Machine([], invitation);
        guest.Play(game => game.SignUp("Rita"));

        var forged = JObject.Parse(File.ReadAllText(stranger.Deployment));
        using var certificate = X509CertificateLoader.LoadCertificate(Convert.FromBase64String((string)forged["Certificate"]!));
        File.WriteAllText(authorities, certificate.ExportCertificatePem());
        forged["Certificate"] = JObject.Parse(File.ReadAllText(friend.Deployment))["Certificate"];
        File.WriteAllText(invitation, forged.ToString());
        Environment.SetEnvironmentVariable("SSL_CERT_FILE", authorities);
        try
        {
            guest.Play(game => game.Read("別のサーバーが答えています"));
        }
        finally
        {
            Environment.SetEnvironmentVariable("SSL_CERT_FILE", null);
            File.Delete(authorities);
            File.Delete(invitation);
        }
    }
}
