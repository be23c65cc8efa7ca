using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What fast attacks do instead of normal ones. Only free tap skills lead to them.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>A row's sub skill, but with the number of a tap skill.</summary>
    private const int SlashRush = (int)TapSkillType.TAP_SKILL_SLASH_RUSH;

    private void TapSubSkillExec(Battle_StageUnit target)
    {
        if ((int)m_CurrentUnitParam.m_SubSkillType == SlashRush)
        {
            TapSkillSlashRush(target);
        }
    }

    private void TapSkillSlashRush(Battle_StageUnit target) =>
        StrikeLater(target, m_StageUnitAnimI.GetAttackTimmingTime() * _fastAttackSpeedAdj, SkillType.EF_TAP_SKILL_SLASH_RUSH);
}
