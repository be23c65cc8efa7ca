using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What fast attacks do in place of the normal ones.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Stands in a row's sub skill, but is the number of a tap skill.</summary>
    private const int SlashRush = (int)TapSkillType.TAP_SKILL_SLASH_RUSH;

    private void TapSubSkillExec()
    {
        if ((int)m_CurrentUnitParam.m_SubSkillType == SlashRush)
        {
            TapSkillSlashRush();
        }
    }

    private void TapSkillSlashRush() =>
        StrikeTargetLater(m_StageUnitAnimI.GetAttackTimmingTime() * m_FastAttackSpeedAdj, SkillType.EF_TAP_SKILL_SLASH_RUSH);
}
