using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Knows who answers which call.</summary>
public sealed class CallDesk
{
    private readonly Dictionary<(string Api, string Mode), Func<ApiCall, Answer>> _calls = [];

    public CallDesk(GameTables tables)
    {
        new BootCalls(tables).AddTo(this);
    }

    public void Add(string api, string mode, Func<ApiCall, Answer> answer) => _calls.Add((api, mode), answer);

    public Answer Answer(ApiCall call) => _calls.TryGetValue((call.Api, call.Mode), out var answer)
        ? answer(call)
        : throw new Refusal(eRefusal.UNVERIFIED, "nobody knows this call");

    public eLanguage LanguageOf(ApiCall call) => eLanguage.JP;
}
