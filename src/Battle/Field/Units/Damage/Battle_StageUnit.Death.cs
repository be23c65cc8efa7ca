namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    /// <summary>Vanishing units leave no aura.</summary>
    public bool m_DeadAuraExec = true;

    public bool m_NowDeadFlg;

    /// <summary>A speech of the story has to end before the unit falls.</summary>
    public bool m_DeathSerif;

    /// <summary>Runs what a command asked for when the unit was created. The name comes from a peer: only known operations run.</summary>
    public void ExtExec(EXT_CREATE_INFO info) => throw new NotImplementedException();

    /// <summary>The command for the removal has arrived.</summary>
    public void StartRemoval(bool suicide) => throw new NotImplementedException();

    /// <summary>Seconds until a curse kills the unit.</summary>
    public void SetDeathPronouncement(float count) => throw new NotImplementedException();

    /// <summary>Brings back the other one of a pair of bosses.</summary>
    public void BossRevive(int unitID) => throw new NotImplementedException();

    /// <summary>The unit leaves the field, in the tick after its removal was asked for.</summary>
    protected override void DestroyObject()
    {
        m_Player.RemoveUnit(this);
        DeletePhysics();
        Context.Show.UnitRemoved(this);
    }

    private void SelfDelete() => m_Player.SyncDelStageUnit(m_UniqNo, suicide: true);

    partial void UpdateDeathPronouncement();

    /// <summary>The unit is busy dying.</summary>
    private bool UpdateDeathAnim() =>
        m_State is eState.DEATH_ANIM_INIT or eState.DEATH_ANIM_SERIF or eState.DEATH_ANIM ? throw new NotImplementedException() : false;
}
