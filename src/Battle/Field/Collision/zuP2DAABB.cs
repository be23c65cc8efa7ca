namespace Quillmoor.Battle;

/// <summary>A bounding box in world coordinates.</summary>
public readonly record struct zuP2DAABB(Vec2 m_LowerBound, Vec2 m_UpperBound);
