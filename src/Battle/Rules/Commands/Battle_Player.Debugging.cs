namespace Quillmoor.Battle;

/// <summary>Debug commands in battles between developers. They run on all clients in the same tick.</summary>
public sealed partial class Battle_Player
{
    private const float AddedSeconds = 30;
    private const float HurtShare = 0.25f;

    public void SyncDebugCommand(eDebugCommand command) => AddCommand(eSyncCommand.DEBUG, (int)command);

    private void RunDebugCommand(eDebugCommand command)
    {
        if (!Context.Settings.IsAmongDevelopers || !Context.IsBattle || Context.EndOfTheMatch)
        {
            return;
        }

        switch (command)
        {
            case eDebugCommand.WIN:
                HurtLeaders(GetOpponentTeam(), 1);
                break;
            case eDebugCommand.LOSE:
                HurtLeaders(GetMyTeam(), 1);
                break;
            case eDebugCommand.HURT:
                HurtLeaders(GetOpponentTeam(), HurtShare);
                break;
            case eDebugCommand.ADD_TIME:
                Context.AddTime(AddedSeconds);
                break;
        }
    }

    /// <param name="share">Share of their full hit points; 1 kills them, even if a heal is on its way.</param>
    private static void HurtLeaders(Battle_PlayerTeam team, float share)
    {
        foreach (var leader in team.m_PlayerList.SelectMany(player => player.m_BattleUnitList).Where(unit => unit.IsKing || unit.IsBoss).ToList())
        {
            leader.m_KingBarrierCount = 0;
            leader.SetForceDamage((int)(leader.m_HpMax * share) + 1, HitFlags.Ordinary, force: true);
        }
    }
}
