using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A queued skill.</summary>
/// <param name="_count">Seconds left.</param>
/// <param name="_range">In grid units.</param>
/// <param name="_cancel">Whether it is dropped when the attack is cancelled.</param>
public readonly record struct EffectStack(
    float _count,
    SkillType _type,
    Battle_StageUnit _unit,
    Battle_StageUnit? _target_unit,
    Spot _target_pos,
    float _range,
    float _speed,
    bool _cancel);
