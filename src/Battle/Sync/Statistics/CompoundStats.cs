using System.Globalization;

namespace Quillmoor.Battle;

/// <summary>Connection statistics of a lockstep, for the whole battle and for its last twenty seconds.</summary>
public sealed class CompoundStats
{
    public const string SYNCED_FRAMES = "synced_frames";

    /// <summary>Steps that only waited for a player's input.</summary>
    public const string MISSED_FRAMES = "missed_frames";

    /// <summary>Total time of such waits in seconds.</summary>
    public const string STALL = "stall";

    /// <summary>Waits that were too long, so that a player was reported as lost.</summary>
    public const string PANIC = "panic";

    /// <summary>The connection's round-trip time in milliseconds, in each step.</summary>
    public const string PING = "ping";

    private const int BufferSize = 10;
    private const float BufferLifetime = 2;

    private readonly GenericSyncBuffer<ssStats> _bufferStats = new(BufferSize, () => new ssStats());
    private float _timer;

    /// <summary>For the whole battle.</summary>
    public ssStats m_GlobalStats { get; } = new();

    /// <summary>For the last complete window of two seconds.</summary>
    public ssStats LastWindow => _bufferStats.Previous();

    public void Increment(string key)
    {
        _bufferStats.Current().Increment(key);
        m_GlobalStats.Increment(key);
    }

    public void AddValue(string key, float value)
    {
        _bufferStats.Current().AddValue(key, value);
        m_GlobalStats.AddValue(key, value);
    }

    /// <summary>For the log, to examine bad connections.</summary>
    public override string ToString()
    {
        var stalls = m_GlobalStats.GetValue(STALL);
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{m_GlobalStats.GetValue(SYNCED_FRAMES).m_Count} ticks, {stalls.m_Count} waits of {stalls.average():0.00} s, "
            + $"{LastWindow.GetValue(MISSED_FRAMES).m_Count} steps missed at the end, "
            + $"{m_GlobalStats.GetValue(PANIC).m_Count} players given up, ping {m_GlobalStats.GetValue(PING).average():0} ms");
    }

    public void UpdateTime(float seconds)
    {
        _timer += seconds;
        if (_timer >= BufferLifetime)
        {
            _timer = 0;
            _bufferStats.MoveNext();
            _bufferStats.Current().Clear();
        }
    }
}
