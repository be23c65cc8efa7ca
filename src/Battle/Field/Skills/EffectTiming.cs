namespace Quillmoor.Battle;

/// <summary>When effect animations reach their hit. The battle has no access to the images.</summary>
public static class EffectTiming
{
    /// <summary>In seconds; 0 for effects that no skill waits for.</summary>
    public static float GetDamageTiming(string effectName) =>
        effectName switch
        {
            "ball_fall01a" or "ball_timing01a" => 0.5f,
            _ => 0
        };
}
