using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Brings the families of calls together with the rules that they need.</summary>
public static class AllCalls
{
    public static CallDesk Open(Database database, GameTables tables, NameCheck names, ReplayFiles replays)
    {
        var random = new Random();
        var players = new PlayerStore(database);
        var battles = new BattleStore(database);
        var friends = new FriendStore(database);
        var newPlayers = new NewPlayers(tables);
        var rewards = new Rewards(tables, random);
        var story = new StoryProgress(tables, rewards);
        var computers = new ComputerPlayers(players, newPlayers, random);
        computers.Prepare(tables.Rows<T_NPC_DATA>());

        var desk = new CallDesk(database, players);
        BootCalls.AddTo(desk, tables);
        new AccountCalls(players, newPlayers, names, new GameDay(story, friends)).AddTo(desk);
        new ProfileCalls(players, names).AddTo(desk);
        new DeckCalls(names).AddTo(desk);
        new UnitCalls(tables).AddTo(desk);
        new BattleCalls(players, battles, computers, new BattleRewards(rewards), story, friends).AddTo(desk);
        new ReplayCalls(players, battles, replays).AddTo(desk);
        new StoryCalls(tables, story, rewards).AddTo(desk);
        return desk;
    }
}
