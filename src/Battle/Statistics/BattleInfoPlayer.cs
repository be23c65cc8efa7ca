namespace Quillmoor.Battle;

/// <summary>Statistics of one participant's units.</summary>
public sealed class BattleInfoPlayer
{
    public int m_UserID = -1;
    public int m_PlayeNo = -1;
    public float m_DeadKingTime;

    /// <summary>Id of the first healer or guard hit.</summary>
    public int m_HealerGuardFirstAttack = -1;

    public List<BattleInfoUnit> m_Unit = [];
}
