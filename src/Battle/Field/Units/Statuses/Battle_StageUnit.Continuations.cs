using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Effects of the auras in which the unit stands.</summary>
public sealed partial class Battle_StageUnit
{
    public Continuation m_StateContinuationSpeedUp = new();
    public Continuation m_StateContinuationSpeedDown = new();
    public Continuation m_StateContinuationAttackSpeedUp = new();
    public Continuation m_StateContinuationAttackSpeedDown = new();
    public Continuation m_StateContinuationAttackPowerUp = new();
    public Continuation m_StateContinuationAttackPowerDown = new();
    public Battle_StageSkill? m_StateContinuationPoisonAura;

    private PeriodicContinuation _stateContinuationHeal;
    private PeriodicContinuation _stateContinuationPoison;
    private PeriodicContinuation _stateContinuationDamage;

    public void SetContinuationSpeedUp(float value) => m_StateContinuationSpeedUp.Request(value);

    public void SetContinuationSpeedDown(float value) => m_StateContinuationSpeedDown.Request(value);

    public void SetContinuationAttackSpeedUp(float value) => m_StateContinuationAttackSpeedUp.Request(value);

    public void SetContinuationAttackSpeedDown(float value) => m_StateContinuationAttackSpeedDown.Request(value);

    public void SetContinuationAttackPowerUp(float value) => m_StateContinuationAttackPowerUp.Request(value);

    public void SetContinuationAttackPowerDown(float value) => m_StateContinuationAttackPowerDown.Request(value);

    public void SetContinuationHeal(float timing, float value) => _stateContinuationHeal.Request(timing, value, null);

    public void SetContinuationPoison(float timing, float value, Battle_StageUnit attacker)
    {
        if (!Resists(ResistanceAttr.POISON))
        {
            _stateContinuationPoison.Request(timing, value, attacker);
        }
    }

    public void SetContinuationDamage(float timing, float value, Battle_StageUnit attacker) =>
        _stateContinuationDamage.Request(timing, value, attacker);

    private void UpdateStateContinuation()
    {
        _stateContinuationHeal.TakeRequest();
        _stateContinuationPoison.TakeRequest();
        _stateContinuationDamage.TakeRequest();
        if (_stateContinuationHeal.IsDue())
        {
            ReceiveHeal(_stateContinuationHeal.m_Value);
        }

        UpdateHarm(ref _stateContinuationPoison);
        ShowWhile(_stateContinuationPoison.m_ExecFlag, ref m_StateContinuationPoisonAura, SkillType.EF_STATE_POISON);
        UpdateHarm(ref _stateContinuationDamage);

        UpdateFactor(ref m_StateContinuationSpeedUp, AtStatePos(SkillType.EF_STATE_SPEEDUP_A));
        UpdateFactor(ref m_StateContinuationSpeedDown, SkillType.EF_STATE_SPEEDDOWN);
        UpdateFactor(ref m_StateContinuationAttackSpeedUp, AtStatePos(SkillType.EF_STATE_ATTACK_SPEEDUP_A));
        UpdateFactor(ref m_StateContinuationAttackSpeedDown, SkillType.EF_STATE_ATTACK_SPEEDDOWN);
        UpdateFactor(ref m_StateContinuationAttackPowerUp, AtStatePos(SkillType.EF_STATE_ATTACK_POWERUP_A));
        UpdateFactor(ref m_StateContinuationAttackPowerDown, SkillType.EF_STATE_ATTACK_POWERDOWN);
    }

    private void UpdateHarm(ref PeriodicContinuation harm)
    {
        if (harm.IsDue())
        {
            SetDamage(harm.m_Value, HitFlags.Ordinary, harm.m_Unit, harm.m_ID);
        }
    }

    private void UpdateFactor(ref Continuation factor, SkillType aura)
    {
        factor.TakeRequest();
        ShowWhile(factor.m_ExecFlag, ref factor.m_Aura, aura);
    }

    private void ShowWhile(bool isInForce, ref Battle_StageSkill? aura, SkillType type)
    {
        if (isInForce)
        {
            StartAura(ref aura, type);
        }
        else
        {
            EndAura(ref aura);
        }
    }
}
