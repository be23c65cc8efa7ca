using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A status for a limited time, and the aura that shows it.</summary>
public struct TimedEffect
{
    /// <summary>Seconds left.</summary>
    public float Time;

    public float Value;
    public Battle_StageSkill? Aura;

    /// <summary>The factor of this status, or else that of an aura of the same kind; 1 if neither applies. They aren't combined.</summary>
    public readonly float FactorBeside(in Continuation aura) => Time > 0 ? Value : aura.Value;

    public void Start(Battle_StageUnit unit, float time, float value, SkillType aura, float range = Battle_StageUnit.AuraRange)
    {
        Time = time;
        Value = value;
        unit.StartAura(ref Aura, aura, range);
    }

    public void Clear()
    {
        Time = 0;
        Battle_StageUnit.EndAura(ref Aura);
    }

    /// <summary>Advances by one tick.</summary>
    public void Tick()
    {
        if (Battle_StageUnit.RunsOut(ref Time))
        {
            Clear();
        }
    }
}
