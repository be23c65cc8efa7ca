using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class CompetitionsTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private readonly DateTime _now = fixture.Clock.Reset();

    [Fact]
    public async Task A_competition_takes_a_ticket_lets_in_who_knows_the_code_and_pays_at_its_end()
    {
        using var host = fixture.NewClient();
        using var guest = fixture.NewClient();
        await host.Register("Host");
        await guest.Register("Guest");

        (string, object)[] wish =
        [
            ("mod", "Create"), ("cmp_start_time", 0), ("cmp_during", 1), ("cmp_player_num", 8), ("cmp_total", 0),
            ("id", 0), ("tp", 1), ("num", 2)
        ];
        var created = await host.Call("Competitions", wish);
        var competition = created["m_CompetitionsData"]!["m_Competitions"]!;
        var (id, code) = ((int)competition["m_CompetitionsID"]!, (int)competition["m_Password"]!);
        Assert.Equal(0, (await host.Call("LoadUser")).Item(ITEM_ID.HUNT_TICKET));

        var offered = (await Offered(guest)).Single(offer => (int)offer["m_CompetitionsID"]! == id);
        Assert.Equal(1, offered["m_Password"]);
        Assert.Equal((int)eCompetitionState.WRONG_CODE, await Join(guest, id, code + 1));
        Assert.Equal((int)eCompetitionState.DONE, await Join(guest, id, code));

        // Whoever tries one code after the other never learns which was right.
        using var guesser = fixture.NewClient();
        await guesser.Register("Guesser");
        for (var i = 1; i <= 10; i++)
        {
            Assert.Equal((int)eCompetitionState.WRONG_CODE, await Join(guesser, id, code + i));
        }

        Assert.Equal((int)eCompetitionState.WRONG_CODE, await Join(guesser, id, code));

        Assert.Empty((await guest.Call("Competitions", ("mod", "GetReward"), ("id", id)))["m_RewardList"]!);
        fixture.Clock.Now = _now.AddHours(1).AddSeconds(1);
        var prizes = await host.Call("Competitions", ("mod", "GetReward"), ("id", id));
        Assert.Equal([100, 30, 400], Numbers(prizes));
        Assert.Equal(1000 + 530, prizes.Item(ITEM_ID.COIN));
        Assert.Empty(Numbers(await host.Call("Competitions", ("mod", "GetReward"), ("id", id))));

        // Who was paid keeps the place: the others' prizes don't change.
        var others = await guest.Call("Competitions", ("mod", "GetReward"), ("id", id));
        Assert.Equal([30, 200], Numbers(others));
        var last = await guest.Call("Competitions", ("mod", "LastRanking"), ("id", id));
        Assert.Equal(1, last["m_CompetitionsData"]!["m_Competitions"]!["m_Password"]);
        Assert.Equal((int)eCompetitionState.DONE, (await guest.Call("Competitions", ("mod", "Secession")))["m_ReturnState"]);
    }

    [Fact]
    public async Task Computers_hold_competitions_and_win_in_them_as_time_goes_by()
    {
        using var client = fixture.NewClient();
        await client.Register();
        var offered = await Offered(client);
        Assert.Equal(offered, await Offered(client), JToken.EqualityComparer);
        var id = (int)offered.First(offer => (int)offer["m_UserID"]! < PlayerStore.FirstID)["m_CompetitionsID"]!;
        Assert.Equal((int)eCompetitionState.DONE, await Join(client, id, 0));

        fixture.Clock.Now = _now.AddHours(1);
        var standings = (await client.Call("Competitions", ("mod", "GetCompeData"), ("id", id)))["m_CompeParticipantData"]!
            .Select(participant => participant["m_CompeParticipant"]!)
            .ToList();
        Assert.Equal(client.UserID, standings[^1]["m_UserID"]);
        Assert.All(standings.SkipLast(1), guest => Assert.InRange((int)guest["m_WinPoint"]!, 1, 5));
    }

    private static int[] Numbers(JObject answer) => [.. answer["m_RewardList"]!.Select(prize => (int)prize["m_ApplyNum"]!)];

    private static async Task<List<JToken>> Offered(ApiClient client) =>
    [
        .. (await client.Call("Competitions", ("mod", "GetRecommendCompeDataList"), ("id", 0)))["m_CompetitionsList"]!
            .Select(offer => offer["m_Competitions"]!)
    ];

    private static async Task<int> Join(ApiClient client, int competitionID, int code) =>
        (int)(await client.Call("Competitions", ("mod", "Participation"), ("id", competitionID), ("tp", code)))["m_ReturnState"]!;
}
