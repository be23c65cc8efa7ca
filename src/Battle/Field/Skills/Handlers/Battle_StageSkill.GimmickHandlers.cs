using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Operations of the stage's own traps.</summary>
public sealed partial class Battle_StageSkill
{
    private const float FloorDamageTiming = 1;

    private static readonly GimmickInfo NoGimmick = new();

    private GimmickInfo _gimmick = NoGimmick;

    /// <summary>A black hole, which removes the unit.</summary>
    private void Swallow(Battle_StageUnit unit)
    {
        if (!unit.IsFalling && unit.m_State != Battle_StageUnit.eState.BLACKHOLE)
        {
            unit.SetState(Battle_StageUnit.eState.BLACKHOLE);
            unit.PlayBTSE(eBTSEID.SE_GMK_floor_blackhole_dmg);
            unit.m_StartPos = unit.m_Pos;
            unit.m_TargetPos = m_NowPos;
        }
    }

    private void HurtByFloor(Battle_StageUnit unit) => unit.SetContinuationDamage(FloorDamageTiming, _gimmick.Damage, m_StageUnit);

    private void HurtByGimmick(Battle_StageUnit unit) =>
        unit.SetDamage(_gimmick.Damage, HitFlags.Ordinary, m_StageUnit, attackerID: 0);

    private void SlowDownByGimmick(Battle_StageUnit unit) => unit.SetSpeedDownTime(_gimmick.ReactionTime, _gimmick.ReactionValue);

    private void PoisonByGimmick(Battle_StageUnit unit) =>
        unit.SetPoisonTime(_gimmick.ReactionTime, _gimmick.DamageTiming, _gimmick.DamageValue, m_StageUnit);

    /// <summary>The explosion is as large as the affected area.</summary>
    private void Explode(SkillType type, eBTSEID? sound = null)
    {
        m_StageUnit.CastSkill(type, m_StageUnit, m_StageUnit, m_NowPos, m_Range / Measure.OneGridSize, 0);
        if (sound != null)
        {
            m_StageUnit.PlayBTSE(sound.Value);
        }
    }
}
