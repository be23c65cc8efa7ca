using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Players who leave a battle have lost it, however it ends. It counts when a player who has stayed reports it, or when the deserter begins
/// another battle or logs in again, unless the report of the end was only late. Battles that nobody can watch, such as the story's, may be
/// given up.
/// </summary>
public sealed class Deserters(PlayerStore players, BattleStore battles, BattleClaims claims, Victories victories)
{
    /// <summary>Call when the player can't be in the latest battle any more. Unless a report still comes, it counts with the open ones.</summary>
    public void LeaveLastBattle(Player player)
    {
        if (battles.Find(player.LastBattle, player.ID) is { Result: null, Reported: "", OpenRoom: not "" } left)
        {
            player.OpenBattles.Add(left.Room);
        }

        player.LastBattle = "";
    }

    /// <summary>Call when the player has left the latest battle before its end. Without other players it has no result.</summary>
    public void GiveUpLastBattle(Player player)
    {
        if (battles.Find(player.LastBattle, player.ID) is { OpenRoom: "" })
        {
            player.LastBattle = "";
        }
    }

    /// <summary>Counts the defeats of those who had left the battle of a player who stayed.</summary>
    public void CountAll(Battle stayed)
    {
        foreach (var left in claims.Deserters(stayed))
        {
            if (players.Find(left.PlayerID) is { } deserter)
            {
                Count(deserter, left);
                players.Save(deserter);
            }
        }
    }

    /// <summary>The caller saves the player.</summary>
    public void Count(Player deserter, Battle left)
    {
        if (left.IsPreparing)
        {
            battles.Remove(left);
        }
        else if (!claims.IsExcused(left))
        {
            // Somebody who has stayed may have recorded the battle.
            battles.Finish(left, eBattleResult.LOSE, replayVersion: VersionManager.Battle);
            var opponent = battles.InRoom(left.Room).Find(other => other.Start.m_TeamID != left.Start.m_TeamID);
            BattleStatistics.Count(deserter, left.Type, eBattleResult.LOSE, hasLeft: true);
            BattleStatistics.CountPoints(deserter, left.Type, eBattleResult.LOSE, players.Find(opponent?.PlayerID ?? 0));
            victories.CountForComputer(left);
        }
    }
}
