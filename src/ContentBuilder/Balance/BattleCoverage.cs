/*
 * Collects what the battles of a series report through IBattleShow, then prints how much of the
 * known skills and tap skills came up. The dictionaries serve as sets, and are concurrent because
 * battles running in parallel share one instance.
 */
using System.Collections.Concurrent;
using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Records which skills and tap skills were used in a series of battles.</summary>
public sealed class BattleCoverage : IBattleShow
{
    private readonly ConcurrentDictionary<SkillType, bool> _skills = [];
    private readonly ConcurrentDictionary<TapSkillType, bool> _taps = [];

    void IBattleShow.SkillAdded(Battle_StageSkill skill) => _skills.TryAdd(skill.m_SkillType, true);

    void IBattleShow.SetColorAnim(Battle_StageUnit unit, ColorAnim anim)
    {
        if (anim == ColorAnim.TAP_START)
        {
            _taps.TryAdd(unit.m_CurrentUnitParam.m_TapSkillType, true);
        }
    }

    public void Print(TextWriter output)
    {
        Print(output, "skills", M_SKILL_DATA_DICT.Instance.GetDictionary().Keys, _skills);
        var taps = Enum.GetValues<TapSkillType>();
        // Both bounds are exclusive, so neither the guard's value nor the closing one counts as a
        // tap skill to be covered.
        taps = Array.FindAll(taps, type => type is > TapSkillType.TAP_SKILL_GUARD and < TapSkillType.TAP_SKILL_LAST);
        Print(output, "tap skills", taps, _taps);
    }

    private static void Print<T>(TextWriter output, string what, IReadOnlyCollection<T> all, ConcurrentDictionary<T, bool> seen)
        where T : notnull
    {
        // Counts from the full list, so a type seen but not listed there changes nothing: 3
        // missing of 10 print as "7 of 10".
        var missing = all.Where(one => !seen.ContainsKey(one)).ToList();
        var rest = missing.Count > 0 ? ", but not " + string.Join(", ", missing) : "";
        output.WriteLine($"{all.Count - missing.Count} of {all.Count} {what} came up{rest}");
    }
}
