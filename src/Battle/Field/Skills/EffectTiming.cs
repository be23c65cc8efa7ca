namespace Quillmoor.Battle;

/// <summary>When the animations of effects reach their blow. The battle can't ask the pictures.</summary>
public static class EffectTiming
{
    /// <summary>Seconds; 0 for effects that no skill waits for.</summary>
    public static float GetDamageTiming(string effectName) =>
        effectName switch
        {
            "ball_fall01a" or "ball_timing01a" => 0.5f,
            _ => 0
        };
}
