using Microsoft.Extensions.Logging.Abstractions;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class TitleTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    /// <summary>They combine with the letter before them.</summary>
    private const string TenMarks = "\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301";

    [Fact]
    public async Task A_new_player_begins_with_units_deck_and_items_and_finds_them_again()
    {
        using var client = fixture.NewClient();
        Assert.Equal(0, (await client.Call("Signup", ("mod", "Check"), ("uid", 0), ("cid", "")))["m_UserID"]);

        var state = await client.Register("Rita & Co");
        Assert.True(client.UserID >= PlayerStore.FirstID);
        Assert.Equal("Rita & Co", state["m_T_USER_PROFILE"]!["m_DisplayName"]);
        Assert.Equal("[101,102,103,104,105,106,107,108]", state["m_T_DECK"]![0]!["m_UnitIDJson"]);
        Assert.Equal([1, 3, 5, 101, 102, 103, 104, 105, 106, 107, 108], state["m_T_UNIT"]!.Select(unit => (int)unit["m_UnitID"]!).Order());

        await fixture.Restart();
        using var again = fixture.NewClient();
        (again.UserID, again.ConnectionID) = (client.UserID, client.ConnectionID);
        Assert.Equal("Rita & Co", (await again.Login())["m_T_USER_PROFILE"]!["m_DisplayName"]);
    }

    [Theory]
    [InlineData("", eNameCheck.NULL)]
    [InlineData("\u200B\u200B", eNameCheck.BLANK)]
    [InlineData("\u3164", eNameCheck.BLANK)]
    [InlineData("elevenwords", eNameCheck.LIMIT)]
    [InlineData("e" + TenMarks + TenMarks + TenMarks + TenMarks, eNameCheck.LIMIT)]
    [InlineData("Sysadmin", eNameCheck.HIT)]
    [InlineData("<size=99>", eNameCheck.HIT)]
    [InlineData("Ri\u202Eta", eNameCheck.HIT)]
    [InlineData("Ri\u2028ta", eNameCheck.HIT)]
    public async Task A_refused_name_creates_no_account_and_renames_none(string name, eNameCheck expected)
    {
        using var client = fixture.NewClient();
        var refusal = await client.Call("Signup", ("mod", "Regist"), ("cid", ""), ("tp", 0), ("id", name));
        Assert.Equal((int)expected, refusal["m_NGWordCode"]);
        Assert.Equal(0, refusal["m_UserID"]);

        await client.Register("Rita");
        refusal = await client.Call("UserProfile", ("mod", "m_DisplayName"), ("id", Base64Url.StrEncode(name)));
        Assert.Equal((int)expected, refusal["m_NGWordCode"]);
        Assert.Equal("Rita", refusal["m_T_USER_PROFILE"]!["m_DisplayName"]);
    }

    [Fact]
    public async Task Only_the_latest_session_is_valid_and_no_guessed_one()
    {
        using var client = await fixture.NewPlayer();
        using var second = fixture.NewClient();
        (second.UserID, second.ConnectionID) = (client.UserID, client.ConnectionID);
        await second.Login();
        Assert.Equal((int)eRefusal.OTHER_DEVICE, await client.Refusal("LoadUser"));
        Assert.Equal(
            (int)eRefusal.OTHER_DEVICE, await client.Refusal("Signup", ("mod", "Check"), ("uid", client.UserID), ("cid", client.ConnectionID)));

        using var stranger = fixture.NewClient();
        Assert.Equal(0, (await stranger.Call("Signup", ("mod", "Check"), ("uid", client.UserID), ("cid", "guess")))["m_UserID"]);
        stranger.UserID = client.UserID;
        Assert.Equal((int)eRefusal.OTHER_DEVICE, await stranger.Refusal("Login"));

        // A lost answer is repeated, but not for a client that only knows the request's ID.
        var login = second.Body("Login");
        var session = (await second.Send(login)).Data;
        Assert.Equal(session, (await second.Send(login)).Data);
        login[AppConfigParam.SSID] = "guess";
        Assert.Equal((int)eRefusal.OTHER_DEVICE, (await stranger.Send(login)).Status.statusCode);
        second.Take(JObject.Parse(session));
        await second.Call("LoadUser");
    }

    [Fact]
    public async Task New_accounts_per_address_are_limited()
    {
        const int most = 60;
        using var database = new Database(":memory:");
        var desk = await OpenDesk(database);
        using var client = fixture.NewClient();
        for (var i = 0; i < most; i++)
        {
            await SignUp("203.0.113.7");
        }

        await Assert.ThrowsAsync<Refusal>(() => SignUp("203.0.113.7"));
        await SignUp("203.0.113.8");
        fixture.Clock.Now += TimeSpan.FromHours(1);
        await SignUp("203.0.113.7");

        Task SignUp(string address) =>
            desk.Answer(new ApiCall(client.Body("Signup", ("mod", "Regist"), ("cid", ""), ("tp", 1), ("id", "Rita")), address));
    }

    /// <summary>The player is told that the server is unreachable, and would repeat the action.</summary>
    [Fact]
    public async Task An_aborted_call_is_not_carried_out()
    {
        using var database = new Database(":memory:");
        var desk = await OpenDesk(database);
        using var client = fixture.NewClient();
        var call = client.Body("Signup", ("mod", "Regist"), ("cid", ""), ("tp", 1), ("id", "Rita"));
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => desk.Answer(new ApiCall(call, hungUp: new CancellationToken(canceled: true))));
        Assert.Null(await database.InTransaction(() => new PlayerStore(database).Find(PlayerStore.FirstID)));
        await desk.Answer(new ApiCall(call));
        Assert.NotNull(await database.InTransaction(() => new PlayerStore(database).Find(PlayerStore.FirstID)));
    }

    private Task<CallDesk> OpenDesk(Database database)
    {
        var tables = GameTables.Load(fixture.Content, fixture.Bundles, NullLogger.Instance);
        var replays = new ReplayFiles(database, fixture.Data);
        return database.InTransaction(() =>
            AllCalls.Open(database, tables, new NameCheck([]), replays, new Relay(), new Random(1), NullLogger.Instance));
    }
}
