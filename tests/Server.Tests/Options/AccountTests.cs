namespace Quillmoor.Server.Tests;

public class AccountTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task An_account_moves_to_another_device_once()
    {
        using var old = await fixture.NewPlayer("Mover");
        var ticket = await old.Call("UserProfile", ("mod", "m_Transfer"));
        string Copied(string name) => ticket[name]!.ToString().ToLowerInvariant() + ", ";
        (string, object)[] transfer = [("mod", "Transfer"), ("uid", Copied("m_TransferID")), ("cid", Copied("m_TransferPass"))];

        // The answer may be lost, and with it the account's new secret.
        await fixture.NewClient().Call("Signup", transfer);
        using var device = fixture.NewClient();
        device.Take(await device.Call("Signup", transfer));
        Assert.Equal(old.UserID, device.UserID);
        Assert.Equal("Mover", (await device.Login())["m_T_USER_PROFILE"]!["m_DisplayName"]);

        Assert.Equal((int)eRefusal.OTHER_DEVICE, await old.Refusal("LoadUser"));
        Assert.Equal(0, (await fixture.NewClient().Call("Signup", transfer))["m_UserID"]);
    }
}
