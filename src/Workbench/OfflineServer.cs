using Microsoft.Extensions.Logging;
using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>The server's own rules in this process, with a world in memory that holds the sample account.</summary>
internal sealed class OfflineServer : IDisposable
{
    private static readonly string Content = Folders.FindUp("content");

    private readonly Database _database = new(":memory:");
    private readonly Reception _reception;

    public OfflineServer(eLanguage language)
    {
        var log = new RulesLog();
        var tables = GameTables.Load(Content, Path.Combine(Folders.Packaged, "..", "bundles"), log);
        var names = NameCheck.FromFile(Path.Combine(Content, "texts", "refused-names.txt"));
        var replays = new ReplayFiles(_database, Path.Combine(Folders.Home, "replays"));
        var desk = _database.InTransaction(() => AllCalls.Open(_database, tables, names, replays)).Result;
        _reception = new Reception(tables, desk, log);
        Player = _database.InTransaction(() => new SampleAccount(_database, tables).Create(language)).Result;
    }

    /// <summary>The sample account as it began.</summary>
    public Player Player { get; }

    public ServerAnswer Answer(OrderedDictionary<string, string> parameters)
    {
        var answer = _reception.Answer(() => Task.FromResult(new ApiCall(parameters))).Result.Answer;

        // Both sides have the same clock here.
        answer.Status.DateTime = "";
        return answer;
    }

    public void Dispose() => _database.Dispose();

    /// <summary>Nobody attacks this server, so a call that it refuses is a fault of the game.</summary>
    private sealed class RulesLog : ILogger
    {
        public IDisposable BeginScope<TState>(TState state) => null;

        public bool IsEnabled(LogLevel level) => level >= LogLevel.Warning;

        public void Log<TState>(LogLevel level, EventId id, TState state, Exception error, Func<TState, Exception, string> format)
        {
            if (IsEnabled(level))
            {
                Engine.Log.Error(error is null ? format(state, null) : $"{format(state, error)}: {error}");
            }
        }
    }
}
