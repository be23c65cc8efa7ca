using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class CompetitionsTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private readonly DateTime _now = fixture.Clock.Reset();

    [Fact]
    public async Task A_competition_runs_from_its_creation_to_its_last_prize()
    {
        using var host = await fixture.NewPlayer("Host");
        using var guest = await fixture.NewPlayer("Guest");
        var created = await host.Call("Competitions", Wish(hoursUntilStart: 1));
        var competition = created["m_CompetitionsData"]!["m_Competitions"]!;
        var (id, code) = ((int)competition["m_CompetitionsID"]!, (int)competition["m_Password"]!);
        Assert.Equal(0, created.Item(ITEM_ID.HUNT_TICKET));
        Assert.Equal([3, 10, 1], new[] { "Class", "Level", "Skill" }.Select(limit => (int)competition[$"m_PowerLimit{limit}"]!));

        var offered = (await Offered(guest)).Single(offer => (int)offer["m_CompetitionsID"]! == id);
        Assert.Equal(1, offered["m_Password"]);
        Assert.Equal((int)eCompetitionState.WRONG_CODE, await Join(guest, id, code + 1));
        Assert.Equal((int)eCompetitionState.DONE, await Join(guest, id, code));

        // Wins before the start don't count. The computer players win five times at most.
        await Win(guest, id);
        fixture.Clock.Now = _now.AddHours(1);
        await Win(host, id, times: 6);
        await Win(guest, id, times: 7);
        fixture.Clock.Now = _now.AddHours(1.5);
        Assert.Empty(Numbers(await guest.Call("Competitions", ("mod", "GetReward"), ("id", id))));

        // The last battle begins before the end and is won after it.
        fixture.Clock.Now = _now.AddHours(2).AddSeconds(-1);
        await Win(guest, id, times: 2);
        var last = await host.Call("Competitions", ("mod", "LastRanking"), ("id", id));
        Assert.Equal(1, last["m_CompetitionsData"]!["m_Competitions"]!["m_Password"]);
        Assert.Equal(
            [(host.UserID, 2, 6), (guest.UserID, 1, 8)],
            last["m_CompeParticipantData"]!.Select(participant => participant["m_CompeParticipant"]!).Take(2)
                .Select(standing => ((int)standing["m_UserID"]!, (int)standing["m_Ranking"]!, (int)standing["m_WinPoint"]!)));
        Assert.Equal(4, last["m_CompeParticipantData"]!.Count());

        var prizes = await host.Call("Competitions", ("mod", "GetReward"), ("id", id));
        Assert.Equal([100, 30, 200], Numbers(prizes));
        Assert.Equal(1000 + 330, prizes.Item(ITEM_ID.COIN));
        Assert.Empty(Numbers(await host.Call("Competitions", ("mod", "GetReward"), ("id", id))));

        // Wins that are reported only now don't change the places, which others have been paid for.
        fixture.Clock.Now = _now.AddHours(2).AddMinutes(-5);
        await Win(host, id, times: 3);

        // A player who was away sees the competition's final state and, after weeks, finds the prizes among the presents.
        fixture.Clock.Now = _now.AddDays(3);
        Assert.Equal(id, (int)(await Own(guest))["m_CompetitionsID"]!);
        Assert.Equal((int)eOfferNews.PRIZES, (await guest.Call("EventBanner"))["m_M_EVENT_BANNER_PLUS"]![0]!["m_SubState"]);
        fixture.Clock.Now = _now.AddDays(30);
        Assert.Equal(0, (int)(await Own(guest))["m_CompetitionsID"]!);
        var presents = await guest.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0));
        Assert.Contains("[30,400]", presents.ToString(Newtonsoft.Json.Formatting.None));
        Assert.Empty((await host.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0)))["m_PresentList"]!);
    }

    [Fact]
    public async Task Small_prizes_may_cost_no_ticket()
    {
        using var host = await fixture.NewPlayer("Host");
        var created = await host.Call("Competitions", Wish(hoursUntilStart: 0, plan: 1));
        Assert.Equal(100, created["m_CompetitionsData"]!["m_Competitions"]!["m_TotalReward"]);
        Assert.Equal(1, created.Item(ITEM_ID.HUNT_TICKET));
    }

    [Theory]
    [InlineData(-10)]
    [InlineData(10)]
    public async Task A_start_with_a_wrong_clock_ends_no_competition(int yearsAhead)
    {
        using var host = await fixture.NewPlayer("Host");
        var competition = (await host.Call("Competitions", Wish(hoursUntilStart: 0)))["m_CompetitionsData"]!["m_Competitions"]!;
        fixture.Clock.Now = _now.AddYears(yearsAhead);
        await host.Login();
        fixture.Clock.Now = _now.AddMinutes(1);
        await host.Login();
        Assert.Equal(competition["m_CompetitionsID"], (await Own(host))["m_CompetitionsID"]);
    }

    [Fact]
    public async Task Prizes_wait_for_the_last_battle_and_places_for_a_victory()
    {
        using var late = await fixture.NewPlayer("Late");
        using var host = await fixture.NewPlayer("Host");
        var competition = (await host.Call("Competitions", Wish(hoursUntilStart: 0)))["m_CompetitionsData"]!["m_Competitions"]!;
        var id = (int)competition["m_CompetitionsID"]!;
        fixture.Clock.Now = _now.AddMinutes(1);
        await Join(late, id, (int)competition["m_Password"]!);
        Assert.Equal([host.UserID, late.UserID], (await Standings(late, id)).Take(2).Select(standing => (int)standing["m_UserID"]!));

        fixture.Clock.Now = _now.AddMinutes(59);
        var room = await fixture.OpenRoom(host);
        var start = Fights.StartOf(host, eBattleType.TOURNAMENT, room);
        await host.Call("Battle", [.. start, ("brank", id)]);
        await host.Call("Battle", [.. start, ("uid", (await Wins(host, id)).Keys.Min()), ("brank", id)]);
        fixture.Clock.Now += Fights.Length;
        var early = await late.Call("Competitions", ("mod", "GetReward"), ("id", id));
        Assert.Equal((int)eCompetitionState.UNDECIDED, early["m_ReturnState"]);
        Assert.Empty(Numbers(early));

        await host.Call("Battle", Fights.ResultOf(host, eBattleType.TOURNAMENT, eBattleResult.WIN, room));
        Assert.Equal([30], Numbers(await late.Call("Competitions", ("mod", "GetReward"), ("id", id))));
        Assert.Equal(1, (await Wins(late, id))[host.UserID]);
    }

    [Fact]
    public async Task Guessing_codes_never_reveals_the_right_one()
    {
        using var host = await fixture.NewPlayer("Host");
        using var guesser = await fixture.NewPlayer("Guesser");
        var competition = (await host.Call("Competitions", Wish(hoursUntilStart: 0)))["m_CompetitionsData"]!["m_Competitions"]!;
        var (id, code) = ((int)competition["m_CompetitionsID"]!, (int)competition["m_Password"]!);
        for (var i = 1; i <= 10; i++)
        {
            Assert.Equal((int)eCompetitionState.WRONG_CODE, await Join(guesser, id, code + i));
        }

        Assert.Equal((int)eCompetitionState.WRONG_CODE, await Join(guesser, id, code));
    }

    [Fact]
    public async Task Computer_players_hold_competitions_and_win_over_time()
    {
        using var client = await fixture.NewPlayer();
        var offered = await Offered(client);
        Assert.Equal(offered, await Offered(client), JToken.EqualityComparer);
        var id = (int)offered.First(offer => (int)offer["m_UserID"]! < PlayerStore.FirstID && IsRunning(offer))["m_CompetitionsID"]!;
        Assert.Equal((int)eCompetitionState.DONE, await Join(client, id, 0));

        fixture.Clock.Now = _now.AddHours(1);
        var standings = await Standings(client, id);
        Assert.Equal(client.UserID, standings[^1]["m_UserID"]);
        Assert.All(standings.SkipLast(1), guest => Assert.InRange((int)guest["m_WinPoint"]!, 1, 5));
    }

    [Fact]
    public async Task A_computer_player_gains_a_win_for_beating_a_player()
    {
        using var client = await fixture.NewPlayer();
        var competition = (await client.Call("Competitions", Wish(hoursUntilStart: 0)))["m_CompetitionsData"]!["m_Competitions"]!;
        var id = (int)competition["m_CompetitionsID"]!;
        var rival = (await Wins(client, id)).Keys.First(player => player != client.UserID);
        var room = await fixture.OpenRoom(client);
        await client.Call("Battle", [.. Fights.StartOf(client, eBattleType.TOURNAMENT, room), ("beid", $"[{rival}]"), ("brank", id)]);
        fixture.Clock.Now += Fights.Length;
        var defeat = Fights.ResultOf(client, eBattleType.TOURNAMENT, eBattleResult.LOSE, room);
        await client.Call("Battle", defeat);
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("Battle", defeat));

        // After such a short time no computer player has won yet.
        Assert.All(await Wins(client, id), standing => Assert.Equal(standing.Key == rival ? 1 : 0, standing.Value));
    }

    [Fact]
    public async Task A_filter_finds_competitions_for_which_the_full_list_has_no_place()
    {
        const int full = 30;
        const int withoutCode = 0b10;

        // On a day when the other tests see no competitions.
        fixture.Clock.Now = _now.AddDays(60);
        for (var i = 0; i < full; i++)
        {
            using var other = await fixture.NewPlayer();
            await other.Call("Competitions", Wish(hoursUntilStart: 0));
        }

        using var host = await fixture.NewPlayer();
        var open = await host.Call("Competitions", [.. Wish(hoursUntilStart: 1).Where(term => term.Item1 != "tp"), ("tp", 0)]);
        var id = (int)open["m_CompetitionsData"]!["m_Competitions"]!["m_CompetitionsID"]!;
        Assert.DoesNotContain(await Offered(host), offer => (int)offer["m_CompetitionsID"]! == id);
        Assert.Contains(await Offered(host, withoutCode), offer => (int)offer["m_CompetitionsID"]! == id);
    }

    [Fact]
    public void Hosts_see_what_each_plan_brings_to_whom()
    {
        const int winner = 1;
        var prizes = CompetitionPrizes.Of(new M_COMPETITIONS { m_TotalArray = [1000, 2000, 5000] });
        Assert.Equal(
            [(0, 400), (1, 800), (2, 2000)],
            prizes.Where(prize => prize.remainStop == winner).Select(prize => ((int)prize.apply_rate, prize.m_ApplyNum)));
    }

    [Theory]
    [InlineData("01:00:00", 5)]
    [InlineData("12:00:00", 17)]
    public void Even_in_long_competitions_computer_wins_are_limited(string end, int wins)
    {
        const int fastest = 19;
        var competition = new T_COMPETITIONS { m_StartDatetime = "2026-01-01 00:00:00", m_EndDatetime = $"2026-01-01 {end}" };
        Assert.Equal(wins, CompetitionGuests.WinsOf(new T_COMPE_PARTICIPANT { m_UserID = fastest }, competition));
    }

    private static (string, object)[] Wish(int hoursUntilStart, int plan = 0) =>
    [
        ("mod", "Create"), ("cmp_start_time", hoursUntilStart), ("cmp_during", 1), ("cmp_player_num", 8), ("cmp_total", plan),
        ("id", 1), ("tp", 1), ("num", 2)
    ];

    private static bool IsRunning(JToken competition) =>
        DateText.IsNowWithin((string)competition["m_StartDatetime"]!, (string)competition["m_EndDatetime"]!);

    private static async Task<List<JToken>> Standings(ApiClient client, int competition) =>
    [
        .. (await client.Call("Competitions", ("mod", "GetCompeData"), ("id", competition)))["m_CompeParticipantData"]!
            .Select(participant => participant["m_CompeParticipant"]!)
    ];

    private static async Task<Dictionary<int, int>> Wins(ApiClient client, int competition) =>
        (await Standings(client, competition)).ToDictionary(standing => (int)standing["m_UserID"]!, standing => (int)standing["m_WinPoint"]!);

    private static async Task<JToken> Own(ApiClient client) =>
        (await client.Call("Competitions", ("mod", "UserParticipation"), ("id", client.UserID), ("tp", 1)))["m_CompetitionsData"]!["m_Competitions"]!;

    private async Task Win(ApiClient client, int competition, int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            await fixture.Fight(client, eBattleType.TOURNAMENT, eBattleResult.WIN, contest: competition);
        }
    }

    private static int[] Numbers(JObject answer) => [.. answer["m_RewardList"]!.Select(prize => (int)prize["m_ApplyNum"]!)];

    private static async Task<List<JToken>> Offered(ApiClient client, int filter = 0) =>
    [
        .. (await client.Call("Competitions", ("mod", "GetRecommendCompeDataList"), ("id", filter)))["m_CompetitionsList"]!
            .Select(offer => offer["m_Competitions"]!)
    ];

    private static async Task<int> Join(ApiClient client, int competitionID, int code) =>
        (int)(await client.Call("Competitions", ("mod", "Participation"), ("id", competitionID), ("tp", code)))["m_ReturnState"]!;
}
