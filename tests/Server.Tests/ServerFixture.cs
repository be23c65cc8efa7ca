[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Quillmoor.Server.Tests;

/// <summary>A server with small test tables and a clock that only moves when a test changes it.</summary>
public sealed class ServerFixture : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("quillmoor-server-").FullName;

    /// <summary>The folder with the server's tables.</summary>
    public string Content { get; init; } = Path.Combine(AppContext.BaseDirectory, "Fixtures");

    public GameServer Server { get; private set; } = null!;

    public StoppedClock Clock { get; } = new();

    public string Data => Path.Combine(_folder, "data");

    public string Bundles => Path.Combine(_folder, "bundles");

    public ApiClient NewClient() => new(Server.Host, Server.Installation.Keys);

    /// <summary>Another client on the player's device, such as after a restart.</summary>
    public ApiClient Reopen(ApiClient client) => new(Server.Host, Server.Installation.Keys)
    {
        UserID = client.UserID,
        ConnectionID = client.ConnectionID
    };

    /// <summary>The client of a player who has just signed up and logged in.</summary>
    public async Task<ApiClient> NewPlayer(string name = "Rita")
    {
        var client = NewClient();
        await client.Register(name);
        return client;
    }

    public async Task InitializeAsync()
    {
        Directory.CreateDirectory(Bundles);
        Server = await GameServer.Start(Options(), Clock);
    }

    /// <summary>Stops the server and starts it again with the same data.</summary>
    /// <param name="meanwhile">Called while the server is stopped.</param>
    public async Task Restart(Action? meanwhile = null)
    {
        await Server.DisposeAsync();
        meanwhile?.Invoke();
        Server = await GameServer.Start(Options(), Clock);
    }

    /// <summary>Starts another server with the same data.</summary>
    public Task<GameServer> StartAnother() => GameServer.Start(Options(), Clock);

    public async Task DisposeAsync()
    {
        await Server.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    private ServerOptions Options() => new()
    {
        Data = Data,
        Bundles = Bundles,
        Content = Content,
        Port = 0
    };
}

public sealed class StoppedClock : TimeProvider
{
    private static readonly DateTime Start = new(2026, 5, 20, 12, 0, 0);

    public DateTime Now { get; set; } = Start;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    /// <summary>Resets the clock to the start time of every test.</summary>
    public DateTime Reset() => Now = Start;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new(Now, TimeSpan.Zero);

    public override long GetTimestamp() => Now.Ticks;
}
