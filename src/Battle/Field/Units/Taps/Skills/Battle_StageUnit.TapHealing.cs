using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Tap skills that heal, or end a status of allies.</summary>
public sealed partial class Battle_StageUnit
{
    private const string RecoveryEffect = "tap_recovery01a";

    private bool TapMyHealExec(bool exec)
    {
        if (exec)
        {
            HealSelf();
        }

        return !exec && CheckAreaMyUnit(m_Pos, TapRange);
    }

    private bool TapMyAndFarHeal(bool exec)
    {
        if (!exec)
        {
            return CheckAreaMyUnit(m_Pos, TapRange);
        }

        HealSelf();
        var friend = FindFarthestFriend();
        if (friend != this)
        {
            CastSkill(SkillType.HEALER, this, friend, friend.m_Pos, Measure.OneGridSize, TapThrowSpeed);
        }

        return false;
    }

    private bool TapMyAndRangeHeal(bool exec)
    {
        if (exec)
        {
            SetHeal(TapReactionValue);
            CastSkill(SkillType.EF_TAP_SKILL_HEAL, this, null, m_Pos, TapRange, 0);
        }

        return !exec && CheckAreaMyUnit(m_Pos, TapRange);
    }

    private void HealSelf()
    {
        PlayTapSE(eSkillSE.LANDING);
        ShowAtBody(HealEffect);
        SetHeal(TapReactionValue);
    }
}
