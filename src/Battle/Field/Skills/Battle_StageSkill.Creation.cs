using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>How a skill is made, and aimed.</summary>
public sealed partial class Battle_StageSkill
{
    private const float OneFrame = 1f / 30;

    // The caster's values, of its ordinary or of its tap skill.
    private float m_CommonReactionTime;
    private float m_CommonReactionValue;
    private float m_CommonDamageTiming;
    private float m_CommonDamageValue;
    private float m_CommonAttackDamageRange;
    private float m_CommonAttackThrowSpeed;
    private float m_CommonAttackNockBackPower;

    private Spot m_StartTargetPos;

    /// <summary>The caster's row as it is now; <see cref="m_MasterUnitParam"/> is the one that it had.</summary>
    private M_UNIT_PARAM CasterRow => m_StageUnit.m_CurrentUnitParam;

    /// <param name="range">Grid units.</param>
    public void MakeSkill(SkillType type, Battle_StageUnit unit, Spot targetPos, float range, bool seFlag)
    {
        m_SkillType = type;
        m_SkillData = M_SKILL_DATA_DICT.Instance.Find(type) ?? new M_SKILL_DATA { m_SkillID = type };
        m_Player = unit.m_Player;
        SetCaster(unit);
        m_Range = range * Measure.OneGridSize;
        m_StartTargetPos = targetPos;
        TakeCommonValues();
        if (type != SkillType.GUARD && seFlag && m_SkillData.m_SEPlay)
        {
            _voice = unit.m_StageUnitAnimI;
        }

        Context.Show.SkillAdded(this);
        CreateStartEffects();
        if (m_SkillData.m_StartSEPlay)
        {
            PlaySkillSE(eSkillSE.ATTACK);
            PlaySkillLoopSE(eSkillSE.ATTACK);
        }
    }

    /// <summary>Aims the skill and runs its first step. The stage's own skills are never aimed.</summary>
    public void SetTarget(Battle_StageUnit target, Spot targetPos, float speed)
    {
        m_TargetUnit = target;
        m_LastTargetPos = target.IsAlive() ? target.m_Pos : targetPos.Ground;
        _targetHeight = target.IsAlive() ? target.m_StageUnitAnimI.m_Ofs_Body : 0;
        m_MoveVec = (targetPos.Ground - m_Pos_Start).Normalized;
        m_MoveLen = Vec2.Distance(m_Pos_Start, targetPos.Ground);
        m_MoveAdd = 0;
        m_MoveSpeed = Measure.OneGridSize * speed * m_Player.Context.Tuning.m_ThrowSpeedAdjust;
        m_AliveTime = m_SkillData.m_AliveTimeType switch
        {
            0 => OneFrame,
            1 => m_SkillData.m_AliveTime,
            2 => m_CommonReactionTime,
            3 => CasterRow.m_TapSkillBombAliveTime,
            _ => m_AliveTime
        };
        StartAtCaster();

        RunAll(m_SkillData.m_StartExecFunc, null);
        m_NowPos = m_Pos_Start;
        Step();
        ShowStartHits();
    }

    /// <summary>Makes a skill of the stage, with the values of the gimmick.</summary>
    public void SetGimmickInfo(Battle_StageUnit unit, GimmickInfo info)
    {
        m_StageUnit = unit;
        _gimmick = info;
    }

    private void SetCaster(Battle_StageUnit unit)
    {
        m_StageUnit = unit;
        m_StageUnitID = unit.m_CurrentUnitParam.m_UnitID;
        m_MasterAttack = unit.m_UnitInfo.Attack;
        m_MasterUnitParam = unit.m_CurrentUnitParam;
        m_UnitAttribute = M_COMPATIBILITY_DICT.Instance.GetUnitAttribute(m_StageUnitID);
    }

    private void TakeCommonValues()
    {
        var row = m_MasterUnitParam;
        if (m_SkillData.m_eSkillMode == eSkillMode.TAP)
        {
            m_CommonReactionTime = row.m_TapSkillReactionTime;
            m_CommonReactionValue = row.m_TapSkillReactionValue;
            m_CommonDamageTiming = row.m_TapSkillDamageTiming;
            m_CommonDamageValue = row.m_TapSkillDamageValue;
            m_CommonAttackDamageRange = row.m_TapSkillAttackDamageRange;
            m_CommonAttackThrowSpeed = row.m_TapSkillAttackThrowSpeed;
            m_CommonAttackNockBackPower = row.m_TapSkillAttackNockBackPower;
            return;
        }

        m_CommonReactionTime = row.m_SkillReactionTime;
        m_CommonReactionValue = row.m_SkillReactionValue;
        m_CommonDamageTiming = row.m_SkillDamageTiming;
        m_CommonDamageValue = row.m_SkillDamageValue;
        m_CommonAttackDamageRange = row.m_AttackDamageRange;
        m_CommonAttackThrowSpeed = row.m_AttackThrowSpeed;
        m_CommonAttackNockBackPower = row.m_AttackNockBackPower;
    }

    /// <summary>Some tap skills leave from the caster, wherever their effects stand.</summary>
    private void StartAtCaster()
    {
        switch (m_SkillType)
        {
            case SkillType.EF_TAP_SKILL_COST:
            case SkillType.EF_TAP_SKILL_ZANTETSU_KEN:
                SetPosition(m_StageUnit.m_Pos);
                break;
            case SkillType.EF_TAP_SKILL_BOOMERANG:
            case >= SkillType.EF_TAP_SKILL_DRAGON1 and <= SkillType.EF_TAP_SKILL_DRAGON5:
                SetPosition(m_StageUnit.GetPosBody());
                _loopTime = _loopTimeMax = CasterRow.m_TapSkillAttackThrowSpeed;
                _loopSwing = m_SkillType switch
                {
                    SkillType.EF_TAP_SKILL_DRAGON2 => -0.7f,
                    SkillType.EF_TAP_SKILL_DRAGON3 => -0.3f,
                    SkillType.EF_TAP_SKILL_DRAGON4 => 0.3f,
                    SkillType.EF_TAP_SKILL_DRAGON5 => 0,
                    _ => 0.7f
                };
                break;
        }
    }

    private void SetPosition(Spot pos)
    {
        m_Pos_Start = pos.Ground;
        m_Height = _startHeight = pos.Height;
    }
}
