using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// Hit points. All clients compute the same hits, but hit points only change through commands, sent by the client that decides for the
/// unit.
/// </summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>The ids of a unit's variants are equal modulo this.</summary>
    private const int AttackerIDRange = 100000;

    public float m_HpMax;
    public float m_HpNow;

    /// <summary>The unit that is about to heal this one.</summary>
    public Battle_StageUnit? m_Healer;

    /// <summary>Whether a hit that will kill the unit is on its way.</summary>
    public bool m_DeadNotice { get; private set; }

    public bool m_DebugInvincible;

    /// <summary>While it is above 0, hits on a king don't show the large impact.</summary>
    public int m_KingBarrierCount = 1;

    private Battle_StageUnit? _lastAttackUnit;
    private int _lastAttackUnitID;

    private bool _hasDyingPowerUp;

    /// <summary>
    /// Whether a heal is on its way. Until it arrives, a hit leaves the unit 1 hit point. A falling healer no longer counts.
    /// </summary>
    public bool m_HealTargetFlg => m_Healer is { IsFalling: false };

    public float GetHPPer() => m_HpNow / m_HpMax;

    /// <summary>Hits the unit. Called on every client.</summary>
    public void SetDamage(float damage, HitFlags flags, Battle_StageUnit? attacker, int attackerID)
    {
        if (m_DebugInvincible || Context.EndOfTheMatch || IsUntouchable || IsFalling || IsAbsorbed())
        {
            return;
        }

        var points = BattleMath.ToInt(damage);
        if (FindSubstitute() is { } substitute)
        {
            substitute.Flinch(flags);
            m_Player.SyncForceDamage(substitute, points, flags, substitute);
            return;
        }

        _lastAttackUnit = attacker;
        _lastAttackUnitID = attackerID % AttackerIDRange;
        if (attacker != null)
        {
            InfoSetAttackUnit(attacker, damage);
        }

        if (IsHealer || IsGuard)
        {
            m_Player.HealerGuardAttack(m_CurrentUnitParam.m_UnitID);
        }

        m_DeadNotice |= m_HpNow - points <= 0;
        Flinch(flags);
        m_Player.SyncForceDamage(this, points, flags, this);
    }

    /// <summary>Called when the command for a hit arrives.</summary>
    /// <param name="force">Whether a fatal hit removes the unit without another command, and nothing can save it.</param>
    public void SetForceDamage(int damage, HitFlags flags, bool force)
    {
        if (IsFalling && !force)
        {
            return;
        }

        var before = m_HpNow;
        m_HpNow = MathF.Min(m_HpNow - damage, m_HpMax);
        var lost = BattleMath.CeilToInt(before) - BattleMath.CeilToInt(m_HpNow);
        if (m_HealTargetFlg && m_HpNow <= 0 && !force)
        {
            m_HpNow = 1;
            m_DeadNotice = false;
        }

        if (flags.Has(HitFlags.Wake))
        {
            SleepClear();
        }

        ShowHit(lost, flags);
        if (m_HpNow > 0 || m_DebugInvincible)
        {
            OnSurvivedHit();
        }
        else
        {
            Fall(flags.Has(HitFlags.Suicide), force);
        }
    }

    /// <summary>Kills the unit outright, on every client in the same tick.</summary>
    public void Kill() => SetForceDamage(m_UnitInfo.HpMax + 1, HitFlags.Ordinary, force: true);

    /// <summary>Heals the unit. Called on every client.</summary>
    public void SetHeal(float heal) => m_Player.SyncForceHeal(this, BattleMath.ToInt(heal));

    /// <summary>The same by a healer. The unit's protection while it waits for the heal then ends, too.</summary>
    public void SetSigaHeal(float heal)
    {
        _healTicks = LongestWay;
        m_Player.SyncForceSigaHeal(this, BattleMath.ToInt(heal));
    }

    /// <summary>Called when the command for a heal arrives. Falling units aren't revived.</summary>
    public void SetHealSub(float heal)
    {
        if (IsFalling)
        {
            return;
        }

        var before = m_HpNow;
        m_HpNow = MathF.Min(m_HpNow + heal, m_HpMax);
        var shown = BattleMath.CeilToInt(m_HpNow) - BattleMath.CeilToInt(before);
        if (shown >= 1)
        {
            Context.Show.PushMessage_Heal(this, shown);
            m_Healer = null;
            m_DeadNotice = false;
        }
    }

    /// <summary>
    /// Also counts for attackers that have left the field, as the carrier of a skill card never stays until its skill hits.
    /// </summary>
    private void InfoSetAttackUnit(Battle_StageUnit attacker, float damage)
    {
        attacker.m_BattleInfoUnit.m_DamageCount++;
        attacker.m_BattleInfoUnit.m_DamagePoint += MathF.Ceiling(damage);
        m_BattleInfoUnit.m_LastAttackPlayerID = attacker.m_Player.m_PlayerNo;
        m_BattleInfoUnit.m_LastAttackUnitUniqNo = attacker.m_UniqNo;
    }

    /// <summary>Shown with the blow, while the hit points wait for the command.</summary>
    private void Flinch(HitFlags flags)
    {
        if (flags.Has(HitFlags.Flush))
        {
            SetColorAnim(IsSpecialUnit ? ColorAnim.DAMAGE_KING : ColorAnim.DAMAGE);
        }
    }

    private void ShowHit(int lost, HitFlags flags)
    {
        if (flags.Has(HitFlags.MessageView))
        {
            Context.Show.PushMessage_Damage(this, lost);
        }

        if (flags.Has(HitFlags.Up))
        {
            SetColorAnim(ColorAnim.DAMAGEUP);
            CreateEffectOneShot("state_damageup01a", GetPosBody());
        }

        if (IsGuard || IsHealer || (IsKing && m_KingBarrierCount == 0))
        {
            CreateEffectOneShot("damage_king01a", GetPosBody());
        }
    }

    /// <summary>Effects of a hit that the unit survives.</summary>
    private void OnSurvivedHit()
    {
        var row = m_CurrentUnitParam;
        if (row.m_SubSkillType == SubSkillType.EF_DYINGATTACK_POWERUP && !_hasDyingPowerUp && GetHPPer() <= row.m_SubSkillThreshold)
        {
            _hasDyingPowerUp = true;
            SetAttackPowerUpTime(row.m_SubSkillReactionTime, row.m_SubSkillReactionValue);
        }

        if (m_Boss.EscapeFlg && GetHPPer() <= m_Boss.EscapeLimit)
        {
            AttackAnimCancel();
            m_TargetUnit = null;
            SetState(eState.ESCAPE);
        }
    }
}
