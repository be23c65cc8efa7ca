using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What happens to a unit from its last hit point to its removal.</summary>
public sealed partial class Battle_StageUnit
{
    private const float VanishingTime = 0.15f;

    /// <summary>Vanishing units leave no aura.</summary>
    private bool _deadAuraExec = true;

    private bool _nowDeadFlg;

    /// <summary>Set while a speech of the story has to end before the unit falls.</summary>
    internal bool m_DeathSerif;

    private bool _isRemoving;
    private bool _bossDefeatShown;
    private int _deathAnimTicks;

    /// <summary>
    /// Set when the unit has lost its last hit point or leaves on its own. From then on it doesn't act, and hits, heals and orders have no
    /// effect on it. The next commands remove it.
    /// </summary>
    public bool IsFalling
    {
        get;
        private set
        {
            field = value;
            m_Player.GetMyTeam().ForgetStandingUnits();
        }
    }

    /// <summary>
    /// Removes the unit at its own request; nothing absorbs that. Commands for units that replace it must be sent before.
    /// </summary>
    public void Vanish()
    {
        if (!m_HideFlg)
        {
            m_HideFlg = true;
            m_HideTimer = VanishingTime;
        }

        GiveWay();
    }

    /// <summary>The same, but the unit stays visible until the units that replace it have appeared.</summary>
    private void GiveWay()
    {
        _deadAuraExec = false;
        IsFalling = m_DeadNotice = true;
        _lastAttackUnit = this;
        _lastAttackUnitID = m_CurrentUnitParam.m_UnitID % AttackerIDRange;
        m_State = eState.SUICIDE;
        SelfDelete();
    }

    /// <summary>Called when the command for the removal arrives.</summary>
    /// <param name="suicide">Whether the unit is removed immediately, without a death animation.</param>
    public void StartRemoval(bool suicide)
    {
        if (_isRemoving && !suicide)
        {
            return;
        }

        _isRemoving = IsFalling = true;
        SetLastAttackUnit();
        if (!suicide)
        {
            m_Player.ClearTargetUnit(this);
            m_State = eState.DEATH_ANIM_INIT;
            return;
        }

        if (_nowDeadFlg)
        {
            CreateEffectOneShot("dead_aura05a", m_Pos);
        }

        m_State = eState.SUICIDE;
        Context.World.SyncedDestroy(this);
    }

    private void SelfDelete() => m_Player.SyncDelStageUnit(m_UniqNo, suicide: true);

    /// <summary>Called when the unit has no hit points left.</summary>
    private void Fall(bool suicide, bool force)
    {
        m_HpNow = 0;
        if (!IsFalling)
        {
            IsFalling = true;
            ReportFall();
        }

        if (force)
        {
            StartRemoval(suicide);
        }
        else
        {
            m_Player.SyncDelStageUnit(m_UniqNo, suicide);
        }
    }

    private void ReportFall()
    {
        if (IsSpecialUnit)
        {
            PlayBTSE(eBTSEID.SE_BT_king_die);
        }
    }

    private void SetLastAttackUnit()
    {
        eJobTitle? title = IsKing ? eJobTitle.KING
            : IsGuard ? eJobTitle.GUARD
            : IsHealer ? eJobTitle.HEALER
            : IsBoss ? eJobTitle.BOSS1 + m_Boss.No
            : null;
        if (title != null)
        {
            m_Player.SetLastAttackUnit(title.Value, this, _lastAttackUnit, _lastAttackUnitID);
        }
    }

    /// <summary>True while the unit is dying.</summary>
    private bool UpdateDeathAnim()
    {
        switch (m_State)
        {
            case eState.DEATH_ANIM_INIT:
                return StartDeathAnim();
            case eState.DEATH_ANIM_SERIF:
                return true;
            case eState.DEATH_ANIM:
                if (++_deathAnimTicks >= Battle_StageUnitAnim.DeathAnimTicks)
                {
                    Context.World.SyncedDestroy(this);
                }

                return true;
            default:
                return false;
        }
    }

    private bool StartDeathAnim()
    {
        if (m_DeathSerif)
        {
            m_State = eState.DEATH_ANIM_SERIF;
            return true;
        }

        if (IsBoss && !_bossDefeatShown && !Context.m_TagMatchBattle && IsLastBossOfItsPlayer())
        {
            _bossDefeatShown = true;
            Context.Show.BossDefeated(this);
            return false;
        }

        SetupDeathAnim();
        m_State = eState.DEATH_ANIM;
        TellBossPartner();
        return true;
    }

    private bool IsLastBossOfItsPlayer()
    {
        foreach (var unit in m_Player.m_BattleUnitList)
        {
            if (unit != this && unit.IsBoss)
            {
                return false;
            }
        }

        return true;
    }

    private void SetupDeathAnim()
    {
        SetColorAnim(ColorAnim.DEAD);
        if (IsSkillUnit || !_deadAuraExec)
        {
            return;
        }

        PlayBTSE(eBTSEID.SE_BT_death_unit);
        var (own, other) = IsSpecialUnit ? ("dead_aura04a", "dead_aura04b")
            : m_CurrentUnitParam.m_SizeType == SizeType.SMALL ? ("dead_aura02c", "dead_aura02d")
            : ("dead_aura02a", "dead_aura02b");
        Context.Show.CreateSideEffect(this, own, other, m_Pos);
    }
}
