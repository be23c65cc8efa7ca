using System.Collections.Concurrent;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Dispatches calls to their handlers. Each call is answered in one transaction and only once: a client that missed the answer sends the
/// same request again, and gets the first answer.
/// </summary>
/// <param name="refresh">Applies the changes over time that concern all players; it must run before any player is read.</param>
/// <param name="state">Returns everything a client knows of its player, as it is now.</param>
public sealed class CallDesk(
    Database database, PlayerStore players, Limits limits, Relay relay, Action refresh, Func<Player, Answer> state)
{
    /// <summary>For each player. Clients only ask again for their latest ones.</summary>
    private const int KeptAnswers = 100;

    private static readonly TimeSpan AnswerLife = TimeSpan.FromHours(1);

    /// <summary>Available without the database, which may be what has failed.</summary>
    private readonly ConcurrentDictionary<int, eLanguage> _languages = [];

    /// <summary>Whoever sends many calls at once holds up only their own. Few players share a line, and nobody can choose it.</summary>
    private readonly SemaphoreSlim[] _lines = [.. Enumerable.Range(0, 1024).Select(_ => new SemaphoreSlim(1))];

    private readonly Dictionary<(string Api, string Mode), Func<ApiCall, Task<Reply>>> _calls = [];

    public PlayerStore Players => players;

    /// <summary>Whether the disk is full, so that the current call may only read.</summary>
    public bool OnlyReads { get; private set; }

    /// <summary>Adds a call whose answer never changes.</summary>
    /// <param name="read">Takes note of the call.</param>
    public void AddReady(string api, string mode, string data, Action<ApiCall>? read = null)
    {
        var reply = Task.FromResult(new Reply(data, [], IsPublic: true));
        _calls.Add((api, mode), call =>
        {
            read?.Invoke(call);
            return reply;
        });
    }

    /// <summary>
    /// Adds a call made before there is a session. Its answer contains an account's keys, so only an identical request gets it again.
    /// </summary>
    public void AddOpen(string api, string mode, Func<ApiCall, Answer> answer) => _calls.Add((api, mode), call =>
    {
        var trace = call.Trace;
        return InTurn(call, () => AnswerOnce(call.UserID, trace, () => new Reply(answer(call).Write(), [])));
    });

    /// <summary>Adds a call of a player with a session. Its changes to the player are saved.</summary>
    public void Add(string api, string mode, Func<ApiCall, Player, Answer> answer) =>
        _calls.Add((api, mode), call => InTurn(call, () => AnswerOnce(call, answer)));

    /// <summary>The same for a call that can't always be answered at once. Other calls are handled while it waits.</summary>
    public void Add(string api, string mode, Func<ApiCall, Player, Answer> answer, Func<ApiCall, Player, Task> wait) =>
        _calls.Add((api, mode), async call =>
        {
            await await AskAbout(call.UserID, call.Session, player => wait(call, player));
            return await InTurn(call, () => AnswerOnce(call, answer));
        });

    /// <summary>Adds a call whose answer is secret and therefore isn't stored; a repeated request gets a new one.</summary>
    public void AddSecret(string api, string mode, Func<ApiCall, Player, Answer> answer) =>
        _calls.Add((api, mode), call => AnswerWithoutStoring(call, player => answer(call, player)));

    /// <summary>
    /// Adds the call by which a client asks for the answer to an earlier request, after it was lost. There is none if the request was lost.
    /// </summary>
    public void AddRecall(string api) => _calls.Add((api, ""), call => InTurn(call, () =>
    {
        players.Enter(call.UserID, call.Session);
        return FindReply($"{call.UserID}/{call.Text(AppConfigParam.ID)}") ?? Reply.Empty;
    }));

    /// <summary>The player's state, for a client whose call came too late. It isn't stored, so a repeated request is tried again.</summary>
    public Task<Reply> TellState(ApiCall call) => AnswerWithoutStoring(call, state);

    public Task<Reply> Answer(ApiCall call) => _calls.TryGetValue((call.Api, call.Mode), out var answer)
        ? answer(call)
        : throw new Refusal(eRefusal.UNVERIFIED, "unknown call");

    /// <summary>Whoever signs up says it. For others it is Japanese until their first call.</summary>
    public eLanguage LanguageOf(ApiCall call) =>
        call.Mode == "Regist" ? call.Language(AppConfigParam.TYPE) : _languages.GetValueOrDefault(call.UserID, eLanguage.JP);

    /// <summary>Reads from a player with a session, for callers other than API calls.</summary>
    public Task<T> AskAbout<T>(int userID, string session, Func<Player, T> read) =>
        InLine(userID, session, () => database.InTransaction(() => read(players.Enter(userID, session))));

    private async Task<T> InLine<T>(int userID, string session, Func<Task<T>> work)
    {
        var line = _lines[(uint)HashCode.Combine(userID, session) % _lines.Length];
        await line.WaitAsync();
        try
        {
            return await work();
        }
        finally
        {
            line.Release();
        }
    }

    private Task<Reply> InTurn(ApiCall call, Func<Reply> answer) => InLine(call.UserID, call.Session, async () =>
    {
        try
        {
            return await AnswerInTurn(call, answer);
        }
        catch (FullDiskException)
        {
            return await database.InTransaction(() => AnswerOnlyReading(answer));
        }
    });

    private Task<Reply> AnswerInTurn(ApiCall call, Func<Reply> answer) => database.InTransaction(() =>
    {
        // The player was told that the call failed, and would pay twice on trying again. A retry by the client repeats the same request.
        call.HungUp.ThrowIfCancellationRequested();
        refresh();
        if (players.Find(call.UserID) is { } player)
        {
            _languages[player.ID] = player.Language;
        }

        return answer();
    });

    private Reply AnswerOnlyReading(Func<Reply> answer)
    {
        OnlyReads = true;
        try
        {
            var reply = answer();
            return database.HasChanged ? throw new FullDiskException() : reply;
        }
        finally
        {
            OnlyReads = false;
        }
    }

    private Task<Reply> AnswerWithoutStoring(ApiCall call, Func<Player, Answer> answer) => InTurn(call, () =>
    {
        var player = players.Enter(call.UserID, call.Session);
        return AnswerPlayer(player, () => answer(player));
    });

    private Reply AnswerPlayer(Player player, Func<Answer> answer)
    {
        if (OnlyReads)
        {
            return ReadFor(player, answer);
        }

        player.NotePresence();
        var given = answer();
        var reply = new Reply(given.Write(), given.CarriesNotices && !relay.IsHere(player.ID) ? player.TakeNotices() : []);
        players.Save(player);
        return reply;
    }

    /// <summary>When the player was last seen, and which notices they got, isn't worth refusing the call.</summary>
    private Reply ReadFor(Player player, Func<Answer> answer)
    {
        var lastSeen = player.LastSeen;
        var reply = new Reply(answer().Write(), []);
        player.LastSeen = lastSeen;
        players.Save(player);
        return reply;
    }

    private Reply AnswerOnce(ApiCall call, Func<ApiCall, Player, Answer> answer)
    {
        var player = players.Enter(call.UserID, call.Session);
        return AnswerOnce(player.ID, call.RequestID, () =>
        {
            limits.Check(eLimited.CHANGE, $"{player.ID}");
            var reply = AnswerPlayer(player, () => answer(call, player));
            if (database.HasChanged)
            {
                limits.Count(eLimited.CHANGE, $"{player.ID}");
            }

            return reply;
        });
    }

    private Reply AnswerOnce(int userID, string id, Func<Reply> answer)
    {
        var request = $"{userID}/{id}";
        if (FindReply(request) is { } earlier)
        {
            return earlier;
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

            // A 0 follows the slash in the order of letters, so these are all of the player's.
            database.Execute($"""
                DELETE FROM replies WHERE request <> {request} AND request IN (
                    SELECT request FROM replies WHERE request BETWEEN {$"{userID}/"} AND {$"{userID}0"} ORDER BY made DESC LIMIT -1 OFFSET {KeptAnswers})
                """);
        }

        return reply;
    }

    private Reply? FindReply(string request) => database.Query(
        $"SELECT data, notices FROM replies WHERE request = {request}",
        row => new Reply(row.GetString(0), [.. JsonHelper.ListFromJson<Menu_ToastData>(row.GetString(1))])).SingleOrDefault();
}
