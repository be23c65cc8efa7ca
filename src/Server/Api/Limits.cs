using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Limits actions that would harm other players or the server in large numbers. Normal play never reaches the limits. Counts are only in
/// memory.
/// </summary>
public sealed class Limits
{
    private static readonly Dictionary<eLimited, (int Most, TimeSpan Within)> Rules = new()
    {
        [eLimited.APPLICATION] = (3, TimeSpan.FromDays(1)),
        [eLimited.STAMP] = (20, TimeSpan.FromMinutes(1)),
        [eLimited.SIGN_UP] = (60, TimeSpan.FromHours(1)),
        [eLimited.WRONG_CODE] = (10, TimeSpan.FromHours(1)),

        // Full-grown companions win the tale's first episode again in less than a minute.
        [eLimited.BATTLE] = (400, TimeSpan.FromHours(3)),
        [eLimited.COMPUTER_IN_BATTLE] = (450, TimeSpan.FromHours(3)),
        [eLimited.CHANGE] = (10_000, TimeSpan.FromDays(1))
    };

    private readonly Dictionary<(eLimited What, string Who), (DateTime Begun, int Count)> _counts = [];

    public bool IsReached(eLimited what, string who) => CountOf(what, who).Count >= Rules[what].Most;

    /// <exception cref="Refusal">The limit is reached.</exception>
    public void Check(eLimited what, string who)
    {
        if (IsReached(what, who))
        {
            throw new Refusal(eRefusal.TOO_OFTEN, $"{who} has reached the limit for {what}");
        }
    }

    public void Count(eLimited what, string who)
    {
        foreach (var (key, _) in _counts.Where(entry => IsOver(entry.Key.What, entry.Value.Begun)).ToList())
        {
            _counts.Remove(key);
        }

        var (begun, count) = CountOf(what, who);
        _counts[(what, who)] = (begun, count + 1);
    }

    private (DateTime Begun, int Count) CountOf(eLimited what, string who) =>
        _counts.TryGetValue((what, who), out var counted) && !IsOver(what, counted.Begun) ? counted : (RecordContext.Now(), 0);

    private static bool IsOver(eLimited what, DateTime begun) => (RecordContext.Now() - begun).Duration() >= Rules[what].Within;
}
