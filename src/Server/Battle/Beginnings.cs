using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// A battle begins for a player when their client has reached the field, which the relay notices. It is only paid for then: what never
/// begins, because somebody leaves before, costs nothing.
/// </summary>
public sealed class Beginnings(
    Database database, PlayerStore players, BattleStore battles, ChanceBattles chances, EventBattles events, ILogger log)
{
    /// <summary>For the relay. If this fails, the report of the battle's end still begins it.</summary>
    public async Task Note(string room, int playerID)
    {
        // The transaction itself would begin at once, and hold up the player's next messages.
        await Task.Yield();
        try
        {
            await database.InTransaction(() => Begin(room, playerID));
        }
        catch (Exception fault)
        {
            log.LogWarning(fault, "The beginning of {Room} for {Player} isn't noted", room, playerID);
        }
    }

    /// <summary>The caller saves the player.</summary>
    public void Begin(Player player, Battle battle)
    {
        if (battle.IsPreparing)
        {
            Holdings.Pay(player, ITEM_ID.STAR, events.PriceOf(battle));
            chances.Spend(player, battle);
            battle.IsPreparing = false;
            battles.Save(battle);

            // The computer players whom the client leads begin with it.
            foreach (var led in battles.InRoom(battle.Room).Where(other => other.IsPreparing && other.ReporterID == player.ID))
            {
                led.IsPreparing = false;
                battles.Save(led);
            }
        }
    }

    private bool Begin(string room, int playerID)
    {
        if (battles.Find(room, playerID) is not { } battle || players.Find(playerID) is not { } player)
        {
            return false;
        }

        Begin(player, battle);
        players.Save(player);
        return true;
    }
}
