namespace Quillmoor.Battle;

/// <summary>The looping sounds of a unit, at most one of each.</summary>
public enum LoopSound
{
    Confusion,
    SpeedDown,
    Guard,
    Ghost
}
