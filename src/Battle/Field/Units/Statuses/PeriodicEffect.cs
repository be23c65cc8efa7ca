namespace Quillmoor.Battle;

/// <summary>Periodic damage or healing for a limited time.</summary>
public struct PeriodicEffect
{
    private float _timing;
    private float _timingCount;

    /// <summary>Seconds left.</summary>
    public float Time { get; private set; }

    public float Value { get; private set; }

    public Battle_StageUnit? Attacker { get; private set; }

    /// <param name="timing">Seconds between two effects; 0 for none.</param>
    /// <param name="delay">Seconds before the first effect.</param>
    public void Start(float time, float timing, float delay, float value, Battle_StageUnit? attacker)
    {
        Time = time;
        _timing = timing;
        _timingCount = delay;
        Value = value;
        Attacker = attacker;
    }

    public void Clear() => Time = 0;

    /// <summary>Advances by one tick; true if the unit is affected in it.</summary>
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
