using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Creating and aiming a skill.</summary>
public sealed partial class Battle_StageSkill
{
    private const float OneFrame = 1f / 30;

    // The caster's values for its ordinary skill or its tap skill.
    private float _commonReactionTime;
    private float _commonReactionValue;
    private float _commonDamageTiming;
    private float _commonDamageValue;
    private float _commonAttackDamageRange;
    private float _commonAttackThrowSpeed;
    private float _commonAttackKnockBackPower;

    private Spot _startTargetPos;

    /// <summary>The caster's current row; <see cref="m_MasterUnitParam"/> is the one when the skill was created.</summary>
    private M_UNIT_PARAM CasterRow => m_StageUnit.m_CurrentUnitParam;

    /// <param name="range">In grid units.</param>
    public void MakeSkill(SkillType type, Battle_StageUnit unit, Spot targetPos, float range, bool seFlag)
    {
        m_SkillType = type;
        m_SkillData = M_SKILL_DATA_DICT.Instance.Find(type) ?? new M_SKILL_DATA { m_SkillID = type };
        m_Player = unit.m_Player;
        SetCaster(unit);
        m_Range = range * Measure.OneGridSize;
        _startTargetPos = targetPos;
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
    public void SetTarget(Battle_StageUnit? target, Spot targetPos, float speed)
    {
        m_TargetUnit = target;
        m_LastTargetPos = target.IsAlive() ? target.m_Pos : targetPos.Ground;
        _targetHeight = target.IsAlive() ? target.m_StageUnitAnimI.m_Ofs_Body : 0;
        m_MoveVec = (targetPos.Ground - m_Pos_Start).Normalized;
        _wayLength = Vec2.Distance(m_Pos_Start, targetPos.Ground);
        _wayFlown = 0;
        _moveSpeed = Measure.OneGridSize * speed * m_Player.Context.Tuning.m_ThrowSpeedAdjust;
        _aliveTime = m_SkillData.m_AliveTimeType switch
        {
            0 => OneFrame,
            1 => m_SkillData.m_AliveTime,
            2 => _commonReactionTime,
            3 => CasterRow.m_TapSkillBombAliveTime,
            _ => _aliveTime
        };
        StartAtCaster();
        FlightStart = new Spot(m_Pos_Start, _startHeight + GetLift());

        RunAll(m_SkillData.m_StartExecFunc, null);
        m_NowPos = m_Pos_Start;
        Step();
        ShowStartHits();
    }

    /// <summary>Sets up a skill of the stage with the gimmick's values.</summary>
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
            _commonReactionTime = row.m_TapSkillReactionTime;
            _commonReactionValue = row.m_TapSkillReactionValue;
            _commonDamageTiming = row.m_TapSkillDamageTiming;
            _commonDamageValue = row.m_TapSkillDamageValue;
            _commonAttackDamageRange = row.m_TapSkillAttackDamageRange;
            _commonAttackThrowSpeed = row.m_TapSkillAttackThrowSpeed;
            _commonAttackKnockBackPower = row.m_TapSkillAttackNockBackPower;
            return;
        }

        _commonReactionTime = row.m_SkillReactionTime;
        _commonReactionValue = row.m_SkillReactionValue;
        _commonDamageTiming = row.m_SkillDamageTiming;
        _commonDamageValue = row.m_SkillDamageValue;
        _commonAttackDamageRange = row.m_AttackDamageRange;
        _commonAttackThrowSpeed = row.m_AttackThrowSpeed;
        _commonAttackKnockBackPower = row.m_AttackNockBackPower;
    }

    /// <summary>Some tap skills start at the caster, wherever their effects are.</summary>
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
