using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Operations that launch further projectiles.</summary>
public sealed partial class Battle_StageSkill
{
    private const float SmallestSpread = 0.2f;

    /// <summary>Shoots one arrow that hits, and several that only fall around it.</summary>
    private void ShootArrows()
    {
        if (HasLinkSkills(2, "MultipleBow define Error"))
        {
            CreateLinkSkill(0, m_StageUnit).SetTarget(m_TargetUnit, m_LastTargetPos, _commonAttackThrowSpeed);
            ScatterLinkSkill(m_StageUnit, 1, 4, 0.1f, 0.7f);
        }
    }

    /// <summary>The same from the king's position, with the strength of the card.</summary>
    private void ShootArrowsFromKing()
    {
        if (HasLinkSkills(2, "MultipleBow define Error") && m_Player.GetKing() is { } king)
        {
            var arrow = CreateLinkSkill(0, king);
            arrow.m_StageUnit = m_StageUnit;
            arrow.m_StageUnitID = m_StageUnitID;
            arrow.m_MasterAttack = m_MasterAttack;
            arrow.m_MasterUnitParam = m_MasterUnitParam;
            arrow.m_UnitAttribute = m_UnitAttribute;
            arrow.SetTarget(m_TargetUnit, m_LastTargetPos, _commonAttackThrowSpeed);
            ScatterLinkSkill(king, 1, 10, 0.1f, 0.7f);
        }
    }

    private bool HasLinkSkills(int count, string complaint)
    {
        if (m_SkillData.m_LinkSkill.Length >= count)
        {
            return true;
        }

        RecordContext.Log(complaint);
        return false;
    }

    private Battle_StageSkill CreateLinkSkill(int index, Battle_StageUnit unit) =>
        unit.m_Player.CreateSkill(
            m_SkillData.m_LinkSkill[index].m_SkillID, unit, m_LastTargetPos, _commonAttackDamageRange, seFlag: true);

    /// <summary>Each one lands near the target, with a random delay.</summary>
    private void ScatterLinkSkill(Battle_StageUnit unit, int index, int count, float shortestDelay, float longestDelay)
    {
        var spread = _commonAttackDamageRange * Measure.OneGridSize;
        for (var i = 0; i < count; i++)
        {
            var x = Context.Random.rand_f32_clamp(SmallestSpread * spread, spread);
            var y = Context.Random.rand_f32_clamp(SmallestSpread * spread, spread);
            var delay = Context.Random.rand_f32_clamp(shortestDelay, longestDelay);
            unit.CreateSkillDelay(
                delay,
                m_SkillData.m_LinkSkill[index].m_SkillID,
                unit,
                m_TargetUnit,
                new Vec2(m_LastTargetPos.X + x - 0.5f * spread, m_LastTargetPos.Y + y - 0.5f * spread),
                _commonAttackDamageRange,
                _commonAttackThrowSpeed,
                cancel: false);
        }
    }
}
