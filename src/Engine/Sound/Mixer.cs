namespace Quillmoor.Engine;

/// <summary>
/// Four volumes in decibels, -80 (silent) to 0: a master volume and one per group. Sound players track a sound's time themselves, so
/// waiting for its end works without a sound device.
/// </summary>
public sealed class Mixer
{
    public const float Silent = -80;

    private readonly float[] _decibels = new float[Enum.GetValues<SoundGroup>().Length];
    private float _master;

    public static Mixer Current { get; } = new();

    public float Master
    {
        get => _master;
        set => _master = Math.Clamp(value, Silent, 0);
    }

    public float this[SoundGroup group]
    {
        get => _decibels[(int)group];
        set => _decibels[(int)group] = Math.Clamp(value, Silent, 0);
    }

    /// <summary>Opened by the window; null in tests and on machines without sound.</summary>
    internal SoundDevice? Device { get; set; }

    internal float GainOf(SoundGroup group) => Gain(Master) * Gain(this[group]);

    private static float Gain(float decibels) => decibels <= Silent ? 0 : MathF.Pow(10, decibels / 20);
}
