using System.Net;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class EnvelopeTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    /// <summary>Reading it fails as on a damaged part of a disk.</summary>
    private const string Unreadable = "/proc/self/mem";

    [Fact]
    public async Task A_client_boots_and_loads_all_tables()
    {
        using var client = fixture.NewClient();
        var redirect = await client.Call("Boot", ("mod", "RedirectCheck"), ("bid", 20018), ("os", 1), ("build", 1));
        var boot = await client.Call("LoadData", ("mod", "M_MASTER_BOOT"));
        var settings = await client.Call("LoadData", ("mod", "M_SETTING_JSON"));
        var gallery = await client.Call("LoadData", ("mod", "M_UNIT_BOOT"));

        Assert.Equal(0, redirect["m_RedirectData"]!["m_ID"]!.Value<int>());
        Assert.NotEmpty(boot["M_ITEM"]!);
        Assert.Contains(settings["M_SETTING_JSON"]!, table => table["m_Label"]!.ToString() == "M_SKILL_DATA");
        Assert.IsType<JArray>(gallery["TABLE_LIST"]);
    }

    [Fact]
    public async Task Every_answer_has_the_time_and_the_revision()
    {
        using var client = fixture.NewClient();
        var first = await client.Send(client.Body("Boot", ("mod", "RedirectCheck")));
        var refused = await client.Send(client.Body("Nothing"));

        Assert.Equal("2026-05-20 12:00:00", first.Status.DateTime);
        Assert.Equal("2026-05-20 12:00:00", refused.Status.DateTime);
        Assert.NotEqual(0, first.Status.CASH_CTRL_VER);
        Assert.Equal(first.Status.CASH_CTRL_VER, refused.Status.CASH_CTRL_VER);
    }

    /// <summary>A client that others have written compares the server's revision with its own, and ends if that is older.</summary>
    [Fact]
    public async Task Only_clients_of_this_game_are_told_how_new_the_server_is()
    {
        using var client = fixture.NewClient();
        foreach (var (revision, isTold) in new[] { (20018, false), (50019, true), (VersionManager.Date - 1, true) })
        {
            var boot = await client.Send(client.Body("Boot", ("mod", "RedirectCheck"), ("bid", revision)));
            Assert.Equal(isTold ? VersionManager.Date : 0, boot.Status.CASH_CTRL_SRC);
        }

        Assert.Equal(0, (await client.Send(client.Body("LoadData", ("mod", "M_UNIT_BOOT")))).Status.CASH_CTRL_SRC);
    }

    [Fact]
    public async Task Malformed_requests_are_refused_with_a_text_and_the_server_goes_on()
    {
        using var client = fixture.NewClient();
        var body = client.Body("Boot", ("mod", "RedirectCheck"));
        ServerAnswer[] answers =
        [
            await client.Send(body, digest: "0123456789ABCDEF0123456789ABCDEF"),
            await client.Send(client.Body("Boot", ("mod", "Unknown"))),
            await client.SendForm("not base64!", "key", "digest"),
            await client.SendForm("", "key", "digest"),
            await client.SendForm(new string('A', ApiEndpoint.LongestBody + 1), "key", "digest"),
            await client.Send(client.Body("Boot", [("mod", "RedirectCheck"), .. Enumerable.Range(0, 100).Select(i => ($"more{i}", (object)i))]))
        ];

        Assert.All(answers, answer => Assert.Equal((int)eRefusal.UNVERIFIED, answer.Status.statusCode));
        Assert.All(answers, answer => Assert.NotEqual("", answer.Status.dispMessage));
        await client.Call("Boot", ("mod", "RedirectCheck"));
    }

    [Fact]
    public async Task A_compressed_request_cannot_exhaust_the_memory()
    {
        const int megabyte = 1024 * 1024;
        var keys = fixture.Server.Installation.Keys;
        var cipher = new WideRijndael(AppCrypt.GetMd5Hash(keys.RequestKey), AppCrypt.GetMd5Hash(keys.RequestVector));
        var packed = Convert.ToBase64String(cipher.Encrypt(Packing.Gzip(new byte[60 * megabyte])));
        using var client = fixture.NewClient();
        var before = GC.GetTotalAllocatedBytes();
        Assert.Equal((int)eRefusal.UNVERIFIED, (await client.SendForm(Uri.EscapeDataString(packed), "key", "digest")).Status.statusCode);
        Assert.InRange(GC.GetTotalAllocatedBytes() - before, 0, 10 * megabyte);
    }

    [Fact]
    public async Task A_locked_database_is_reported_at_once_in_the_players_language()
    {
        using var client = await fixture.NewPlayer();
        await using var database = new SqliteConnection($"Data Source={Path.Combine(fixture.Data, "players.db")};Pooling=False");
        database.Open();
        await using (database.BeginTransaction())
        {
            var answer = await client.Send(client.Body("LoadUser"));
            Assert.Equal(((int)eRefusal.FAILED, "Failed"), (answer.Status.statusCode, answer.Status.dispMessage));
        }

        await client.Call("LoadUser");
    }

    [Fact]
    public async Task Only_one_server_runs_in_a_folder()
    {
        await Assert.ThrowsAsync<IOException>(fixture.StartAnother);
        Assert.Contains(fixture.Server.Host, await File.ReadAllTextAsync(Path.Combine(fixture.Data, "deployment.json")));
    }

    [Fact]
    public async Task Starting_on_a_port_in_use_names_the_option_to_change()
    {
        var options = new ServerOptions { Data = Path.Combine(fixture.Data, "other"), Port = fixture.Server.Port };
        var refusal = await Assert.ThrowsAsync<IOException>(() => GameServer.Start(options));
        Assert.Contains("--port", refusal.Message);
    }

    /// <summary>The disk may read them again later, and new ones would lock out everybody.</summary>
    [Fact]
    public async Task Keys_that_the_disk_cant_read_are_not_replaced_while_their_copy_is_damaged()
    {
        var folder = Path.Combine(fixture.Data, "withheld");
        (await Installation.Open(folder)).Dispose();
        var path = Path.Combine(folder, "deployment.json");
        File.Delete(path);
        File.CreateSymbolicLink(path, Unreadable);
        await File.WriteAllTextAsync(path + ".copy", "{ half of");

        await Assert.ThrowsAsync<IOException>(() => Installation.Open(folder));
        Assert.Equal(Unreadable, new FileInfo(path).LinkTarget);
    }

    [Theory]
    [InlineData("")]
    [InlineData("deployment.json certificate.pfx")]
    [InlineData("deployment.json.copy certificate.pfx.copy")]
    [InlineData("deployment.json", """{ "Keys": { "RequestKey": "", "PrivateKey": "" } }""")]
    [InlineData("deployment.json certificate.pfx", Unreadable)]
    [InlineData("deployment.json.copy certificate.pfx.copy", Unreadable)]
    public async Task Keys_certificate_and_owner_settings_survive_restarts_and_damage(string damaged, string rest = "{ half of")
    {
        const string mail = "help@example.org";
        var path = Path.Combine(fixture.Data, "deployment.json");
        var (keys, certificate) = (fixture.Server.Installation.Keys, fixture.Server.Installation.Certificate.Thumbprint);
        await File.WriteAllTextAsync(path, new JObject(JObject.Parse(await File.ReadAllTextAsync(path))) { ["SupportMail"] = mail }.ToString());
        await fixture.Restart();
        await fixture.Restart(() =>
        {
            foreach (var file in damaged.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => Path.Combine(fixture.Data, name)))
            {
                File.Delete(file);
                if (rest == Unreadable)
                {
                    File.CreateSymbolicLink(file, Unreadable);
                }
                else
                {
                    File.WriteAllText(file, rest);
                }
            }
        });

        Assert.Equal(keys, fixture.Server.Installation.Keys);
        Assert.Equal(certificate, fixture.Server.Installation.Certificate.Thumbprint);
        var deployment = JObject.Parse(await File.ReadAllTextAsync(path));
        Assert.Equal(mail, deployment["SupportMail"]);
        Assert.Equal(fixture.Server.Host, deployment["ApiHost"]!.ToString());
        Assert.Equal(keys.PrivateKey, deployment["Keys"]!["PrivateKey"]!.ToString());
        Assert.Equal(fixture.Server.Installation.Certificate.RawData, Convert.FromBase64String(deployment["Certificate"]!.ToString()));
    }

    [Theory]
    [InlineData("qmgame-prod/Windows/ablist.ini?d=20260520", HttpStatusCode.OK)]
    [InlineData("qmgame-prod/Desktop/ablist.ini", HttpStatusCode.OK)]
    [InlineData("qmgame-prod/movie/unit_000020_skill.mp4", HttpStatusCode.OK)]
    [InlineData("qmgame-prod/movie/unit_000021_skill.mp4", HttpStatusCode.NotFound)]
    [InlineData("qmgame-prod/Desktop/missing.v00001.bin", HttpStatusCode.NotFound)]
    [InlineData("qmgame-prod/Desktop/%2e%2e%2fdata%2fdeployment.json", HttpStatusCode.NotFound)]
    [InlineData("qmgame-prod/Public/missing.png", HttpStatusCode.NotFound)]
    public async Task Only_bundles_and_films_are_served_and_for_every_system(string path, HttpStatusCode expected)
    {
        const string content = "revision,42\n";
        await File.WriteAllTextAsync(Path.Combine(fixture.Bundles, "ablist.ini"), content);
        var films = Directory.CreateDirectory(Path.Combine(fixture.Bundles, "movie")).FullName;
        await File.WriteAllTextAsync(Path.Combine(films, "unit_000020_skill.mp4"), content);
        using var client = fixture.NewClient();
        using var response = await client.Http.GetAsync(path);

        Assert.Equal(expected, response.StatusCode);
        if (expected == HttpStatusCode.OK)
        {
            Assert.Equal(content.Length, response.Content.Headers.ContentLength);
        }
    }
}
