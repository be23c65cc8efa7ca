namespace Quillmoor.Game;

/// <summary>A fixed level for all units of a battle, whatever their own.</summary>
public abstract class PowerLimit(int unitClass, int level, int skill)
{
    public int PowerLimitClass { get; } = unitClass;

    /// <summary>0 if units keep their own.</summary>
    public int PowerLimitLevel { get; } = level;

    public int PowerLimitSkill { get; } = skill;

    public bool IsLimitEnable() => PowerLimitLevel > 0;
}
