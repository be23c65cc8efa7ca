namespace Quillmoor.Server;

/// <summary>
/// Detects that the server's computer was asleep. The server then reads all requests received in the meantime, and notices only a moment
/// later that their clients have disconnected. Calls wait for that moment, so that no purchase succeeds after it was reported as failed.
/// </summary>
public sealed class Awakening : IDisposable
{
    private const int Beat = 1000;

    private static readonly TimeSpan Sleep = TimeSpan.FromSeconds(4);
    private static readonly TimeSpan Moment = TimeSpan.FromSeconds(0.5);

    private readonly Lock _turn = new();
    private readonly Func<DateTime> _now;
    private readonly Timer _heart;
    private DateTime _lastBeat;
    private DateTime _wokeUp;

    /// <param name="now">A clock that continues while the computer sleeps.</param>
    public Awakening(Func<DateTime> now)
    {
        _now = now;
        _lastBeat = now();
        _heart = new Timer(_ => HasJustWoken(), null, Beat, Beat);
    }

    public Task Pass() => HasJustWoken() ? Task.Delay(Moment) : Task.CompletedTask;

    public void Dispose() => _heart.Dispose();

    public bool HasJustWoken()
    {
        lock (_turn)
        {
            var now = _now();
            _wokeUp = now - _lastBeat > Sleep ? now : _wokeUp;
            _lastBeat = now;
            return (now - _wokeUp).Duration() < Moment;
        }
    }
}
