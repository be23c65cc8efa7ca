[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Quillmoor.Server.Tests;

/// <summary>A server with small tables of its own and a clock that stands still until a test moves it.</summary>
public sealed class ServerFixture : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("quillmoor-server-").FullName;

    /// <summary>The tables that the server reads.</summary>
    public string Content { get; init; } = Path.Combine(AppContext.BaseDirectory, "Fixtures");

    public GameServer Server { get; private set; } = null!;

    public StoppedClock Clock { get; } = new();

    public string Data => Path.Combine(_folder, "data");

    public string Bundles => Path.Combine(_folder, "bundles");

    public ApiClient NewClient() => new(Server.Host, Server.Installation.Keys);

    /// <summary>The client of somebody who has just signed up and logged in.</summary>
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

    /// <summary>Ends the server and starts it again on the same data.</summary>
    /// <param name="meanwhile">What happens to the data before that.</param>
    public async Task Restart(Action? meanwhile = null)
    {
        await Server.DisposeAsync();
        meanwhile?.Invoke();
        Server = await GameServer.Start(Options(), Clock);
    }

    /// <summary>Starts another server on the same data.</summary>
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

    /// <summary>Puts it back to where every test begins.</summary>
    public DateTime Reset() => Now = Start;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => new(Now, TimeSpan.Zero);

    public override long GetTimestamp() => Now.Ticks;
}
