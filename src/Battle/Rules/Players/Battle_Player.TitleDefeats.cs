namespace Quillmoor.Battle;

/// <summary>Which of the player's king, guard, healer and bosses have fallen, and which unit defeated them.</summary>
public sealed partial class Battle_Player
{
    /// <summary>By <see cref="eJobTitle"/>: 0 while it stands, -1 if no particular unit defeated it, otherwise that unit's id.</summary>
    public readonly int[] m_LastAttackUnitID = new int[8];

    /// <summary>Whether the king died without an opponent's hit, as its time was up.</summary>
    public bool HasKingFaded { get; private set; }

    public bool IsJobTitleDead(eJobTitle title) => m_LastAttackUnitID[(int)title] != 0;

    /// <summary>A fallen king counts for all three.</summary>
    public int GetJobTitleDeadNum()
    {
        if (IsJobTitleDead(eJobTitle.KING))
        {
            return Context.IsMultiBattle ? 1 : 3;
        }

        return (IsJobTitleDead(eJobTitle.GUARD) ? 1 : 0) + (IsJobTitleDead(eJobTitle.HEALER) ? 1 : 0);
    }

    /// <summary>Only the first report for each title counts. Bosses after the fifth have none.</summary>
    public void SetLastAttackUnit(eJobTitle title, Battle_StageUnit dead, Battle_StageUnit? killer, int killerID)
    {
        if (title > eJobTitle.BOSS5 || IsJobTitleDead(title))
        {
            return;
        }

        HasKingFaded |= title == eJobTitle.KING && killer == dead;
        m_LastAttackUnitID[(int)title] = killer.IsAlive() ? killer.m_UnitInfo.RootUnitID : killerID != 0 ? killerID : -1;
        if (!Context.isUnitDebugMode)
        {
            Context.Show.TitleUnitDefeated(dead);
        }
    }

    /// <summary>Logs the first healer or guard that was hit.</summary>
    public void HealerGuardAttack(int unitID)
    {
        if (m_BattleInfoPlayer.m_HealerGuardFirstAttack == -1)
        {
            m_BattleInfoPlayer.m_HealerGuardFirstAttack = unitID;
        }
    }
}
