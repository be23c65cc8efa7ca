namespace Quillmoor.Battle;

/// <summary>Where a tap skill would act, for the player whose finger rests on the unit.</summary>
/// <param name="Center">Middle of a circle on the ground.</param>
/// <param name="Radius">World units; 0 for no circle.</param>
/// <param name="LineEnd">End of a line that starts at the unit; null for no line.</param>
/// <param name="Friend">Who would be healed.</param>
public readonly record struct TapReach(Vec2 Center, float Radius, Vec2? LineEnd, Battle_StageUnit Friend);
