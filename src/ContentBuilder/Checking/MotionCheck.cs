using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Finds animation rows that don't fit their figure: attacks that hit on the wrong frame, feet that slide.</summary>
public sealed class MotionCheck(FigureBook book)
{
    /// <summary>Sliding by less than this share of a step isn't noticeable.</summary>
    private const float Tolerance = .08f;

    /// <summary>The speed on the field, in units per second, at which the walk plays exactly as fast as the row says.</summary>
    private const float SpeedOfRow = .4f;

    /// <summary>Steps look shorter towards and away from the viewer than sideways; this is a value in between.</summary>
    private const float SeenStep = .87f;

    /// <summary>One line for each fault. The tables must be loaded.</summary>
    public IEnumerable<string> Run()
    {
        var figures = book.Figures.SelectMany(f => f.Twins.Prepend(f.Number).Select(number => (number, f)))
            .ToDictionary(p => p.number, p => p.f);
        foreach (var anim in M_UNIT_ANIM_DICT.Instance.GetDictionary().Values)
        {
            var unit = M_UNIT_PARAM_DICT.Instance.Find(anim.m_UnitID);
            if (unit is null or { IsSkillUnit: true } || !figures.TryGetValue(M_UNIT_PARAM.GetOriginUnitID(anim.m_UnitID), out var figure))
            {
                continue;
            }

            if (anim.m_AttackTimming != Motion.HitFrame || !anim.m_Attack.SequenceEqual(Motion.AttackTimes))
            {
                yield return $"M_UNIT_ANIM {anim.m_UnitID}: {figure.Name} strikes on picture {Motion.HitFrame}, "
                    + $"with the times {string.Join(", ", Motion.AttackTimes)}";
            }

            var travel = figure.Travel * BattleSheets.PixelsPerModelUnit / BattleSheets.PixelsPerUnit * unit.m_Size * SeenStep;
            var fitting = anim.m_Walk.Sum() * .01f * SpeedOfRow / travel;
            if (unit.m_MoveSpeed > 0 && travel > 0 && MathF.Abs(anim.m_AnimSpeed_Move / fitting - 1) > Tolerance)
            {
                yield return $"M_UNIT_ANIM {anim.m_UnitID}: the feet of {figure.Name} slide; they stand with m_AnimSpeed_Move {fitting:0.00}";
            }
        }
    }
}
