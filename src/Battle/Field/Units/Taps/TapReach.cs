namespace Quillmoor.Battle;

/// <summary>Where a tap skill would act, for the player who holds a finger on the unit.</summary>
/// <param name="Center">Centre of a circle on the ground.</param>
/// <param name="Radius">In world units; 0 for no circle.</param>
/// <param name="LineEnd">End of a line from the unit; null for no line.</param>
/// <param name="Friend">The ally that would be healed.</param>
public readonly record struct TapReach(Vec2 Center, float Radius, Vec2? LineEnd, Battle_StageUnit? Friend);
