namespace Quillmoor.Battle;

/// <summary>Battles create skills all the time, so skills without a reference to them are reused to avoid allocations.</summary>
public sealed partial class Battle_StageSkill
{
    private readonly Stack<EffectObjectInfo> _spareEffects = [];

    private bool _isReleased;

    /// <summary>Called once by the last holder of a reference; the object may be reused when the skill has ended.</summary>
    internal void Release()
    {
        _isReleased = true;
        GiveBack();
    }

    /// <summary>Resets everything to the state of a new skill.</summary>
    internal void Renew()
    {
        IsRemoved = _isReleased = false;
        foreach (var effect in m_Effect)
        {
            _spareEffects.Push(effect);
        }

        m_Effect.Clear();
        _units.Clear();
        _pendingHits.Clear();

        (m_SkillType, m_SkillData, m_Player, _gimmick) = (default, null!, null!, NoGimmick);
        (m_StageUnit, m_StageUnitID, m_MasterAttack, m_MasterUnitParam, m_UnitAttribute) = (null!, 0, 0, null!, null!);
        (_commonReactionTime, _commonReactionValue, _commonDamageTiming, _commonDamageValue) = (0, 0, 0, 0);
        (_commonAttackDamageRange, _commonAttackThrowSpeed, _commonAttackKnockBackPower) = (0, 0, 0);
        (m_TargetUnit, _startTargetPos, m_LastTargetPos, m_Range, _isReflected) = (null, default, default, 0, false);
        (m_NowPos, m_Pos_Start, m_Height, _startHeight, _targetHeight) = (default, default, 0, 0, 0);
        (m_MoveVec, FlightStart, _wayLength, _wayFlown, _moveSpeed, _aliveTime) = (default, default, 0, 0, -1, 0);
        (_loopTime, _loopTimeMax, _loopSwing) = (0, 0, 0);
        (_hasBeamHit, _beamHitEffect, _beamHitTiming, _beamHitMagnification) = (false, null, 0, 1);
        (_isEnd, _isFinishExec, _isLoopEnd, m_IsFloorActive) = (false, true, false, false);
        (_damageTime, _endTime) = (0, 0);
        (_costPlusPlayer, _costPlusValue, _drainValue, m_HpRate, m_TapCount) = (null, 0, 0, 1, 0);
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
