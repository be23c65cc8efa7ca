using System.Security.Cryptography.X509Certificates;
using Newtonsoft.Json.Linq;

namespace Quillmoor.Play.Tests;

public sealed class InvitationTests
{
    [PlayFact(NeedsTwoNetworks = true)]
    public void A_guest_on_another_computer_plays_on_the_inviting_server()
    {
        using var networks = new TwoNetworks();
        using var server = new HostedServer(networks);
        using var guest = Guest(networks, server);
        guest.Play(game =>
        {
            game.SignUp("Rita");
            game.EnterHome();
            game.Tap("Btn_Arena");
            game.WaitForScene("Battle");
        });
    }

    [PlayFact(NeedsTwoNetworks = true)]
    public void Whoever_has_the_older_version_is_asked_to_update()
    {
        using var networks = new TwoNetworks();
        using var newer = new HostedServer(networks, versionsAhead: 1);
        using var older = new HostedServer(networks, versionsAhead: -1);
        using var olderGuest = Guest(networks, newer);
        using var newerGuest = Guest(networks, older);
        olderGuest.Play(game =>
        {
            game.Read("アップデートしてからお楽しみください");
            game.Tap("Btn_Update");
            game.Read("git pull");
        });

        newerGuest.Play(game => game.Read("このサーバーのバージョンが古いため"));
        Assert.Contains("Please update it", older.Stop());
    }

    [PlayFact]
    public void Whoever_opens_a_new_invitation_while_the_old_one_gets_no_answer_can_go_on()
    {
        using var friend = new Machine();
        var invitation = Path.GetTempFileName();
        var old = JObject.Parse(File.ReadAllText(friend.Deployment));
        old["ApiHost"] = "127.0.0.1:1";
        File.WriteAllText(invitation, old.ToString());
        using var guest = new Machine([], invitation);
        guest.Play(game =>
        {
            game.Read("サーバーから返事がありません");
            File.Copy(friend.Deployment, invitation, overwrite: true);
            guest.OpenLink("");
            game.Tap("Btn_OK_Page");
            game.SignUp("Rita");
        });
        File.Delete(invitation);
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
            guest.Play(game => game.Read("別のサーバーが動いています"));
        }
        finally
        {
            Environment.SetEnvironmentVariable("SSL_CERT_FILE", null);
            File.Delete(authorities);
            File.Delete(invitation);
        }
    }

    private static Machine Guest(TwoNetworks networks, HostedServer server) => new(["ip", "netns", "exec", networks.Guest], server.Invitation);
}
