using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The rules of a competition's battles.</summary>
public sealed class COMPETITIONS_LIMIT_DATA(T_COMPETITIONS competition)
    : PowerLimit(competition.m_PowerLimitClass, competition.m_PowerLimitLevel, competition.m_PowerLimitSkill)
{
    /// <summary>Whether the competition has ended. Battles that begin now don't count.</summary>
    public bool IsOver => !AppDateTime.CheckInTime_FromString("", competition.m_EndDatetime);
}
