using Microsoft.Extensions.Logging;
using Quillmoor.Battle;
using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>Runs the server's own rules in this process, with a <see cref="SampleWorld"/> in memory.</summary>
internal sealed class OfflineServer : IDisposable
{
    /// <summary>The host name of the server with the public files.</summary>
    public const string Host = "workbench";

    /// <summary>The host name of the server that answers calls; it needs no network.</summary>
    public const string RulesHost = "localhost";

    /// <summary>The address of recorded battles.</summary>
    public const string ReplayHost = Host + "/replays";

    private static readonly string Content = Folders.Content;

    /// <summary>The built files that players download.</summary>
    public static readonly string Bundles = Path.Combine(Folders.Packaged, "..", "bundles");

    private static readonly RulesLog Log = new();
    private static readonly Lazy<GameTables> Tables = new(() => GameTables.Load(Content, Bundles, Log));

    private readonly Database _database = new(":memory:");
    private readonly Reception _reception;
    private readonly Relay _relay = new();

    /// <param name="beginner">The stage of the tutorial; null for an advanced player.</param>
    /// <param name="change">Changes to the sample player, or null.</param>
    public OfflineServer(eLanguage language, eTutorial? beginner, Action<Player, Database>? change)
    {
        Tables.Value.FillProcess();
        var replays = new ReplayFiles(_database, ReplayFolder);
        Player = _database.InTransaction(() =>
        {
            var world = new SampleWorld(_database, Tables.Value, replays);
            var player = beginner is { } stage ? world.CreateBeginner(language, stage) : world.Create(language);
            change?.Invoke(player, _database);
            new PlayerStore(_database).Save(player);
            return player;
        }).Result;
        var names = NameCheck.FromFile(Path.Combine(Content, "texts", "refused-names.txt"));
        var desk = _database.InTransaction(() => AllCalls.Open(_database, Tables.Value, names, replays, _relay, new Random(1), Log)).Result;
        _reception = new Reception(Tables.Value, desk, Log);
    }

    /// <summary>The player's state at the start.</summary>
    public Player Player { get; }

    public ServerAnswer Answer(OrderedDictionary<string, string> parameters)
    {
        var answer = _reception.Answer(() => Task.FromResult(new ApiCall(parameters))).Result.Answer;

        // Client and server share the same clock here.
        answer.Status.DateTime = "";
        return answer;
    }

    /// <summary>A player's current state.</summary>
    public Player Find(int id) => _database.InTransaction(() => new PlayerStore(_database).Find(id)!).Result;

    /// <summary>The player's units as the relay describes them.</summary>
    public string PlayersUnits => RelayHub.Describe(Player).Units;

    /// <summary>Connects to the relay, where other players only appear through <see cref="OfflineGame.BringOpponent"/>.</summary>
    public IRelay OpenLine(RelayClient client) => OpenLine(RelayHub.Describe(Player), client);

    public IRelay OpenLine(RelayMember who, RelayClient client) => _relay.Enter(who, client);

    /// <summary>Advances the relay by one of the game's fixed steps.</summary>
    public void Step() => _relay.Pass(TimeSpan.FromSeconds(Measure.FixedDeltaTime));

    private static string ReplayFolder => Path.Combine(Folders.Home, "replays");

    public static M_SHOP Product(int id)
    {
        var product = Tables.Value.Rows<M_SHOP>().Find(row => row.m_ShopID == id) ?? throw new ArgumentException($"There is no product {id}.");
        product.JsonToArray();
        return product;
    }

    /// <summary>Public pages, images, films and recorded battles; null for any other address.</summary>
    public static byte[]? FileAt(Uri address)
    {
        var name = address.AbsolutePath;
        var path = name.StartsWith("/replays/", StringComparison.Ordinal) ? Folders.Home + name
            : name.StartsWith("/movie/", StringComparison.Ordinal) ? Path.Combine(Bundles, name[1..])
            : Path.Combine(Bundles, Path.GetFileName(name)) is var bundle && File.Exists(bundle) ? bundle
            : Path.Combine(Content, "public", Path.GetFileName(name));
        return address.Host is Host or RulesHost && File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    public void BringFriends(int friends, int deeds) =>
        _database.InTransaction(() => FriendCrowd.Bring(_database, Tables.Value, Player, friends, deeds)).Wait();

    public void BringRivals(int count) => _database.InTransaction(() =>
    {
        const int mostPoints = 3000;
        var (players, newPlayers) = (new PlayerStore(_database), new NewPlayers(Tables.Value));
        for (var i = 0; i < count; i++)
        {
            var rival = newPlayers.Create($"Rival {i}", eLanguage.EN);
            (rival.Arena.m_RankID, rival.Arena.m_Point) = (Player.Arena.m_RankID, 1 + (i % mostPoints));
            players.Add(rival);
        }

        return count;
    }).Wait();

    public void Dispose() => _database.Dispose();

    /// <summary>There are no attackers here, so every refused call is a bug in the game.</summary>
    private sealed class RulesLog : ILogger
    {
        public IDisposable? BeginScope<TState>(TState state)
            where TState : notnull => null;

        public bool IsEnabled(LogLevel level) => level >= LogLevel.Warning;

        public void Log<TState>(LogLevel level, EventId id, TState state, Exception? error, Func<TState, Exception?, string> format)
        {
            if (IsEnabled(level))
            {
                Engine.Log.Error(error is null ? format(state, null) : $"{format(state, error)}: {error}");
            }
        }
    }
}
