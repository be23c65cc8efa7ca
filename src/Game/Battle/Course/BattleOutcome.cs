using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The outcome of a finished battle, from one side's view.</summary>
public sealed class BattleOutcome(BattleContext context, BattlePlan plan, eFieldSide ownSide)
{
    private static readonly eJobTitle[] Trophies = [eJobTitle.KING, eJobTitle.GUARD, eJobTitle.HEALER];

    /// <summary>Whether the opposing king died without a final hit, so the winners can only celebrate their own king.</summary>
    public bool HasOutlasted =>
        context.TeamOf(ownSide).GetOpponentTeam().m_PlayerList.Find(player => player.IsJobTitleDead(eJobTitle.KING))?.HasKingFaded == true;

    /// <summary>Whether the local player has lost a battle that somebody else had left.</summary>
    private bool HasLostToComputer => context.LocalPlayerNo >= 0
        && context.m_WinnerPlayerSide != eFieldSide.NUM && context.m_WinnerPlayerSide != ownSide
        && context.Players.Exists(player => player.HasLeft);

    /// <summary>The same result from the other side's view.</summary>
    public static GameData.eBattleResult Mirrored(GameData.eBattleResult result) => result switch
    {
        GameData.eBattleResult.WIN => GameData.eBattleResult.LOSE,
        GameData.eBattleResult.LOSE => GameData.eBattleResult.WIN,
        _ => result,
    };

    /// <summary>The unit that defeated the opposing king, otherwise the guard or the healer; 0 without one.</summary>
    public int GetBattle_MVP_UnitID()
    {
        foreach (var player in context.TeamOf(ownSide).GetOpponentTeam().m_PlayerList)
        {
            foreach (var title in Trophies)
            {
                if (player.m_LastAttackUnitID[(int)title] is > 0 and var unit)
                {
                    return unit;
                }
            }
        }

        return 0;
    }

    /// <summary>In story battles the player's own leaders still standing, otherwise the other side's fallen ones.</summary>
    public int GetStarCount(eFieldSide side) => context.BattleType == eBattleType.STORY
        ? CountStanding()
        : context.TeamOf(side).GetOpponentTeam().GetJobTitleDeadNum();

    /// <summary>Key of the text that explains the result; empty when the fallen units already do.</summary>
    public string GetReason() =>
        context.Referee is { Cheat: not null } ? "mesBattle_Unfair"
        : context.Referee is { HasGivenUp: true } ? "mesBattle_Parted"
        : HasLostToComputer ? "mesBattle_Deserted"
        : context.IsTimeUp ? context.HasToWinInTime ? "mesBattle_TimeUp_Unbeaten" : "mesBattle_TimeUp"
        : GetReasonOfKings();

    public int ComputeBattleScore() => context.Info.m_Player.Sum(player => player.m_Unit.Sum(unit => (int)unit.m_DamagePoint));

    private string GetReasonOfKings()
    {
        var winner = context.m_WinnerPlayerSide;
        if (HasFallen(context.FrontTeam, IsKingOrBoss) && HasFallen(context.BackTeam, IsKingOrBoss))
        {
            return winner == eFieldSide.NUM ? "mesBattle_BothKings_Draw"
                : context.LocalPlayerNo < 0 ? ""
                : winner == ownSide ? HasBeatenKing(winner) ? "mesBattle_BothKings_Won" : "mesBattle_BossDown"
                : "mesBattle_BothKings_Lost";
        }

        // The words below are for the players.
        if (winner == eFieldSide.NUM || context.LocalPlayerNo < 0 || !HasFallen(context.TeamOf(winner).GetOpponentTeam(), static _ => true))
        {
            return "";
        }

        if (winner == ownSide && !HasBeatenKing(winner))
        {
            return "mesBattle_BossDown";
        }

        if (context.HasPartners)
        {
            return winner == ownSide ? "mesBattle_Partners_Won" : "mesBattle_Partners_Lost";
        }

        // Healer and guard count as defeated with their king, even if they weren't. The first lesson has neither.
        var wasAlone = plan.Seats[LoserOf(winner).m_PlayerNo].Posts is [eJobTitle.KING];
        return winner == ownSide
            ? wasAlone ? "mesBattle_LoneKing_Won" : "mesBattle_King_Won"
            : wasAlone ? "mesBattle_LoneKing_Lost" : "mesBattle_King_Lost";

        static bool IsKingOrBoss(Battle_StageUnit unit) => unit.IsKing || unit.IsBoss;
    }

    private Battle_Player LoserOf(eFieldSide winner) => context.TeamOf(winner).GetOpponentTeam().GetTeamLeader();

    /// <summary>Whether the defeated team had a king. In stories, others can lead in his place.</summary>
    private bool HasBeatenKing(eFieldSide winner) =>
        M_UNIT_PARAM_DICT.Instance.Get(plan.KingOf(LoserOf(winner))).m_DisposeType == DisposeType.KING;

    /// <summary>Whether a team has lost its king and all units of that kind.</summary>
    private static bool HasFallen(Battle_PlayerTeam team, Predicate<Battle_StageUnit> kind)
    {
        foreach (var unit in team.GetStandingUnits())
        {
            if (kind(unit))
            {
                return false;
            }
        }

        return team.GetTeamLeader().IsJobTitleDead(eJobTitle.KING);
    }

    private int CountStanding()
    {
        var count = 0;
        foreach (var unit in context.FrontTeam.GetBattleUnitList())
        {
            count += unit.IsSpecialUnit ? 1 : 0;
        }

        return count;
    }
}
