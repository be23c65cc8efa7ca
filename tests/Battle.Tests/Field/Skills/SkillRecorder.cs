using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Remembers every skill that was made, also those that are gone by the end of the tick.</summary>
internal sealed class SkillRecorder : IBattleShow
{
    private readonly List<int> _ticks = [];

    public List<Battle_StageSkill> Skills { get; } = [];

    public IEnumerable<Battle_StageSkill> Of(SkillType type) => Skills.Where(skill => skill.m_SkillType == type);

    /// <summary>When skills of the type were made.</summary>
    public int[] TicksOf(SkillType type) => [.. _ticks.Where((_, index) => Skills[index].m_SkillType == type)];

    void IBattleShow.SkillAdded(Battle_StageSkill skill)
    {
        Skills.Add(skill);
        _ticks.Add(skill.Context.Ticks);
    }
}
