using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Records every skill created, including those that have ended by the end of the tick and may have been reused.</summary>
internal sealed class SkillRecorder : IBattleShow
{
    private readonly List<(SkillType Type, int Tick, Battle_StageSkill Skill)> _made = [];

    /// <summary>Names of the effects that play on without their skill.</summary>
    public List<string> FreeEffects { get; } = [];

    public List<string> Sounds { get; } = [];

    public IEnumerable<SkillType> Types => _made.Select(made => made.Type);

    public IEnumerable<Battle_StageSkill> Of(SkillType type) => _made.Where(made => made.Type == type).Select(made => made.Skill);

    /// <summary>The ticks in which skills of the type were created.</summary>
    public int[] TicksOf(SkillType type) => [.. _made.Where(made => made.Type == type).Select(made => made.Tick)];

    public void Clear() => _made.Clear();

    void IBattleShow.CreateSkillEffect(Battle_StageSkill skill, EffectInfo effect, Spot at) => FreeEffects.Add(effect.name);

    void IBattleShow.PlaySE(string soundName) => Sounds.Add(soundName);

    void IBattleShow.StartLoop(Battle_StageUnit unit, LoopSound sound, string soundName) => Sounds.Add(soundName);

    void IBattleShow.SkillAdded(Battle_StageSkill skill) => _made.Add((skill.m_SkillType, skill.Context.Ticks, skill));
}
