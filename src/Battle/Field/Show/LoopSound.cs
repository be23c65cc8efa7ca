namespace Quillmoor.Battle;

/// <summary>The looping sounds that one unit can have at a time.</summary>
public enum LoopSound
{
    Confusion,
    SpeedDown,
    Guard,
    Ghost
}
