using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A skill object that waits to be made.</summary>
/// <param name="_count">Seconds that are left.</param>
/// <param name="_range">Grid units.</param>
/// <param name="_cancel">It is dropped when the attack is abandoned.</param>
public readonly record struct EffectStack(
    float _count,
    SkillType _type,
    Battle_StageUnit _unit,
    Battle_StageUnit _target_unit,
    Spot _target_pos,
    float _range,
    float _speed,
    bool _cancel);
