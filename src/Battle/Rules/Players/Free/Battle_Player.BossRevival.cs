namespace Quillmoor.Battle;

public sealed partial class Battle_Player
{
    /// <summary>Takes the last fallen boss off the story counter, for a boss that fights again.</summary>
    public void UpdateStoryCountBossRevival()
    {
        var title = Array.FindLastIndex(m_LastAttackUnitID, static unitID => unitID != 0);
        if (title >= (int)eJobTitle.BOSS1)
        {
            m_LastAttackUnitID[title] = 0;
        }
    }
}
