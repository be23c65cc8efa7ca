using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Operations of the stage's own traps.</summary>
public sealed partial class Battle_StageSkill
{
    private const float FloorDamageTiming = 1;

    private static readonly GimmickInfo NoGimmick = new();

    private GimmickInfo _gimmick = NoGimmick;

    /// <summary>Thorns.</summary>
    private void SkillExecGimmickFloorDamageA(Battle_StageUnit unit)
    {
        if (m_IsFloorActive)
        {
            unit.SetContinuationDamage(FloorDamageTiming, _gimmick.Damage, m_StageUnit);
        }
    }

    /// <summary>Poison.</summary>
    private void SkillExecGimmickFloorDamageB(Battle_StageUnit unit)
    {
        if (m_IsFloorActive)
        {
            PoisonByGimmick(unit);
            SkillExecGimmickFloorDamageA(unit);
        }
    }

    /// <summary>A black hole, from which nobody comes back.</summary>
    private void SkillExecGimmickFloorDamageC(Battle_StageUnit unit)
    {
        if (m_IsFloorActive && !unit.IsFalling && unit.m_State != Battle_StageUnit.eState.BLACKHOLE)
        {
            unit.SetState(Battle_StageUnit.eState.BLACKHOLE);
            unit.PlayBTSE(eBTSEID.SE_GMK_floor_blackhole_dmg);
            unit.m_StartPos = unit.m_Pos;
            unit.m_TargetPos = m_NowPos;
        }
    }

    /// <summary>Ice.</summary>
    private void SkillExecGimmickFloorDamageD(Battle_StageUnit unit)
    {
        if (m_IsFloorActive)
        {
            unit.SetSpeedDownTime(_gimmick.ReactionTime, _gimmick.ReactionValue);
            SkillExecGimmickFloorDamageA(unit);
        }
    }

    private void SkillExecGimmickDamageA(Battle_StageUnit unit) =>
        unit.SetDamage(_gimmick.Damage, HitFlags.Ordinary, m_StageUnit, attackerID: 0);

    private void SkillExecGimmickDamageB(Battle_StageUnit unit)
    {
        SkillExecGimmickDamageA(unit);
        unit.SetNockBack(m_NowPos, _gimmick.NockBack);
    }

    private void SkillExecGimmickDamageC(Battle_StageUnit unit)
    {
        SkillExecGimmickDamageA(unit);
        unit.SetSpeedDownTime(_gimmick.ReactionTime, _gimmick.ReactionValue);
    }

    private void SkillExecGimmickDamageD(Battle_StageUnit unit)
    {
        SkillExecGimmickDamageA(unit);
        unit.SetStunTime(_gimmick.ReactionTime);
    }

    private void SkillExecGimmickDamageE(Battle_StageUnit unit)
    {
        SkillExecGimmickDamageA(unit);
        PoisonByGimmick(unit);
    }

    /// <summary>The ball says itself what kind it is.</summary>
    private void SkillExecIronExp() =>
        Explode(
            GetEffect(0)?.m_State switch
            {
                2 => SkillType.GIMMICK_IRON_BALL_B_EXP,
                3 => SkillType.GIMMICK_IRON_BALL_C_EXP,
                4 => SkillType.GIMMICK_IRON_BALL_D_EXP,
                5 => SkillType.GIMMICK_IRON_BALL_E_EXP,
                _ => SkillType.GIMMICK_IRON_BALL_A_EXP
            });

    private void SkillExecIronExpA() => Explode(SkillType.GIMMICK_IRON_BALL_A_EXP, eBTSEID.SE_GMK_ironball_iron_dmg);

    private void SkillExecIronExpB() => Explode(SkillType.GIMMICK_IRON_BALL_B_EXP, eBTSEID.SE_GMK_ironball_bomb_dmg);

    private void SkillExecIronExpC() => Explode(SkillType.GIMMICK_IRON_BALL_C_EXP, eBTSEID.SE_GMK_ironball_blizzard_dmg);

    private void SkillExecIronExpD() => Explode(SkillType.GIMMICK_IRON_BALL_D_EXP, eBTSEID.SE_GMK_ironball_thunder_dmg);

    private void SkillExecIronExpE() => Explode(SkillType.GIMMICK_IRON_BALL_E_EXP, eBTSEID.SE_GMK_ironball_poison_dmg);

    private void PoisonByGimmick(Battle_StageUnit unit) =>
        unit.SetPoisonTime(_gimmick.ReactionTime, _gimmick.DamageTiming, _gimmick.DamageValue, m_StageUnit);

    /// <summary>As large as the area that was hit.</summary>
    private void Explode(SkillType type, eBTSEID? sound = null)
    {
        m_StageUnit.CastSkill(type, m_StageUnit, m_StageUnit, m_NowPos, m_Range / Measure.OneGridSize, 0);
        if (sound != null)
        {
            m_StageUnit.PlayBTSE(sound.Value);
        }
    }
}
