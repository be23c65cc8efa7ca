using System.Collections.Concurrent;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Knows who answers which call. A call is answered in one transaction and only once: a client that didn't get the answer sends the same
/// request again, and then gets what was answered the first time.
/// </summary>
/// <param name="refresh">What time has changed for everybody; it has to be settled before any player is read.</param>
/// <param name="state">All that a client knows of its player, as it is now.</param>
public sealed class CallDesk(Database database, PlayerStore players, Action refresh, Func<Player, Answer> state)
{
    private static readonly TimeSpan AnswerLife = TimeSpan.FromHours(1);

    /// <summary>Known without the database, which may be what has failed.</summary>
    private readonly ConcurrentDictionary<int, eLanguage> _languages = [];

    private readonly Dictionary<(string Api, string Mode), Func<ApiCall, Task<Reply>>> _calls = [];

    /// <summary>A call whose answer never changes.</summary>
    public void AddReady(string api, string mode, string data)
    {
        var reply = Task.FromResult(new Reply(data, [], IsPublic: true));
        _calls.Add((api, mode), _ => reply);
    }

    /// <summary>
    /// A call that comes before there is a session. Its answer holds the keys of an account, so only a request that repeats all that the
    /// first one said gets it again.
    /// </summary>
    public void AddOpen(string api, string mode, Func<ApiCall, Answer> answer) =>
        _calls.Add((api, mode), call => InTurn(call, () => AnswerOnce(call.Trace, () => new Reply(answer(call).Write(), []))));

    /// <summary>A call of a player with a session. What the answer changes in the player is kept.</summary>
    public void Add(string api, string mode, Func<ApiCall, Player, Answer> answer) =>
        _calls.Add((api, mode), call => InTurn(call, () => AnswerOnce(call, answer)));

    /// <summary>The same for a call that can't always be answered at once. While it waits, others have their turn.</summary>
    public void Add(string api, string mode, Func<ApiCall, Player, Answer> answer, Func<ApiCall, Player, Task> wait) =>
        _calls.Add((api, mode), async call =>
        {
            await await AskAbout(call.UserID, call.Session, player => wait(call, player));
            return await InTurn(call, () => AnswerOnce(call, answer));
        });

    /// <summary>A call whose answer is a secret and therefore isn't kept; a repeated request gets a new one.</summary>
    public void AddSecret(string api, string mode, Func<ApiCall, Player, Answer> answer) =>
        _calls.Add((api, mode), call => AnswerAnew(call, player => answer(call, player)));

    /// <summary>What a client goes on with whose call came too late. It isn't kept: a repeated request has its chance again.</summary>
    public Task<Reply> TellState(ApiCall call) => AnswerAnew(call, state);

    public Task<Reply> Answer(ApiCall call) => _calls.TryGetValue((call.Api, call.Mode), out var answer)
        ? answer(call)
        : throw new Refusal(eRefusal.UNVERIFIED, "nobody knows this call");

    /// <summary>Japanese for players who haven't been here yet.</summary>
    public eLanguage LanguageOf(ApiCall call) => _languages.GetValueOrDefault(call.UserID, eLanguage.JP);

    /// <summary>Something about a player with a session, for those who know players in other ways than by calls.</summary>
    public Task<T> AskAbout<T>(int userID, string session, Func<Player, T> read) =>
        database.InTransaction(() => read(players.Enter(userID, session)));

    private Task<Reply> InTurn(ApiCall call, Func<Reply> answer) => database.InTransaction(() =>
    {
        // The player was told that the call has failed, and would pay twice. An attempt that is still awaited carries the same request.
        call.HungUp.ThrowIfCancellationRequested();
        refresh();
        if (players.Find(call.UserID) is { } player)
        {
            _languages[player.ID] = player.Language;
        }

        return answer();
    });

    private Task<Reply> AnswerAnew(ApiCall call, Func<Player, Answer> answer) => InTurn(call, () =>
    {
        var player = players.Enter(call.UserID, call.Session);
        return AnswerPlayer(player, () => answer(player));
    });

    private Reply AnswerPlayer(Player player, Func<Answer> answer)
    {
        player.IsSeen();
        var given = answer();
        var reply = new Reply(given.Write(), given.IsHeard ? player.TakeNotices() : []);
        players.Save(player);
        return reply;
    }

    private Reply AnswerOnce(ApiCall call, Func<ApiCall, Player, Answer> answer)
    {
        var player = players.Enter(call.UserID, call.Session);
        return AnswerOnce($"{call.UserID}/{call.RequestID}", () => AnswerPlayer(player, () => answer(call, player)));
    }

    private Reply AnswerOnce(string request, Func<Reply> answer)
    {
        var earlier = database.Query(
            $"SELECT data, notices FROM replies WHERE request = {request}",
            row => new Reply(row.GetString(0), [.. JsonHelper.ListFromJson<Menu_ToastData>(row.GetString(1))]));
        if (earlier.Count > 0)
        {
            return earlier[0];
        }

        var reply = answer();
        if (database.HasChanged)
        {
            var now = RecordContext.Now();
            database.Execute($"DELETE FROM replies WHERE made < {DateText.Write(now - AnswerLife)}");
            database.Execute($"""
                INSERT INTO replies (request, made, data, notices)
                VALUES ({request}, {DateText.Write(now)}, {reply.Data}, {JsonOverlay.Write(reply.Notices)})
                """);
        }

        return reply;
    }
}
