using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Free tap skills that make the unit or its allies stronger, faster or more resistant.</summary>
public sealed partial class Battle_StageUnit
{
    private bool TapAttackPowerUpAreaExec(bool exec) => Burst(exec, SkillType.EF_TAP_SKILL_ATTACK_POWERUP_AREA);

    private bool TapMagicAttrPowerUpExec(bool exec)
    {
        if (exec)
        {
            SetMagicPowerUpTime(TapReactionTime);
        }

        return Burst(exec, SkillType.EF_TAP_SKILL_MAGIC_ATTR_POWERUP);
    }

    private bool TapMoveSpeedUpExec(bool exec)
    {
        if (exec)
        {
            PlayTapSE(eSkillSE.ATTACK);
            ShowAtBody(QuickEffect);
            SetSpeedUpTime(TapReactionTime, TapReactionValue);
        }

        return !exec && HasOpponentInSight();
    }

    private bool TapSubstitutionExec(bool exec)
    {
        if (exec)
        {
            SetSubstitutionTime(TapReactionTime);
            Burst(exec, SkillType.EF_TAP_SKILL_SUBSTITUTION);
        }

        return !exec && HasOpponentInSight();
    }

    private bool TapItemDamageDownExec(bool exec)
    {
        if (exec)
        {
            SetItemAttackDownTime(TapReactionTime, TapReactionValue);
        }

        return !exec && GetHPPer() < 0.8f;
    }

    private bool TapManDamageExec(bool exec) => BoostOwnAttack(exec);

    private bool TapWomanDamageExec(bool exec) => BoostOwnAttack(exec);

    private bool TapHumanDamageExec(bool exec) => BoostOwnAttack(exec);

    private bool TapDragonDamageExec(bool exec) => BoostOwnAttack(exec);

    private bool TapFurryDamageExec(bool exec) => BoostOwnAttack(exec);

    private bool TapBeastDamageExec(bool exec) => BoostOwnAttack(exec);

    private bool TapRockDamageExec(bool exec) => BoostOwnAttack(exec);

    private bool TapLizardDamageExec(bool exec) => BoostOwnAttack(exec);

    private bool TapAlienDamageExec(bool exec) => BoostOwnAttack(exec);

    private bool TapAttackSpeedUpFarExec(bool exec)
    {
        if (exec)
        {
            var friend = FindFarthestFriend();
            friend.ShowAtBody(QuickEffect);
            friend.SetAttackSpeedUpTime(TapReactionTime, TapReactionValue);
        }

        return !exec;
    }

    private bool TapDefencePowerUpExec(bool exec)
    {
        var isWorthIt = Burst(exec, SkillType.EF_TAP_SKILL_DEFENSE_POWERUP);
        if (exec)
        {
            SetDefenceUpTime(TapReactionTime, TapReactionValue);
        }

        return isWorthIt;
    }

    private bool TapAddDamageExec(bool exec)
    {
        if (exec)
        {
            SetAddDamageTime(TapReactionTime);
        }

        return !exec && HasOpponentInSight();
    }

    private bool TapFlameGrantExec(bool exec) => Grant(exec, SkillType.EF_TAP_SKILL_FLAME_GRANT);

    private bool TapIceGrantExec(bool exec) => Grant(exec, SkillType.EF_TAP_SKILL_ICE_GRANT);

    private bool TapDarknessGrantExec(bool exec) => Grant(exec, SkillType.EF_TAP_SKILL_DARKNESS_GRANT);

    private bool TapThunderGrantExec(bool exec) => Grant(exec, SkillType.EF_TAP_SKILL_THUNDER_GRANT);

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
