namespace Quillmoor.Battle;

/// <summary>A boss's curse: the unit dies when the countdown ends, unless all bosses fall before.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Seconds left; 0 without a curse.</summary>
    public float m_DeathPronouncementTime { get; private set; }

    public void SetDeathPronouncement(float count)
    {
        m_DeathPronouncementTime = count;
        CreateEffectOneShot("tap_death01a", GetPosBody());
        Context.Show.AddMark(this, UnitMark.DeathCount, "state_deathcount01a", GetPosHead(), 1);
    }

    private void UpdateDeathPronouncement()
    {
        if (m_DeathPronouncementTime <= 0)
        {
            return;
        }

        if (!HasBoss(m_Player.GetOpponentTeam().GetStandingUnits()))
        {
            Context.Show.EndMark(this, UnitMark.DeathCount);
            return;
        }

        m_DeathPronouncementTime -= Measure.FixedDeltaTime;
        if (m_DeathPronouncementTime < 0)
        {
            m_DeathPronouncementTime = 0;
            m_Player.SyncForceDamage(this, m_UnitInfo.HpMax + 1, HitFlags.Ordinary, this);
        }
    }

    private static bool HasBoss(ReadOnlySpan<Battle_StageUnit> units)
    {
        foreach (var unit in units)
        {
            if (unit.IsBoss)
            {
                return true;
            }
        }

        return false;
    }
}
