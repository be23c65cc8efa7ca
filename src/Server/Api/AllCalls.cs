namespace Quillmoor.Server;

/// <summary>Brings the families of calls together with the rules that they need.</summary>
public static class AllCalls
{
    public static CallDesk Open(Database database, GameTables tables, NameCheck names)
    {
        var players = new PlayerStore(database);
        var day = new GameDay();

        var desk = new CallDesk(database, players);
        BootCalls.AddTo(desk, tables);
        new AccountCalls(players, new NewPlayers(tables), names, day).AddTo(desk);
        new ProfileCalls(players, names).AddTo(desk);
        new DeckCalls(names).AddTo(desk);
        new UnitCalls(tables).AddTo(desk);
        return desk;
    }
}
