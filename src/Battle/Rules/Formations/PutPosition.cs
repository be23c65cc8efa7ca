using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Position and id of one unit of a card.</summary>
public readonly record struct PutPosition(Vec2 m_Pos, int m_UnitID);

/// <summary>A card's own unit, its additional unit, and the positions of all.</summary>
public sealed record PutPositionInfo(UNIT_INFO m_MasterInfo, UNIT_INFO m_SubInfo, List<PutPosition> m_Pos);
