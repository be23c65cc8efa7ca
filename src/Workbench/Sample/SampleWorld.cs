using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>
/// The world of Marigold, an advanced player, with a few rows for everything the server lists. It is created through the server's rules,
/// day by day, so that it contains only what real players can see. When you add a list, check that its rows here are varied enough.
/// </summary>
internal sealed partial class SampleWorld
{
    private readonly GameTables _tables;
    private readonly Database _database;
    private readonly ReplayFiles _replays;
    private readonly PlayerStore _players;
    private readonly NewPlayers _newPlayers;
    private readonly FriendStore _friends;
    private readonly TimeLine _timeLine;
    private readonly Rewards _rewards;
    private readonly Missions _missions;
    private readonly Random _random = new(1);
    private List<Player> _rivals = [];
    private readonly List<(double HoursAgo, Action Event)> _past = [];

    public SampleWorld(Database database, GameTables tables, ReplayFiles replays)
    {
        (_database, _tables, _replays) = (database, tables, replays);
        _players = new PlayerStore(database);
        _newPlayers = new NewPlayers(tables, knowTheGame: true);
        _friends = new FriendStore(database);
        _timeLine = new TimeLine(database, _friends);
        _rewards = new Rewards(tables, _random);
        _missions = new Missions(tables, _rewards);
    }

    /// <summary>Creates the world of a new player who is at a stage of the tutorial.</summary>
    public Player CreateBeginner(eLanguage language, eTutorial stage)
    {
        var rita = new NewPlayers(_tables).Create("Rita", language);
        rita.Profile.m_TutorialFlag = (int)stage;
        _players.Add(rita);
        PlayerStore.TieToDevice(rita);
        _players.Save(rita);
        return rita;
    }

    /// <summary>Fills a new database, and returns Marigold.</summary>
    public Player Create(eLanguage language)
    {
        new ComputerPlayers(_players, _newPlayers, _random).Prepare(_tables.Rows<T_NPC_DATA>());
        var marigold = NewPlayer("Marigold", language, emblem: 12);
        Server.Arena.SetRank(marigold, 4);
        GiveBelongings(marigold);
        MeetRivals();
        PlaySeasons(marigold);
        MakeFriends(marigold);
        FightBattles(marigold);
        HoldCompetitions(marigold);
        SpendDays(marigold);
        LiveThrough();

        // They would cover every picture of the home.
        marigold.Notices.Clear();
        marigold.News = _tables.News;
        PlayerStore.TieToDevice(marigold);
        foreach (var player in new[] { marigold, _wilhelmina, _captain })
        {
            _players.Save(player);
        }

        return marigold;
    }

    /// <summary>Adds enough players of Marigold's rank for a list that scrolls.</summary>
    private void MeetRivals()
    {
        string[] names =
            ["Ansgar", "Blythe", "羽根ペンの騎士見習い", "Cosima", "Dot", "Eglantine", "ふゆいちご", "Gunnhilder", "Hob", "Ivo", "Juniper", "きつねび", "Lark", "Moss"];
        _rivals = [.. names.Select((name, place) => NewPlayer(name, eLanguage.EN, emblem: 1 + (place % 4)))];
        _rivals.ForEach(rival => Server.Arena.SetRank(rival, 4));
    }

    private Player NewPlayer(string name, eLanguage language, int emblem)
    {
        var player = _players.Add(_newPlayers.Create(name, language));
        player.Profile.m_Emblem = emblem;
        return player;
    }

    private void Ago(double hours, Action happens) => _past.Add((hours, happens));

    /// <summary>Runs all past events in order, each at its own time.</summary>
    private void LiveThrough()
    {
        var clock = RecordContext.Now;
        var today = clock();
        foreach (var (hoursAgo, happens) in _past.OrderByDescending(entry => entry.HoursAgo))
        {
            RecordContext.Now = () => today.AddHours(-hoursAgo);
            happens();
        }

        RecordContext.Now = clock;
    }

    /// <summary>
    /// Last week's season has ended with places and rewards; in the current one all have points, and have won more since the daily count.
    /// </summary>
    private void PlaySeasons(Player marigold)
    {
        const int week = 7 * 24;
        var season = new Season(_database, _players, _tables, _rewards);
        Ago(week, () =>
        {
            season.Refresh();
            GivePoints(marigold, 1130);
        });
        Ago(1, () =>
        {
            season.Refresh();
            season.Collect(marigold);
            GivePoints(marigold, 610);
            season.Refresh();
        });
        Ago(0, () => GivePoints(marigold, 840, won: 310));
    }

    private void GivePoints(Player marigold, int points, int won = 0)
    {
        foreach (var (place, player) in _players.Computers().Concat(_rivals).Append(marigold).Index())
        {
            player.Arena.m_Point = player == marigold ? points : 90 + (place * 397 % 1100) + (won * (place % 3) / 2);
            player.Arena.m_MaxPoint = Math.Max(player.Arena.m_MaxPoint, player.Arena.m_Point);
            Holdings.Record(player, ITEM_ID.ARENA_POINT).m_Num = player.Arena.m_Point;
            _players.Save(player);
        }
    }
}
