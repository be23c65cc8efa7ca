using Newtonsoft.Json.Linq;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server.Tests;

public class DailyTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private readonly DateTime _now = fixture.Clock.Reset();

    [Fact]
    public async Task Each_game_day_brings_one_stamp_on_the_bonus_sheets()
    {
        using var client = fixture.NewClient();
        var state = await client.Register();
        Assert.True(state.HasNews(NEWS_FLAG_LOGIN_BONUS) && state.HasNews(NEWS_FLAG_LOGIN_START_DASH) && !state.HasNews(NEWS_FLAG_LOGIN_PROMOTION));

        var first = await client.Call("LoginBonus", ("mod", "LoginList"));
        Assert.Equal(1000 + 200, first.Item(ITEM_ID.COIN));
        Assert.Equal(1, first["m_LoginBonusList"]![0]!["m_T_BLOCK"]!["m_Value"]);
        Assert.Single(first["m_StartDashBonusList"]!);
        Assert.False(first.HasNews(NEWS_FLAG_LOGIN_BONUS));
        Assert.Empty((await client.Call("LoginBonus", ("mod", "LoginList")))["m_LoginBonusList"]!);

        fixture.Clock.Now = _now.Date.AddDays(1).AddHours(4);
        Assert.True((await client.Login()).HasNews(NEWS_FLAG_LOGIN_BONUS));
        var second = await client.Call("LoginBonus", ("mod", "LoginList"));
        Assert.Equal(1, second["m_LoginBonusList"]![0]!["m_T_BLOCK"]!["m_Reference"]);
        Assert.Empty(second["m_StartDashBonusList"]!);
    }

    [Theory]
    [InlineData("2026-06-05 12:00:00", "2026-06-05", "2026-06-06")]
    [InlineData("2026-06-05 03:00:00", "2026-06-04", "2026-06-05")]
    public async Task Sheets_run_from_the_game_day_of_the_first_stamp(string first, string start, string weekEnd)
    {
        fixture.Clock.Now = DateText.ParseOrDefault(first);
        using var client = fixture.NewClient();
        await client.Register();
        for (var day = 0; day < 2; day++)
        {
            fixture.Clock.Now = DateText.ParseOrDefault(first).AddDays(day);
            await client.Login();
            var sheets = await client.Call("LoginBonus", ("mod", "LoginList"));
            Assert.Equal([$"{start} 00:00:00", $"{weekEnd} 00:00:00"], Dates(sheets["m_LoginBonusList"]!));
        }

        static string[] Dates(JToken list) => [(string)list[0]!["m_M_GIFT"]!["m_StartDatetime"]!, (string)list[0]!["m_M_GIFT"]!["m_EndDatetime"]!];
    }

    [Fact]
    public async Task Weekly_stamps_keep_their_days()
    {
        using var client = fixture.NewClient();
        await client.Register();
        var answer = new JObject();
        var begun = new List<string>();
        foreach (var day in (int[])[0, 3, 4])
        {
            fixture.Clock.Now = _now.AddDays(day);
            await client.Login();
            answer = await client.Call("LoginBonus", ("mod", "LoginList"));
            begun.Add((string)answer["m_LoginBonusPeriod"]![0]!);
        }

        var days = (int)answer["m_LoginBonusList"]![0]!["m_T_BLOCK"]!["m_Step"]!;
        Assert.Equal([1, 4], new[] { 1, 2 }.Select(stamps => StampDays.Before(days, stamps)));

        // Two stamps fill this sheet.
        Assert.Equal(new[] { 0, 0, 4 }.Select(day => DateText.Write(_now.Date.AddDays(day))), begun);
    }

    [Theory]
    [InlineData("2026-06-03 12:00:00", 1)]
    [InlineData("2026-06-04 03:00:00", 1)]
    [InlineData("2026-06-04 04:00:00", 2)]
    [InlineData("2026-06-09 12:00:00", 2)]
    public async Task Campaign_stamps_have_fixed_dates_and_missed_ones_are_granted_later(string firstVisit, int stamps)
    {
        using var client = fixture.NewClient();
        await client.Register();
        fixture.Clock.Now = DateText.ParseOrDefault(firstVisit);
        var stars = (await client.Login()).Item(ITEM_ID.STAR);
        var answer = await client.Call("LoginBonus", ("mod", "LoginList"));
        var sheet = answer["m_CampaignBonusList"]!.Single();
        Assert.Equal("2026-06-03 00:00:00", sheet["m_M_GIFT"]!["m_StartDatetime"]);
        Assert.Equal((0, stamps), ((int)sheet["m_T_BLOCK"]!["m_Reference"]!, (int)sheet["m_T_BLOCK"]!["m_Value"]!));

        // The second stamp brings a star.
        Assert.Equal(stars + stamps - 1, answer.Item(ITEM_ID.STAR));
    }

    [Fact]
    public async Task A_letter_arrives_once_on_its_day()
    {
        using var client = await fixture.NewPlayer();
        const int day = 7;
        for (var i = 1; i < day; i++)
        {
            Assert.False((await client.Login()).HasNews(NEWS_FLAG_PRESENT));
            fixture.Clock.Now = _now.AddDays(i);
            await client.Login();
        }

        Assert.True((await client.Login()).HasNews(NEWS_FLAG_PRESENT));
        Assert.Single((await client.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0)))["m_PresentList"]!);
    }

    [Fact]
    public async Task Presents_run_out_only_while_the_player_is_there()
    {
        using var client = await fixture.NewPlayer();
        await fixture.Fight(client, eBattleType.ARENA, eBattleResult.LOSE);
        foreach (var (from, to, isThere) in new[] { (1, 10, true), (100, 120, true), (121, 122, false) })
        {
            for (var day = from; day <= to; day++)
            {
                fixture.Clock.Now = _now.AddDays(day);
                await client.Login();
            }

            var presents = (await client.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0)))["m_PresentList"]!;
            Assert.Equal(isThere, presents.Any(present => (string)present["m_T_PRESENT"]!["m_ApplyNumJson"]! == "[5]"));
        }
    }

    [Fact]
    public async Task Uncollected_mission_rewards_become_presents_the_next_day()
    {
        using var client = fixture.NewClient();
        await client.Register();
        await fixture.Fight(client, eBattleType.ARENA, eBattleResult.LOSE);
        for (var day = 1; day < 3; day++)
        {
            fixture.Clock.Now = _now.AddDays(day);
            Assert.True((await client.Login()).HasNews(NEWS_FLAG_PRESENT));
        }

        var present = (await client.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0)))["m_PresentList"]!.Single()["m_T_PRESENT"]!;
        Assert.Equal(
            ("[10]", "[30]", "[5]"),
            ((string)present["m_ApplyTypeJson"]!, (string)present["m_ApplyIDJson"]!, (string)present["m_ApplyNumJson"]!));
        var missions = (await client.Call("Quest", ("mod", "List")))["m_QuestList"]!;
        Assert.Equal(0, missions.Single(mission => (int)mission["m_M_QUEST"]!["m_QuestID"]! == 2)["m_T_BLOCK"]!["m_Value"]);
    }

    /// <summary>Players may stay at home for hours, and only hear of it in the answers to what they do there.</summary>
    [Fact]
    public async Task A_finished_mission_shows_its_badge_at_once()
    {
        using var client = await fixture.NewPlayer();

        // The first stamp brings the ninth card.
        Assert.True((await client.Call("LoginBonus", ("mod", "LoginList"))).HasNews(NEWS_FLAG_QUEST));
        await client.Call("Quest", ("mod", "StepUp"), ("id", 8));
        foreach (var isFinished in new[] { false, true })
        {
            var draw = await client.Call("Gacha", ("mod", "Buy"), ("id", 1), ("tp", 0));
            Assert.Equal(isFinished, draw.HasNews(NEWS_FLAG_QUEST));
        }

        using var trainer = await fixture.NewPlayer("Trainer");
        Assert.True(IsMissionNews(await trainer.Call("UserUnit", ("id", 101), ("mod", "LevelUp"), ("num", 2))));

        using var asking = await fixture.NewPlayer("Asking");
        using var asked = await fixture.NewPlayer("Asked");
        Assert.False(IsMissionNews(await asking.Call("Friend", ("mod", "Push"), ("id", asked.UserID))));
        Assert.True(IsMissionNews(await asked.Call("Friend", ("mod", "Push"), ("id", asking.UserID))));
        Assert.True(IsMissionNews(await asking.Call("Friend", ("mod", "List"))));

        static bool IsMissionNews(JObject answer) => ((int)answer["m_NewsFlag"]! & (1 << NEWS_FLAG_QUEST)) != 0;
    }

    [Fact]
    public async Task Rewards_collected_together_are_added_up()
    {
        using var client = await fixture.NewPlayer();
        await fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);
        var reward = (await client.Call("Quest", ("mod", "StepUp"), ("id", "[1,2]")))["m_RewardBindList"]!.Single();
        Assert.Equal((ITEM_ID.COIN, 10 + 5), ((int)reward["m_ApplyID"]!, (int)reward["m_ApplyNum"]!));
    }

    [Fact]
    public void Every_deed_of_missions_is_counted_by_the_server()
    {
        var rules = string.Concat(
            Directory.EnumerateFiles(Path.Combine(ProjectFolder.Root, "src", "Server"), "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText));

        Assert.DoesNotContain(Enum.GetValues<eDeed>(), deed => !rules.Contains($"eDeed.{deed}", StringComparison.Ordinal));
    }
}
