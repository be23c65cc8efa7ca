using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Free tap skills that make the unit or its friends stronger, faster or harder to hurt.</summary>
public sealed partial class Battle_StageUnit
{
    private bool TapAttackPowerUpAreaExec(bool _flg) => Burst(_flg, SkillType.EF_TAP_SKILL_ATTACK_POWERUP_AREA);

    private bool TapMagicAttrPowerUpExec(bool _flg)
    {
        if (_flg)
        {
            SetMagicPowerUpTime(TapReactionTime);
        }

        return Burst(_flg, SkillType.EF_TAP_SKILL_MAGIC_ATTR_POWERUP);
    }

    private bool TapMoveSpeedUpExec(bool _flg)
    {
        if (_flg)
        {
            PlayTapSE(eSkillSE.ATTACK);
            ShowAtBody(QuickEffect);
            SetSpeedUpTime(TapReactionTime, TapReactionValue);
        }

        return !_flg && HasOpponentInSight();
    }

    private bool TapSubsitutionExec(bool _flg)
    {
        if (_flg)
        {
            SetSubstitutionTime(TapReactionTime);
            Burst(_flg, SkillType.EF_TAP_SKILL_SUBSTITUTION);
        }

        return !_flg && HasOpponentInSight();
    }

    private bool TapItemDamageDownExec(bool _flg)
    {
        if (_flg)
        {
            SetItemAttackDownTime(TapReactionTime, TapReactionValue);
        }

        return !_flg && GetHPPer() < 0.8f;
    }

    private bool TapManDamageExec(bool _flg) => BoostOwnAttack(_flg);

    private bool TapWomanDamageExec(bool _flg) => BoostOwnAttack(_flg);

    private bool TapHumanDamageExec(bool _flg) => BoostOwnAttack(_flg);

    private bool TapDragonDamageExec(bool _flg) => BoostOwnAttack(_flg);

    private bool TapFurryDamageExec(bool _flg) => BoostOwnAttack(_flg);

    private bool TapBeastDamageExec(bool _flg) => BoostOwnAttack(_flg);

    private bool TapRockDamageExec(bool _flg) => BoostOwnAttack(_flg);

    private bool TapLizardDamageExec(bool _flg) => BoostOwnAttack(_flg);

    private bool TapAlienDamageExec(bool _flg) => BoostOwnAttack(_flg);

    private bool TapAttackSpeedUpFarExec(bool _flg)
    {
        if (_flg)
        {
            var friend = FindFarthestFriend();
            friend.ShowAtBody(QuickEffect);
            friend.SetAttackSpeedUpTime(TapReactionTime, TapReactionValue);
        }

        return !_flg;
    }

    private bool TapDefencePowerUpExec(bool _flg)
    {
        var isWorthIt = Burst(_flg, SkillType.EF_TAP_SKILL_DEFENSE_POWERUP);
        if (_flg)
        {
            SetDefenceUpTime(TapReactionTime, TapReactionValue);
        }

        return isWorthIt;
    }

    private bool TapAddDamageExec(bool _flg)
    {
        if (_flg)
        {
            SetAddDamageTime(TapReactionTime);
        }

        return !_flg && HasOpponentInSight();
    }

    private bool TapFlameGrantExec(bool _flg) => Grant(_flg, SkillType.EF_TAP_SKILL_FLAME_GRANT);

    private bool TapIceGrantExec(bool _flg) => Grant(_flg, SkillType.EF_TAP_SKILL_ICE_GRANT);

    private bool TapDarknessGrantExec(bool _flg) => Grant(_flg, SkillType.EF_TAP_SKILL_DARKNESS_GRANT);

    private bool TapThunderGrantExec(bool _flg) => Grant(_flg, SkillType.EF_TAP_SKILL_THUNDER_GRANT);

    private bool BoostOwnAttack(bool exec)
    {
        if (exec)
        {
            SetAttackPowerUpTime(TapReactionTime, TapReactionValue);
        }

        return !exec && GetHPPer() < 0.8f;
    }

    private bool Grant(bool exec, SkillType type)
    {
        if (exec)
        {
            CastSkill(type, this, null, m_Pos, m_CurrentUnitParam.m_TapSkillRange, 0);
        }

        return !exec && CheckAreaUnit(m_Pos, m_CurrentUnitParam.m_TapSkillRange);
    }
}
