using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class LinkTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task Links_name_the_inviter_and_those_in_an_older_format_are_converted()
    {
        using var client = await fixture.NewPlayer();
        var code = (string)(await client.Call("LoadUser"))["m_UserCode"]!;
        foreach (var (link, expected) in new[]
        {
            ("m_DynamicLink", $"quillmoor://app/?invite={code}"), ("m_DynamicLink_ChanceBattle", $"quillmoor://app/?invite={code}")
        })
        {
            Assert.Equal(expected, (await client.Call("UserProfile", ("mod", link)))[link]);
        }

        await using (var database = Database.Connect(Path.Combine(fixture.Data, "players.db")))
        {
            await using var age = new SqliteCommand(
                """
                UPDATE players SET record = replace(record, 'app/?invite=', 'app/invite?id=');
                DROP TABLE deleted;
                DROP TABLE last_season;
                DROP INDEX competitions_by_end;
                ALTER TABLE competitions DROP COLUMN told;
                CREATE INDEX competitions_by_end ON competitions (ends);
                PRAGMA user_version = 1;
                """,
                database);
            Assert.True(age.ExecuteNonQuery() > 0);
        }

        await fixture.Restart();
        using var later = fixture.NewClient();
        (later.UserID, later.ConnectionID) = (client.UserID, client.ConnectionID);
        Assert.Equal($"quillmoor://app/?invite={code}", (await later.Login())["m_DynamicLink"]);
    }

    [Fact]
    public async Task A_linked_accounts_picture_can_be_used_while_there_is_one()
    {
        const int picture = 200000;
        using var client = await fixture.NewPlayer();
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("UserProfile", ("mod", "m_Emblem"), ("id", picture)));
        await client.Call("UserProfile", ("mod", "m_TwitterProfileImageURL"), ("id", Base64Url.StrEncode("https://example.org/me.png")));
        Assert.Contains(picture, (await client.Call("LoadUser"))["m_T_EMBLEM"]!.Select(emblem => (int)emblem["m_EmblemID"]!));
        Assert.Equal(picture, Emblem(await client.Call("UserProfile", ("mod", "m_Emblem"), ("id", picture))));
        Assert.Equal(1, Emblem(await client.Call("UserProfile", ("mod", "m_TwitterProfileImageURL"), ("id", ""))));

        static int Emblem(JObject answer) => (int)answer["m_T_USER_PROFILE"]!["m_Emblem"]!;
    }

    [Theory]
    [InlineData(eReleaseSetting.All, "rita_moor", "rita_moor")]
    [InlineData(eReleaseSetting.Friend, "", "rita_moor")]
    [InlineData(eReleaseSetting.Close, "", "")]
    public async Task A_linked_account_is_shown_only_to_chosen_players_and_without_secrets(
        eReleaseSetting release, string byStrangers, string byFriends)
    {
        using var rita = await fixture.NewPlayer();
        using var tam = await fixture.NewPlayer();
        await rita.Call("Sns", ("mod", 4), ("sns_url", "rita_moor"), ("id", -1), ("tp", "token"), ("num", "secret"), ("sns_twitter_id", 77));
        await rita.Call("Sns", ("mod", 1), ("id", (int)release));

        Assert.Equal(byStrangers, await Seen());
        await rita.Befriend(tam);
        Assert.Equal(byFriends, await Seen());
        Assert.DoesNotContain("token", (await rita.Call("LoadUser"))["m_T_USER_SNS"]!.ToString().Replace("AccessToken", ""));

        async Task<string?> Seen() =>
            (string?)(await tam.Call("UserProfile", ("mod", "Profile"), ("id", rita.UserID)))["m_ProfileUser"]!["m_T_USER_SNS"]!["m_URL_Twitter"];
    }
}
