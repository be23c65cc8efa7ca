namespace Quillmoor.Battle;

/// <summary>Harm or healing that comes again and again for some time.</summary>
public struct PeriodicEffect
{
    private float _timing;
    private float _timingCount;

    /// <summary>Seconds left.</summary>
    public float Time { get; private set; }

    public float Value { get; private set; }

    public Battle_StageUnit Attacker { get; private set; }

    /// <param name="timing">Seconds between two times; with 0 there is none.</param>
    /// <param name="delay">Seconds before the first time.</param>
    public void Start(float time, float timing, float delay, float value, Battle_StageUnit attacker)
    {
        Time = time;
        _timing = timing;
        _timingCount = delay;
        Value = value;
        Attacker = attacker;
    }

    public void Clear() => Time = 0;

    /// <summary>One tick less; true when the unit feels it.</summary>
    public bool Tick()
    {
        if (Time <= 0)
        {
            return false;
        }

        Time = MathF.Max(Time - Measure.FixedDeltaTime, 0);
        _timingCount -= Measure.FixedDeltaTime;
        if (_timingCount > 0 || _timing == 0)
        {
            return false;
        }

        _timingCount = _timing;
        return true;
    }
}
