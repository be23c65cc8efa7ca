using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Effects of the auras in which the unit stands.</summary>
public sealed partial class Battle_StageUnit
{
    private Continuation _stateContinuationSpeedUp = new();
    internal Continuation m_StateContinuationSpeedDown = new();
    private Continuation _stateContinuationAttackSpeedUp = new();
    private Continuation _stateContinuationAttackSpeedDown = new();
    private Continuation _stateContinuationAttackPowerUp = new();
    private Continuation _stateContinuationAttackPowerDown = new();
    private Battle_StageSkill? _stateContinuationPoisonAura;

    private PeriodicContinuation _stateContinuationHeal;
    private PeriodicContinuation _stateContinuationPoison;
    private PeriodicContinuation _stateContinuationDamage;

    public void SetContinuationSpeedUp(float value) => _stateContinuationSpeedUp.Request(value);

    public void SetContinuationSpeedDown(float value) => m_StateContinuationSpeedDown.Request(value);

    public void SetContinuationAttackSpeedUp(float value) => _stateContinuationAttackSpeedUp.Request(value);

    public void SetContinuationAttackSpeedDown(float value) => _stateContinuationAttackSpeedDown.Request(value);

    public void SetContinuationAttackPowerUp(float value) => _stateContinuationAttackPowerUp.Request(value);

    public void SetContinuationAttackPowerDown(float value) => _stateContinuationAttackPowerDown.Request(value);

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
        ShowWhile(_stateContinuationPoison.m_ExecFlag, ref _stateContinuationPoisonAura, SkillType.EF_STATE_POISON);
        UpdateHarm(ref _stateContinuationDamage);

        UpdateFactor(ref _stateContinuationSpeedUp, AtStatePos(SkillType.EF_STATE_SPEEDUP_A));
        UpdateFactor(ref m_StateContinuationSpeedDown, SkillType.EF_STATE_SPEEDDOWN);
        UpdateFactor(ref _stateContinuationAttackSpeedUp, AtStatePos(SkillType.EF_STATE_ATTACK_SPEEDUP_A));
        UpdateFactor(ref _stateContinuationAttackSpeedDown, SkillType.EF_STATE_ATTACK_SPEEDDOWN);
        UpdateFactor(ref _stateContinuationAttackPowerUp, AtStatePos(SkillType.EF_STATE_ATTACK_POWERUP_A));
        UpdateFactor(ref _stateContinuationAttackPowerDown, SkillType.EF_STATE_ATTACK_POWERDOWN);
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
