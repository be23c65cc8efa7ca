using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>When the unit attacks, and what ends an attack.</summary>
public sealed partial class Battle_StageUnit
{
    private const float AttackingDensity = 5;
    private const float FastAttackTime = 0.3f;

    /// <summary>Seconds until the next attack may start.</summary>
    internal float m_AttackWaitTime;

    public bool m_AttackStop;

    /// <summary>Only off while a developer tests the unit.</summary>
    public bool m_DebugAttack = true;

    /// <summary>Number of fast attacks left.</summary>
    private int _fastAttack;

    /// <summary>Factor on the delay of hits, set when the last attack wait began.</summary>
    private float _fastAttackSpeedAdj = 1;

    private Battle_StageUnit? _oldAttackTargetUnit;

    /// <summary>Number of consecutive attacks on the same target.</summary>
    internal int m_OldAttackCount;

    /// <summary>The bosses of a tag match fight like kings until shortly before the end.</summary>
    private bool FightsLikeKing => IsBoss && Context.m_TagMatchBattle
        ? Context.GetDispTime() > Context.GetBossKingMoveTime()
        : IsSpecialUnit && !IsSkillUnit;

    /// <summary>Seconds between two attacks.</summary>
    public float GetAttackWaitTime() =>
        m_CurrentUnitParam.m_AttackSpeed / Context.Tuning.m_AttackSpeedAdjust * AttackSpeedUpFactor * AttackSpeedDownFactor
            * (_fastAttack < 1 ? 1 : FastAttackTime);

    public float GetAttackAnimTime() => m_CurrentUnitParam.m_AttackAnimTime / Context.Tuning.m_AttackSpeedAdjust;

    public void AttackAnimCancel() => m_StageUnitAnimI.SetAttack(false, 0);

    private void StartAttackWait()
    {
        m_AttackWaitTime = GetAttackWaitTime();
        _fastAttackSpeedAdj = _fastAttack < 1 ? 1 : FastAttackTime;
    }

    private void UpdateAttackWaitTime()
    {
        if (m_AttackWaitTime > 0)
        {
            m_AttackWaitTime -= Measure.FixedDeltaTime * (m_FreezeTime > 0 ? m_FreezeValue : 1);
        }
    }

    private void AttackExec()
    {
        SetDensity(AttackingDensity);
        if (m_Player.m_AttackStop || m_AttackStop || !m_DebugAttack)
        {
            SetMoveState();
            StartAttackWait();
            return;
        }

        if (!IsSkillUnit && !IsSpecialUnit && (!m_TargetUnit.IsAlive() || m_TargetUnit.m_HpNow <= 0))
        {
            SetMoveState();
            StartAttackWait();
            _fastAttack = 0;
            EffectStackListClear();
            return;
        }

        if (m_AttackWaitTime > 0)
        {
            return;
        }

        if (m_GhostTime > 0)
        {
            GhostClear();
        }

        EndRushRun();
        if (Attack())
        {
            m_StageUnitAnimI.SetAttack(true, GetAttackAnimTime() * _fastAttackSpeedAdj);
            return;
        }

        AttackAnimCancel();
        if (IsSpecialUnit && !m_TargetUnit.IsAlive())
        {
            FaceForward();
        }
    }

    /// <summary>True if the unit has attacked.</summary>
    private bool Attack() =>
        FightsLikeKing ? KingHealerGuardUnitAttackExec()
        : IsSkillUnit ? SkillUnitAttackExec()
        : NormalUnitAttackExec();

    /// <summary>Ends the run of a rush, whose hit lands now.</summary>
    private void EndRushRun()
    {
        if (m_CurrentUnitParam.m_SecondAttackType != SecondAttackType.SECOND_ATTACK_RUSH)
        {
            return;
        }

        AwaitNextRush();
        if (m_TargetUnit.IsAlive())
        {
            CreateEffectOneShot("charge_hit01a", m_TargetUnit.GetPosBody());
        }
    }
}
