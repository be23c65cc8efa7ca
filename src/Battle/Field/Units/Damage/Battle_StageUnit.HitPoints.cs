namespace Quillmoor.Battle;

/// <summary>
/// Every client works out the same hits, but hit points change only through commands: the client that decides for the unit sends them.
/// </summary>
public sealed partial class Battle_StageUnit
{
    public float m_HpMax;
    public float m_HpNow;

    /// <summary>Somebody is on the way to heal the unit: until then a hit leaves it 1 hit point.</summary>
    public bool m_HealTargetFlg;

    /// <summary>A hit is under way that will kill the unit.</summary>
    public bool m_DeadNotice;

    public bool m_DebugInvincible;
    public Battle_StageUnit m_LastAttackUnit;
    public int m_LastAttackUnitID;

    public float GetHPPer() => m_HpNow / m_HpMax;

    /// <summary>The unit is hit. Called alike on every client.</summary>
    public void SetDamage(float damage, HitFlags flags, Battle_StageUnit attacker, int attackerID) => throw new NotImplementedException();

    /// <summary>The unit is healed. Called alike on every client.</summary>
    public void SetHeal(float heal) => throw new NotImplementedException();

    /// <summary>The same by a healer, who also ends the protection of the one on the way to be healed.</summary>
    public void SetSigaHeal(float heal) => throw new NotImplementedException();

    /// <summary>The command for a hit has arrived.</summary>
    /// <param name="force">The unit goes without another command.</param>
    public void SetForceDamage(int damage, HitFlags flags, bool force) => throw new NotImplementedException();

    /// <summary>The command for a heal has arrived.</summary>
    public void SetHealSub(float heal) => throw new NotImplementedException();

    /// <summary>Removes the unit from the battle as one of its own acts; nothing absorbs that.</summary>
    public void Vanish() => throw new NotImplementedException();

    /// <summary>Kills the unit outright, on every client in the same tick.</summary>
    public void Kill() => SetForceDamage(m_UnitInfo.HpMax + 1, HitFlags.Ordinary, force: true);
}
