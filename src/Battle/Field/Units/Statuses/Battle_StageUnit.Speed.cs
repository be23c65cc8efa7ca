using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Statuses that change how fast the unit walks and attacks.</summary>
public sealed partial class Battle_StageUnit
{
    private TimedEffect _speedUp;
    private TimedEffect _speedDown;
    private TimedEffect _attackSpeedUp;
    private TimedEffect _attackSpeedDown;

    public float m_SpeedUpTime => _speedUp.Time;

    public float m_SpeedDownTime => _speedDown.Time;

    public float m_AttackSpeedUpTime => _attackSpeedUp.Time;

    public float m_AttackSpeedDownTime => _attackSpeedDown.Time;

    private float SpeedUpFactor => _speedUp.FactorBeside(_stateContinuationSpeedUp);

    private float SpeedDownFactor => _speedDown.FactorBeside(m_StateContinuationSpeedDown);

    /// <summary>Factor on the time between two attacks, like <see cref="AttackSpeedDownFactor"/>.</summary>
    private float AttackSpeedUpFactor => _attackSpeedUp.FactorBeside(_stateContinuationAttackSpeedUp);

    private float AttackSpeedDownFactor => _attackSpeedDown.FactorBeside(_stateContinuationAttackSpeedDown);

    public void SetSpeedUpTime(float time, float value)
    {
        if (!Refuses(m_SpeedUpTime))
        {
            _speedUp.Start(this, time, value, AtStatePos(SkillType.EF_STATE_SPEEDUP_A));
        }
    }

    public void SetSpeedDownTime(float time, float value)
    {
        if (!Refuses(m_SpeedDownTime) && !Resists(ResistanceAttr.SPEEDDOWN))
        {
            if (!_speedDown.Aura.IsAlive())
            {
                Context.Show.StartLoop(this, LoopSound.SpeedDown, nameof(eBTSEID.SE_BT_skill_116_damage_L));
            }

            _speedDown.Start(this, time, value, SkillType.EF_STATE_SPEEDDOWN);
        }
    }

    public void SetAttackSpeedUpTime(float time, float value)
    {
        if (!Refuses(m_AttackSpeedUpTime))
        {
            _attackSpeedUp.Start(this, time, value, AtStatePos(SkillType.EF_STATE_ATTACK_SPEEDUP_A));
        }
    }

    public void SetAttackSpeedDownTime(float time, float value)
    {
        if (!Refuses(m_AttackSpeedDownTime))
        {
            _attackSpeedDown.Start(this, time, value, SkillType.EF_STATE_ATTACK_SPEEDDOWN);
        }
    }

    private void SpeedDownClear()
    {
        Context.Show.StopLoop(this, LoopSound.SpeedDown);
        _speedDown.Clear();
    }

    /// <summary>Its aura and sound end one tick later, as towers renew it whenever it ends, which mustn't interrupt them.</summary>
    private void SpeedDownUpdate()
    {
        if (m_SpeedDownTime > 0)
        {
            _speedDown.Time = CountDown(m_SpeedDownTime);
        }
        else if (_speedDown.Aura != null)
        {
            SpeedDownClear();
        }
    }
}
