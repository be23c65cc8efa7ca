using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Free tap skills that move the unit.</summary>
public sealed partial class Battle_StageUnit
{
    private bool TapJumpExec(bool _flg) => TapJump(_flg, LandQuietly);

    private bool TapJumpDivisionExec(bool _flg) => TapJump(_flg, LandInParts);

    private bool TapReturnAttackPowerUpExec(bool _flg)
    {
        if (_flg)
        {
            PlayTapSE(eSkillSE.ATTACK);
            WarpTo(m_PutPos);
            SetAttackPowerUpTime(TapReactionTime, TapReactionValue);
        }

        return !_flg && HasOpponentInSight();
    }

    private bool TapReturnFollowAttackExec(bool _flg)
    {
        if (_flg)
        {
            WarpTo(m_PutPos);
            CastSkill(SkillType.EF_TAP_SKILL_RETURN_FOLLOW_ATTACK, this, null, m_Pos, TapRange, 0);
        }

        return !_flg && HasOpponentInSight();
    }
}
