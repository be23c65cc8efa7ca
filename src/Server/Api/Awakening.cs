namespace Quillmoor.Server;

/// <summary>
/// Knows when the server's computer has slept. The server then reads all that was sent meanwhile, and only a moment later that those who
/// sent it have given up. Calls wait for that moment, so that nothing is bought which the player was told has failed.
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

    /// <param name="now">A clock that goes on while the computer sleeps.</param>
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
