namespace Quillmoor.Battle;

/// <summary>What one participant's units did.</summary>
public sealed class BattleInfoPlayer
{
    public int m_UserID = -1;
    public int m_PlayeNo = -1;
    public float m_DeadKingTime;

    /// <summary>Id of the first healer or guard that was hit.</summary>
    public int m_HealerGuardFirstAttack = -1;

    public List<BattleInfoUnit> m_Unit = [];
}
