using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Operations that let further projectiles fly, or change the way of this one.</summary>
public sealed partial class Battle_StageSkill
{
    private const float SmallestSpread = 0.2f;

    /// <summary>One arrow that hits, and more that only fall around it.</summary>
    private void SkillExecMultipleBow()
    {
        if (HasLinkSkills(2, "MultipleBow define Error"))
        {
            CreateLinkSkill(0, m_StageUnit).SetTarget(m_TargetUnit, m_LastTargetPos, m_CommonAttackThrowSpeed);
            ScatterLinkSkill(m_StageUnit, 1, 4, 0.1f, 0.7f);
        }
    }

    /// <summary>The same from the king, with the strength of the card.</summary>
    private void SkillExecItemMultipleBow()
    {
        if (HasLinkSkills(2, "MultipleBow define Error") && m_Player.GetKing() is { } king)
        {
            var arrow = CreateLinkSkill(0, king);
            arrow.m_StageUnit = m_StageUnit;
            arrow.m_StageUnitID = m_StageUnitID;
            arrow.m_MasterAttack = m_MasterAttack;
            arrow.m_MasterUnitParam = m_MasterUnitParam;
            arrow.m_UnitAttribute = m_UnitAttribute;
            arrow.SetTarget(m_TargetUnit, m_LastTargetPos, m_CommonAttackThrowSpeed);
            ScatterLinkSkill(king, 1, 10, 0.1f, 0.7f);
        }
    }

    private void SkillExecFiveDragon()
    {
        if (HasLinkSkills(1, "FiveDragon define Error"))
        {
            for (var i = 0; i < Math.Min(m_SkillData.m_LinkSkill.Length, 5); i++)
            {
                ScatterLinkSkill(m_StageUnit, i, 1, 0.01f, 0.1f);
            }
        }
    }

    /// <summary>A mirror throws the projectile back at the side that it came from.</summary>
    private void SkillExecReflection(Battle_StageUnit unit)
    {
        if (m_ReflectionFlg || !(unit.Resists(ResistanceAttr.REFLECTION) || unit.m_ReflectionTime > 0))
        {
            return;
        }

        if (m_SkillData.m_ExtEffect.Length > 0)
        {
            CreateEffect(m_SkillData.m_ExtEffect[0], unit.GetPosBody(), unit.m_Pos);
        }

        m_ReflectionFlg = true;
        var way = m_LastTargetPos - m_NowPos;
        m_Pos_Start = m_NowPos;
        m_LastTargetPos = m_NowPos + way with { Y = -way.Y };
        m_MoveVec = (m_LastTargetPos - m_Pos_Start).Normalized;
        m_MoveLen = Vec2.Distance(m_Pos_Start, m_LastTargetPos);
        m_MoveAdd = 0;
    }

    private void SkillExecResetTarget() => m_StageUnit.m_TargetUnit = null;

    private void SkillExecBowAStart() => Context.Show.PlaySE("SE_BT_attack_020009");

    private void SkillExecBowAEnd() => Context.Show.PlaySE("SE_BT_attack_020009_damage");

    /// <summary>The blow waits until the spear has come down.</summary>
    private void SkillExecDamageSpearB()
    {
        if (GetEffect(0) is { m_IsStarted: false } spear)
        {
            spear.m_IsStarted = true;
            var timing = EffectTiming.GetDamageTiming(spear.m_Info.name);
            m_AliveTime = timing > 0 ? timing : m_AliveTime;
        }
    }

    private void SkillExecDamageSpearBFinish() => Context.Show.PlaySE(nameof(eBTSEID.SE_BT_death_unit));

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
            m_SkillData.m_LinkSkill[index].m_SkillID, unit, m_LastTargetPos, m_CommonAttackDamageRange, seFlag: true);

    /// <summary>Each one comes down somewhere around the target, a moment after the others.</summary>
    private void ScatterLinkSkill(Battle_StageUnit unit, int index, int count, float shortestDelay, float longestDelay)
    {
        var spread = m_CommonAttackDamageRange * Measure.OneGridSize;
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
                m_CommonAttackDamageRange,
                m_CommonAttackThrowSpeed,
                cancel: false);
        }
    }
}
