using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Creates all calls, with the rules they need.</summary>
public static class AllCalls
{
    /// <param name="relay">Knows who is still in a battle, and is told who are friends.</param>
    /// <param name="random">The source of all random decisions.</param>
    /// <param name="hasLessons">Whether new players get the tutorial.</param>
    public static CallDesk Open(
        Database database, GameTables tables, NameCheck names, ReplayFiles replays, Relay relay, Random random, ILogger log,
        bool hasLessons = true)
    {
        var limits = new Limits();
        var players = new PlayerStore(database);
        var battles = new BattleStore(database);
        var friends = new FriendStore(database);
        var timeLine = new TimeLine(database, friends);
        relay.CircleOf = player => new RelayCircle(
            friends.FriendIDs(player), timeLine.ChallengesTo(player).ToDictionary(challenge => challenge.m_AutoID, challenge => challenge.m_UserID));
        var newPlayers = new NewPlayers(tables, knowTheGame: !hasLessons);
        var computers = new ComputerPlayers(players, newPlayers, random);

        var rewards = new Rewards(tables, random);
        var battleRewards = new BattleRewards(rewards);
        var chances = new ChanceBattles(database, tables, rewards, random);
        var missions = new Missions(tables, rewards);
        var story = new StoryProgress(tables, rewards);
        var crossover = new Crossover(tables, rewards);
        var bonuses = new Bonuses(tables, rewards);
        var presents = new PresentBox(database, rewards);
        var season = new Season(database, players, tables, rewards);
        var events = new EventBattles(tables, rewards);
        var notices = new Notices(players, friends);
        var greetings = new Greetings(friends, timeLine, rewards);
        var invitations = new Invitations(database, players, friends, timeLine, notices, relay, log);
        relay.CallEnded = invitations.End;
        var gifts = new Gifts(friends, timeLine, rewards);
        var requests = new ItemRequests(players, friends, timeLine, missions, random);
        var competitionStore = new CompetitionStore(database);
        var friendRules = new FriendRules(players, friends, battles, competitionStore, timeLine, missions, notices, limits, relay);
        var prizes = new CompetitionPrizes(competitionStore, battles, rewards, presents);
        var competitions = new Competitions(tables, competitionStore, prizes, players, timeLine, random, limits);
        var beginnings = new Beginnings(database, players, battles, chances, events, log);
        relay.Began = beginnings.Note;
        var shop = new ShopRules(tables, rewards);
        var claims = new BattleClaims(relay, battles, patience: TimeSpan.FromSeconds(3));
        var victories = new Victories(battleRewards, story, crossover, missions, competitions, events);
        var deserters = new Deserters(players, battles, claims, victories);
        var results = new BattleResultCalls(players, battles, beginnings, claims, deserters, victories, chances, friends, missions, timeLine, log);
        var day = new GameDay(
            players, newPlayers, friends, results, deserters, story, missions, bonuses, presents, greetings, requests, invitations, shop, events,
            tables.News);

        var desk = new CallDesk(database, players, limits, relay, () =>
        {
            season.Refresh();
            competitions.Refresh();
        }, day.StateOf);
        desk.AddRecall("Recall");
        BootCalls.AddTo(desk, tables, log);
        new SnsCalls(timeLine).AddTo(desk);
        new AccountCalls(players, newPlayers, names, day, limits).AddTo(desk);
        new ProfileCalls(players, names, new Tutorial(rewards, presents), timeLine, friendRules).AddTo(desk);
        new ProfilePage(players, friends).AddTo(desk);
        new DeckCalls(names).AddTo(desk);
        new UnitCalls(tables, missions).AddTo(desk);
        var rooms = new BattleRooms(relay);
        new BattleCalls(players, battles, computers, chances, story, competitionStore, events, invitations, rooms, beginnings, deserters, limits).AddTo(desk);
        results.AddTo(desk);
        new ReplayCalls(players, battles, beginnings, replays).AddTo(desk);
        new Audience(battles, rewards, relay).AddTo(desk);
        new StoryCalls(tables, story, crossover, rewards, missions).AddTo(desk);
        new RankingCalls(players, season).AddTo(desk);
        new MissionCalls(missions).AddTo(desk);
        new BonusCalls(bonuses, missions).AddTo(desk);
        new HomeCalls(bonuses, battleRewards, missions).AddTo(desk);
        new PresentCalls(presents, missions).AddTo(desk);
        new ShopCalls(shop, gifts, missions).AddTo(desk);
        new LotteryCalls(new Lottery(tables, rewards), missions).AddTo(desk);
        new FriendCalls(players, friends, friendRules).AddTo(desk);
        new TimeLineCalls(players, friends, timeLine, gifts, requests, greetings, invitations, notices, limits, replays).AddTo(desk);
        new CompetitionCalls(competitions, prizes, competitionStore, players, battles).AddTo(desk);
        new EventCalls(events, competitions).AddTo(desk);

        computers.Prepare(tables.Rows<T_NPC_DATA>());
        return desk;
    }
}
