using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Skills that the unit creates, immediately or when an attack hits.</summary>
public sealed partial class Battle_StageUnit
{
    private const float ChargeTime = 0.5f;

    private readonly List<EffectStack> _effectStackList = [];
    private bool _isMakingSkills;

    /// <summary>Creates a skill without keeping a reference to it.</summary>
    /// <inheritdoc cref="CreateSkill"/>
    public void CastSkill(
        SkillType type, Battle_StageUnit unit, Battle_StageUnit? targetUnit, Spot targetPos, float range, float speed) =>
        CreateSkill(type, unit, targetUnit, targetPos, range, speed).Release();

    /// <summary>Creates a skill for a caller that keeps a reference to it.</summary>
    /// <param name="range">In grid units.</param>
    public Battle_StageSkill CreateSkill(
        SkillType type, Battle_StageUnit unit, Battle_StageUnit? targetUnit, Spot targetPos, float range, float speed)
    {
        var skill = m_Player.CreateSkill(type, unit, targetPos, range, seFlag: true);
        skill.SetTarget(targetUnit, targetPos, speed);
        return skill;
    }

    /// <param name="delay">In seconds; 0 creates the skill in this call, and also advances all other queued skills by a tick.</param>
    /// <param name="cancel">Whether it is dropped when the attack is cancelled.</param>
    public void CreateSkillDelay(
        float delay,
        SkillType type,
        Battle_StageUnit unit,
        Battle_StageUnit? targetUnit,
        Spot targetPos,
        float range,
        float speed,
        bool cancel)
    {
        _effectStackList.Add(new EffectStack(delay, type, unit, targetUnit, targetPos, range, speed, cancel));
        if (ChargeOf(type) is { } charge)
        {
            CreateSkillDelay(MathF.Max(delay - ChargeTime, 0), charge, unit, targetUnit, targetPos, range, speed, cancel);
        }

        if (delay == 0)
        {
            UpdateDelayedSkills();
        }
    }

    private void UpdateDelayedSkills()
    {
        if (_isMakingSkills)
        {
            // Two units with counter-attacks would recurse for ever, so skills triggered by a new skill wait for the next tick.
            return;
        }

        _isMakingSkills = true;
        var waiting = _effectStackList.Count;
        for (var i = 0; i < waiting;)
        {
            var entry = _effectStackList[i];
            var left = entry._count - Measure.FixedDeltaTime;
            if (left > 0)
            {
                _effectStackList[i++] = entry with { _count = left };
                continue;
            }

            _effectStackList.RemoveAt(i);
            waiting--;
            CastSkill(entry._type, entry._unit, entry._target_unit, entry._target_pos, entry._range, entry._speed);
        }

        _isMakingSkills = false;
    }

    private void EffectStackListClear() => _effectStackList.RemoveAll(static entry => entry._cancel);

    /// <summary>The effect shown while a spell is charged; null for attacks without one.</summary>
    private static SkillType? ChargeOf(SkillType type) =>
        type switch
        {
            SkillType.ATTACK_ELECTRIC_RANGE or SkillType.ATTACK_ELECTRIC => SkillType.ATTACK_ACCUM_ELECTRIC,
            SkillType.ATTACK_ACHRO_RANGE or SkillType.ATTACK_ACHRO => SkillType.ATTACK_ACCUM_ACHRO,
            SkillType.ATTACK_ACHRO_HOLY_RANGE or SkillType.ATTACK_ACHRO_HOLY => SkillType.ATTACK_ACCUM_ACHRO_HOLY,
            SkillType.ATTACK_ACHRO_KANA_RANGE or SkillType.ATTACK_ACHRO_KANA => SkillType.ATTACK_ACCUM_ACHRO_KANA,
            SkillType.ATTACK_ACHRO_ELLVERN_RANGE or SkillType.ATTACK_ACHRO_ELLVERN => SkillType.ATTACK_ACCUM_ACHRO_ELLVERN,
            SkillType.ATTACK_ACHRO_EILEEN_RANGE or SkillType.ATTACK_ACHRO_EILEEN => SkillType.ATTACK_ACCUM_ACHRO_EILEEN,
            SkillType.ATTACK_ACHRO_MIZELL_RANGE or SkillType.ATTACK_ACHRO_MIZELL => SkillType.ATTACK_ACCUM_ACHRO_MIZELL,
            SkillType.ATTACK_ACHRO_SHINEN_RANGE or SkillType.ATTACK_ACHRO_SHINEN => SkillType.ATTACK_ACCUM_ACHRO_SHINEN,
            SkillType.ATTACK_ACHRO_TIAMAT_RANGE or SkillType.ATTACK_ACHRO_TIAMAT => SkillType.ATTACK_ACCUM_ACHRO_TIAMAT,
            SkillType.ATTACK_ICE_RANGE or SkillType.ATTACK_ICE or SkillType.ATTACK_ICE_SMALL => SkillType.ATTACK_ACCUM_ICE,
            SkillType.ATTACK_HEAL_RANGE or SkillType.ATTACK_HEAL => SkillType.ATTACK_ACCUM_HEAL,
            SkillType.ATTACK_DARK_RANGE or SkillType.ATTACK_DARK => SkillType.ATTACK_ACCUM_DARK,
            SkillType.ATTACK_FIRE_RANGE or SkillType.ATTACK_FIRE => SkillType.ATTACK_ACCUM_FIRE,
            _ => null
        };
}
