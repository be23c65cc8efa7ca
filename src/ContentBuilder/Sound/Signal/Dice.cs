namespace Quillmoor.ContentBuilder;

/// <summary>Repeatable random numbers: the same seed always gives the same performance.</summary>
public sealed class Dice(ulong seed)
{
    private ulong _state = seed * 0x9E3779B97F4A7C15UL + 0x1234567;

    /// <summary>0 to 1.</summary>
    public double Next()
    {
        _state += 0x9E3779B97F4A7C15UL;
        var z = _state;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9UL;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EBUL;
        return ((z ^ (z >> 31)) >> 11) / (double)(1UL << 53);
    }

    public double Range(double low, double high) => low + (high - low) * Next();

    /// <summary>-1 to 1, uniformly distributed.</summary>
    public double Either() => Next() * 2 - 1;

    /// <summary>Mostly near 0, seldom beyond ±2.</summary>
    public double Bell() => (Next() + Next() + Next() + Next() - 2) * 1.73;

    /// <summary>The value, a little larger or smaller.</summary>
    public double Near(double value, double part) => value * (1 + part * Either());
}
