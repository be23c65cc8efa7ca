using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Statuses that protect the unit or others, and purely visual marks.</summary>
public sealed partial class Battle_StageUnit
{
    public float m_AvoidanceTime { get; private set; }

    /// <summary>Seconds in which the unit takes the hits of those next to it.</summary>
    public float m_SubstitutionTime { get; private set; }

    public float m_ItemAttackDownTime { get; private set; }
    public float m_ItemAttackDownValue { get; private set; }

    /// <summary>The countdown of a rocket.</summary>
    private Battle_StageSkill? _flareAura;

    private TimedEffect _defenceUp;
    private TimedEffect _cost;

    public float m_DefenceUpTime => _defenceUp.Time;

    public float m_DefenceUpValue => _defenceUp.Value;

    public void SetDefenceUpTime(float time, float value)
    {
        if (!Refuses(m_DefenceUpTime))
        {
            _defenceUp.Start(this, time, value, AtStatePos(SkillType.EF_STATE_DEFENSE_POWERUP_A));
        }
    }

    public void SetAvoidanceTime(float time)
    {
        if (!Refuses(m_AvoidanceTime))
        {
            m_AvoidanceTime = time;
        }
    }

    public void SetSubstitutionTime(float time)
    {
        if (!Refuses(m_SubstitutionTime))
        {
            m_SubstitutionTime = time;
        }
    }

    public void SetItemAttackDownTime(float time, float value)
    {
        if (!Refuses(m_ItemAttackDownTime))
        {
            m_ItemAttackDownTime = time;
            m_ItemAttackDownValue = value;
        }
    }

    public void SetCostTime(float time)
    {
        if (_cost.Time <= 0)
        {
            _cost.Time = time;
            var range = m_CurrentUnitParam.m_TapSkillAttackDamageRange;
            _cost.Aura = CreateSkill(SkillType.EF_TAP_SKILL_COST, this, null, m_Pos, range, 0);
        }
    }

    /// <param name="time">Length of the countdown in seconds.</param>
    public void SetFlare(float time)
    {
        if (_flareAura.IsAlive())
        {
            return;
        }

        var row = m_CurrentUnitParam;
        _flareAura = CreateSkill(
            SkillType.EF_FLARE_AURA, this, null, GetPosBody(), row.m_AttackDamageRange, row.m_AttackThrowSpeed);
        if (_flareAura.GetEffect(0) is { } effect)
        {
            effect.m_Speed = time > 0 ? 1 / time : 1;
        }
    }

    public void FlareClear() => EndAura(ref _flareAura);
}
