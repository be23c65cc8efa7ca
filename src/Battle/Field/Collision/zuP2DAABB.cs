namespace Quillmoor.Battle;

/// <summary>A box around a shape, in the coordinates of the world.</summary>
public readonly record struct zuP2DAABB(Vec2 m_LowerBound, Vec2 m_UpperBound);
