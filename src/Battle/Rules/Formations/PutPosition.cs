using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Where one unit of a card goes, and which one.</summary>
public readonly record struct PutPosition(Vec2 m_Pos, int m_UnitID);

/// <summary>A card's own unit, the one that it puts beside it, and their places.</summary>
public sealed record PutPositionInfo(UNIT_INFO m_MasterInfo, UNIT_INFO m_SubInfo, List<PutPosition> m_Pos);
