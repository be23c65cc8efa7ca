using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Remembers every skill that was made, also those that are gone by the end of the tick.</summary>
internal sealed class SkillRecorder : IBattleShow
{
    public List<Battle_StageSkill> Skills { get; } = [];

    public IEnumerable<Battle_StageSkill> Of(SkillType type) => Skills.Where(skill => skill.m_SkillType == type);

    void IBattleShow.SkillAdded(Battle_StageSkill skill) => Skills.Add(skill);
}
