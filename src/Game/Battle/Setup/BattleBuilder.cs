using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Builds a battle from its plan, with or without a view.</summary>
public static class BattleBuilder
{
    /// <summary>The computer plays at full strength on a side with human players, unless it replaces one who has left.</summary>
    private const float BestAILevel = 1;

    /// <summary>Distance of each of two kings from the middle.</summary>
    private const float BesidePartner = 1.8f;

    /// <summary>Creates the field and the players, without any units.</summary>
    public static BattleContext Build(BattlePlan plan, StageLayout stage, IBattleShow? show)
    {
        var settings = plan.Settings with
        {
            TagMatch = plan.TagMatch?.Row,
            DoubleTimeEvent = M_SYSTEM.Setting.m_DoubleTimeEvent,
            Obstacles = stage.Obstacles,
            RoutePoints = stage.RoutePoints,
            Gimmicks = plan.Story?.GIMMICK ?? [],
            IsAmongDevelopers = plan.IsAmongDevelopers,
        };
        var context = new BattleContext(settings, show) { LocalPlayerNo = plan.LocalPlayerNo };
        foreach (var seat in plan.Seats)
        {
            context.AddPlayer(seat.Type).AddEntryUnits(seat.Units);
        }

        return context;
    }

    /// <summary>Puts kings, healers, guards and bosses at their posts.</summary>
    public static void PutFirstUnits(BattleContext context, BattlePlan plan)
    {
        foreach (var player in context.Players)
        {
            player.PutMainUnits(plan.Seats[player.m_PlayerNo].Posts, GetPostShift(player, plan));
        }

        var computer = plan.Settings.Computer;
        foreach (var team in new[] { context.FrontTeam, context.BackTeam })
        {
            team.PlayerBattleInit(team.m_PlayerList.Exists(player => player.IsHuman) ? computer with { AILevel = BestAILevel } : computer);
        }

        for (var i = 0; i < plan.Bosses.Length; i++)
        {
            context.BackTeam.GetTeamLeader().PutBoss(i, plan.Bosses[i]);
        }

        foreach (var unit in plan.TagMatch?.StartUnits ?? [])
        {
            context.BackTeam.GetTeamLeader().PutUnit(unit);
        }
    }

    /// <summary>
    /// Two partners stand side by side. The story's first episodes have no guard, so the king moves to keep it and its healer centred.
    /// </summary>
    private static float GetPostShift(Battle_Player player, BattlePlan plan)
    {
        if (plan.TagMatch is not null && player.GetFieldSide() == eFieldSide.BACK)
        {
            return 0;
        }

        if (plan.PlayersPerTeam > 1)
        {
            return player == player.GetMyTeam().GetTeamLeader() ? -BesidePartner : BesidePartner;
        }

        return plan.StoryChapter == 1 && plan.StoryEpisode <= (player.IsHuman ? 5 : 4) ? -1 : 0;
    }
}
