using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The rules of a competition's battles.</summary>
public sealed class COMPETITIONS_LIMIT_DATA(T_COMPETITIONS competition)
    : PowerLimit(competition.m_PowerLimitClass, competition.m_PowerLimitLevel, competition.m_PowerLimitSkill);
