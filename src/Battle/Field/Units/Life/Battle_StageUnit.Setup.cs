using Quillmoor.Records;

namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    private const float OpeningTime = 2;
    internal const float AuraRange = 2;

    /// <summary>Suppresses the appearance voice.</summary>
    private bool _startVoiceOff;

    /// <summary>Called inside the call that creates the unit, which is already updated in the same tick.</summary>
    public void Setup(Battle_Player player, AddUnitData order)
    {
        player.UnitSetup(this, order);
        _startVoiceOff = !order._se_flag;
        if (order._warp_flag)
        {
            CreateEffectOneShot("warp_out01a", m_Pos);
        }

        m_RushTimming = m_SubUnitTimming = m_CurrentUnitParam.m_SecondAttackTiming;
        m_TapCount = order._hop_count;
        m_HpNow = m_HpMax * order._hp_per;
        FirstActivation();
        Context.Show.UnitAdded(this);
    }

    /// <summary>Sets the unit's owner and card.</summary>
    public void SetUnitInfo(Battle_Player player, UNIT_INFO info, int uniqNo, bool tapExecFlag)
    {
        m_Player = player;
        m_UnitInfo = info;
        m_UniqNo = uniqNo;
        m_CurrentUnitParam = info.ParamCalc;
        _unitAttribute = M_COMPATIBILITY_DICT.Instance.GetUnitAttribute(m_CurrentUnitParam.m_UnitID);
        m_HpMax = m_HpNow = info.HpMax;
        _tapStartTime = Context.Tuning.m_TapStartTime;
        m_TapExecFlg = m_TapReactionFlg = tapExecFlag;
        _startSoundTime = Context.Tuning.m_StartSETime;
        m_MoveWaitTime = IsKing || IsBoss ? 0 : m_CurrentUnitParam.m_MoveWaitTime;
        m_StageUnitAnimI.LoadRow();
        m_StageUnitAnimI.SetRotateFix(IsFrontTeam ? 0 : 180);
        SetPhysicsObject(info.ParamCalc);
    }

    public void SetInitPosition(Vec2 pos)
    {
        m_Pos = m_TargetPos = m_PutPos = pos;
        _physicsObject?.SetTransform(pos);
    }

    /// <summary>Called at the start of the battle for units placed before.</summary>
    public void BattleStart()
    {
        if (IsSpecialUnit)
        {
            m_SpecialUnitOpeningTime = OpeningTime;
        }
    }

    private void FirstActivation()
    {
        _lifeSubTimming = m_CurrentUnitParam.m_LifeSubTimming;
        _healerExecCount = Context.Tuning.m_HealerExecMax;
        _guardExecCount = Context.Tuning.m_GuardExecMax;
        m_BattleInfoUnit.m_ID = m_CurrentUnitParam.m_UnitID;
        m_BattleInfoUnit.m_UniqNo = m_UniqNo;
        m_Player.AddInfoUnit(m_BattleInfoUnit);

        if (m_CurrentUnitParam.m_ResistanceAttr.HasFlag(ResistanceAttr.REFLECTION))
        {
            _mirrorAura = CreateAura(SkillType.EF_MIRROR_AURA, m_Pos);
        }

        if (IsBoss)
        {
            _bossAura = CreateAura(SkillType.EF_BOSS_AURA, GetPosBody());
        }

        if (m_CurrentUnitParam.m_SubSkillType == SubSkillType.EF_SUBATTACK_INVINCIBLE)
        {
            var row = m_CurrentUnitParam;
            _stateInvincibleSkill = CreateSkill(
                SkillType.EF_STATE_INVINCIBLE, this, null, m_Pos, row.m_AttackDamageRange, row.m_AttackThrowSpeed);
        }
    }

    private Battle_StageSkill CreateAura(SkillType type, Spot pos) =>
        CreateSkill(type, this, null, pos, AuraRange, m_CurrentUnitParam.m_AttackThrowSpeed);
}
