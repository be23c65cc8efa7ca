namespace Quillmoor.Battle;

/// <summary>A fight makes skills all the time. Those that nobody keeps are used again, so that it costs no memory.</summary>
public sealed partial class Battle_StageSkill
{
    private readonly Stack<EffectObjectInfo> _spareEffects = [];

    private bool _isReleased;

    /// <summary>Called once, by the only one who could still refer to the skill: when it is over, it can become another one.</summary>
    internal void Release()
    {
        _isReleased = true;
        GiveBack();
    }

    /// <summary>Everything is as in a new skill.</summary>
    internal void Renew()
    {
        IsRemoved = _isReleased = false;
        foreach (var effect in m_Effect)
        {
            _spareEffects.Push(effect);
        }

        m_Effect.Clear();
        _units.Clear();
        m_DamageUnitBuf.Clear();

        (m_SkillType, m_SkillData, m_Player, _gimmick) = (default, null, null, NoGimmick);
        (m_StageUnit, m_StageUnitID, m_MasterAttack, m_MasterUnitParam, m_UnitAttribute) = (null, 0, 0, null, null);
        (m_CommonReactionTime, m_CommonReactionValue, m_CommonDamageTiming, m_CommonDamageValue) = (0, 0, 0, 0);
        (m_CommonAttackDamageRange, m_CommonAttackThrowSpeed, m_CommonAttackNockBackPower) = (0, 0, 0);
        (m_TargetUnit, m_StartTargetPos, m_LastTargetPos, m_Range, m_ReflectionFlg) = (null, default, default, 0, false);
        (m_NowPos, m_Pos_Start, m_Height, _startHeight, _targetHeight) = (default, default, 0, 0, 0);
        (m_MoveVec, m_MoveLen, m_MoveAdd, m_MoveSpeed, m_AliveTime) = (default, 0, 0, -1, 0);
        (_loopTime, _loopTimeMax, _loopSwing) = (0, 0, 0);
        (m_BeamHitFlg, m_BeamHitEffect, m_BeamHitTiming, m_BeamHitMagnification) = (false, null, 0, 1);
        (m_IsEnd, m_IsFinishExec, m_IsLoopEnd, m_IsFloorActive) = (false, true, false, false);
        (m_DamageTimmingTime, m_EndTime) = (0, 0);
        (m_CostPlusPlayer, m_CostPlusValue, m_DrainValue, m_HpRate, m_TapCount) = (null, 0, 0, 1, 0);
        (_voice, _hasLoop) = (null, false);
    }

    private void GiveBack()
    {
        if (IsRemoved && _isReleased)
        {
            holder.KeepForReuse(this);
        }
    }
}
