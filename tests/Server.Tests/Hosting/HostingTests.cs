using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>What somebody needs who runs the server for friends.</summary>
public sealed class HostingTests : IAsyncLifetime
{
    private readonly ServerFixture _fixture = new();
    private readonly List<string> _told = [];
    private IReadOnlyList<string> _addresses = [];

    private string File => Path.Combine(_fixture.Data, "friends.invitation");

    public Task InitializeAsync() => _fixture.InitializeAsync();

    public Task DisposeAsync() => _fixture.DisposeAsync();

    [Fact]
    public async Task The_invitation_follows_the_computers_address()
    {
        var invitation = new Invitation(_fixture.Server.Installation, File, () => _addresses, 7443, _told.Add);
        foreach (var (addresses, expected, lines) in new (string[], string?, int)[]
        {
            ([], null, 1), ([], null, 0), (["192.0.2.7", "192.0.2.8"], "192.0.2.7:7443", 5), (["192.0.2.8", "192.0.2.7"], "192.0.2.7:7443", 0),
            ([], "192.0.2.7:7443", 0), (["2001:db8::20"], "[2001:db8::20]:7443", 1)
        })
        {
            _addresses = addresses;
            _told.Clear();
            invitation.Refresh();
            Assert.Equal(lines, _told.Count);
            Assert.Equal(expected, System.IO.File.Exists(File) ? (string?)(await Read())["ApiHost"] : null);
        }
    }

    [Fact]
    public async Task The_next_starts_keep_the_address_or_say_that_it_has_changed()
    {
        foreach (var (addresses, expected, hasChanged) in new (string[], string, bool)[]
        {
            (["192.0.2.7"], "192.0.2.7:7443", false), (["192.0.2.8", "192.0.2.7"], "192.0.2.7:7443", false),
            (["192.0.2.8"], "192.0.2.8:7443", true)
        })
        {
            _told.Clear();
            new Invitation(_fixture.Server.Installation, File, () => addresses, 7443, _told.Add).Refresh();
            Assert.Equal(expected, (await Read())["ApiHost"]);
            Assert.Equal(hasChanged, _told.Exists(line => line.Contains("changed")));
        }

        Assert.Null(_fixture.Server.Installation.ChooseAddress(null));
        _fixture.Server.Installation.ChooseAddress("friend.example");
        await _fixture.Restart();
        Assert.Equal("friend.example", _fixture.Server.Installation.ChooseAddress(null));

        if (OwnAddresses.Find() is [var own, ..])
        {
            _fixture.Server.Installation.ChooseAddress(own);
            Assert.Null(_fixture.Server.Installation.ChooseAddress(null));
        }
    }

    [Fact]
    public async Task Players_without_their_certificate_are_noticed_and_the_old_invitation_is_replaced()
    {
        Assert.False(_fixture.Server.Installation.HasLostKeys);
        _fixture.Server.Installation.WriteInvitation(File, "192.0.2.7:7443");
        await _fixture.Restart(() => Directory.GetFiles(_fixture.Data, "certificate.pfx*").ToList().ForEach(System.IO.File.Delete));

        Assert.True(_fixture.Server.Installation.HasLostKeys);
        _fixture.Server.Installation.WriteInvitation(File, "192.0.2.8:7443");
        Assert.Equal("192.0.2.8:7443", (await Read())["ApiHost"]);
    }

    [Fact]
    public async Task An_invitation_keeps_its_owners_settings_and_never_replaces_anothers()
    {
        var installation = _fixture.Server.Installation;
        await AddTo(Path.Combine(_fixture.Data, "deployment.json"), "SupportMail", "help@example.org");
        installation.WriteInvitation(File, "192.0.2.7:7443");
        await AddTo(File, "SignInPort", 8081);
        installation.WriteInvitation(File, "192.0.2.8:7443");
        var written = await Read();
        Assert.Equal(("192.0.2.8:7443", "help@example.org", 8081), (written["ApiHost"], written["SupportMail"], written["SignInPort"]));

        await AddTo(File, "Certificate", "another");
        Assert.Throws<IOException>(() => installation.WriteInvitation(File, "192.0.2.9:7443"));
        Assert.Equal("192.0.2.8:7443", (await Read())["ApiHost"]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task The_host_moves_and_deletes_accounts(bool isRunning)
    {
        using var rita = await _fixture.NewPlayer();
        using var tam = await _fixture.NewPlayer("Tam");
        await rita.Befriend(tam);
        await rita.Call("UserDeck", ("mod", "Name"), ("bdeck", 0), ("id", Base64Url.StrEncode("Ritas mice")));
        var code = (string)(await rita.Call("LoadUser"))["m_UserCode"]!;
        var held = await rita.Call(
            "Competitions", ("mod", "Create"), ("cmp_start_time", 0), ("cmp_during", 1), ("cmp_player_num", 8), ("cmp_total", 0), ("id", 0), ("tp", 0));
        var competition = (int)held["m_CompetitionsData"]!["m_Competitions"]!["m_CompetitionsID"]!;
        await tam.Call("Competitions", ("mod", "Participation"), ("id", competition), ("tp", 0));
        await _fixture.Server.DisposeAsync();
        await using var server = isRunning
            ? await GameServer.Start(new ServerOptions { Data = _fixture.Data, Content = _fixture.Content, Port = 0, Invitation = File })
            : null;

        var words = (await HostOrders.Give(_fixture.Data, new HostOrder(IsRemoval: false, code.ToLowerInvariant()))).Split(' ', ',', '.');
        var (id, password) = (words[Array.IndexOf(words, "ID") + 1], words[Array.IndexOf(words, "password") + 1]);
        Assert.Contains("Rita", await HostOrders.Give(_fixture.Data, new HostOrder(IsRemoval: true, code)));

        // A damaged file is replaced from the newest copy.
        using (var copy = new Database(new DatabaseCopies(Path.Combine(_fixture.Data, "copies")).Files.First()))
        {
            Assert.Equal([tam.UserID], copy.Query($"SELECT id FROM players WHERE id >= {PlayerStore.FirstID}", row => row.GetInt32(0)));
        }

        Assert.Contains("Nobody", await HostOrders.Give(_fixture.Data, new HostOrder(IsRemoval: true, code)));
        foreach (var file in Directory.GetFiles(_fixture.Data, "players.db*"))
        {
            Assert.Equal(-1, System.IO.File.ReadAllBytes(file).AsSpan().IndexOf("Ritas mice"u8));
        }

        await (server?.DisposeAsync() ?? ValueTask.CompletedTask);
        await _fixture.Restart();
        using var device = _fixture.NewClient();
        Assert.Equal(0, (await device.Call("Signup", ("mod", "Transfer"), ("uid", id), ("cid", password)))["m_UserID"]);
        Assert.Equal(0, (await device.Call("Signup", ("mod", "Check"), ("uid", rita.UserID), ("cid", rita.ConnectionID)))["m_UserID"]);
        Assert.Equal(tam.UserID, (await device.Call("Signup", ("mod", "Check"), ("uid", tam.UserID), ("cid", tam.ConnectionID)))["m_UserID"]);

        // Their competition goes on with another host.
        (device.UserID, device.ConnectionID) = (tam.UserID, tam.ConnectionID);
        _fixture.Clock.Now += TimeSpan.FromHours(2);
        await device.Login();
        var now = await device.Call("Competitions", ("mod", "UserParticipation"), ("id", tam.UserID), ("tp", 1));
        Assert.Equal(tam.UserID, now["m_CompetitionsData"]!["m_Competitions"]!["m_UserID"]);

        // The answers that Tam was given are kept for an hour.
        code = (string)(await device.Call("LoadUser"))["m_UserCode"]!;
        await _fixture.Server.DisposeAsync();
        Assert.Equal(-1, System.IO.File.ReadAllBytes(PlayersFile.In(_fixture.Data)).AsSpan().IndexOf("\"Rita\""u8));

        // Nobody gets the ID of a deleted player.
        await HostOrders.Give(_fixture.Data, new HostOrder(IsRemoval: true, code));
        await _fixture.Restart();
        using var next = await _fixture.NewPlayer("Birk");
        Assert.True(next.UserID > tam.UserID);
    }

    [Theory]
    [InlineData("friend.example", true)]
    [InlineData("2001:db8::20", true)]
    [InlineData("[2001:db8::20]", true)]
    [InlineData("friend.example:9000", false)]
    [InlineData("https://friend.example", false)]
    public void An_address_that_would_lead_nowhere_is_refused(string address, bool isGood) =>
        Assert.Equal(isGood, ServerOptions.Read(["--address", address], out _) is not null);

    [Fact]
    public async Task A_game_that_starts_right_after_a_crash_waits_for_the_old_server()
    {
        var next = GameServer.Start(new ServerOptions { Data = _fixture.Data, Content = _fixture.Content, Port = 0, WithParent = true });
        await Task.WhenAny(next, Task.Delay(300));
        await _fixture.Server.DisposeAsync();
        await (await next).DisposeAsync();
    }

    private static async Task AddTo(string path, string name, JToken value)
    {
        var content = JObject.Parse(await System.IO.File.ReadAllTextAsync(path));
        content[name] = value;
        await System.IO.File.WriteAllTextAsync(path, content.ToString());
    }

    private async Task<JObject> Read() => JObject.Parse(await System.IO.File.ReadAllTextAsync(File));
}
