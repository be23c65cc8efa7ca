namespace Quillmoor.Game;

/// <summary>What every unit of a battle fights at, whatever its own level is.</summary>
public abstract class PowerLimit(int unitClass, int level, int skill)
{
    public int PowerLimitClass { get; } = unitClass;

    /// <summary>0: everybody keeps their own.</summary>
    public int PowerLimitLevel { get; } = level;

    public int PowerLimitSkill { get; } = skill;

    public bool IsLimitEnable() => PowerLimitLevel > 0;
}
