/*
 * Links an account of an outside service in one run of the game, then checks that a second run
 * offers it on the title. The constructor rewrites the machine's deployment file before either
 * run, so that sign-in, API and page requests all go to the local AccountService.
 */
using Newtonsoft.Json.Linq;

namespace Quillmoor.Play.Tests;

/// <summary>Accounts of outside services, linked in the desktop's browser.</summary>
public sealed class AccountTests : IDisposable
{
    private readonly Machine _machine = new() { Locale = "en_GB.UTF-8" };
    private readonly AccountService _service;

    public AccountTests()
    {
        // Needs the machine's server data, which exists by now because field initialisers run
        // before this body.
        _service = new AccountService(_machine.ServerData);
        var deployment = JObject.Parse(File.ReadAllText(_machine.Deployment));
        deployment["SignInPort"] = _service.ReturnPort;
        deployment["SocialService"] = new JObject
        {
            ["ClientId"] = "game", ["ClientSecret"] = "secret", ["SignInHost"] = _service.Host, ["ApiHost"] = _service.Host, ["PageHost"] = _service.Host,
        };
        // Keys other than the two set above are written back as they were read.
        File.WriteAllText(_machine.Deployment, deployment.ToString());
    }

    public void Dispose()
    {
        _service.Dispose();
        _machine.Dispose();
    }

    [PlayFact]
    public void A_linked_account_can_be_viewed_on_the_title()
    {
        _machine.Play(game =>
        {
            game.GoHome("Rita");
            game.Tap("Content/Player");
            game.Tap("Btn_SocialSetting");
            game.Tap("Btn_Linked");
            game.Read("Your account is now linked!");
        });
        // No linking steps here: the button has to come from what the first run left behind.
        _machine.Play(game => game.See("Btn_Account"));
    }
}
