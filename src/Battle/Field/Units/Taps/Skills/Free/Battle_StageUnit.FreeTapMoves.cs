using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Free tap skills that move the unit.</summary>
public sealed partial class Battle_StageUnit
{
    private bool TapJumpExec(bool exec) => TapJump(exec, LandQuietly);

    private bool TapJumpDivisionExec(bool exec) => TapJump(exec, LandInParts);

    private bool TapReturnAttackPowerUpExec(bool exec)
    {
        if (exec)
        {
            PlayTapSE(eSkillSE.ATTACK);
            WarpTo(m_PutPos);
            SetAttackPowerUpTime(TapReactionTime, TapReactionValue);
        }

        return !exec && HasOpponentInSight();
    }

    private bool TapReturnFollowAttackExec(bool exec)
    {
        if (exec)
        {
            WarpTo(m_PutPos);
            CastSkill(SkillType.EF_TAP_SKILL_RETURN_FOLLOW_ATTACK, this, null, m_Pos, TapRange, 0);
        }

        return !exec && HasOpponentInSight();
    }
}
