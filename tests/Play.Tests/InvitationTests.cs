using System.Diagnostics;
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
}
