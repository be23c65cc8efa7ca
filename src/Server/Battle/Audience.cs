using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Rewards spectators: a little, for a limited number of battles per day.</summary>
public sealed class Audience(BattleStore battles, Rewards rewards, Relay relay)
{
    private const int Thanks = 9903;
    private const int MostPerDay = 5;

    public void AddTo(CallDesk desk) => desk.Add("Battle", "Watch", (call, player) => new Answer
    {
        [nameof(SERVER_TASK_BATTLE_WATCH.m_mainRewardData)] = Thank(player, BattleStore.RoomOf(call))
    }.WithHoldings(player));

    /// <summary>Must be called while the player is still in the relay's room.</summary>
    public List<M_REWARD_APPLY> Thank(Player player, string room)
    {
        var seen = player.Today(eCounter.WATCHED_BATTLE);
        var fighters = battles.InRoom(room);
        if (seen.m_Value >= MostPerDay
            || !relay.IsIn(room, player.ID)
            || fighters.Exists(battle => battle.PlayerID == player.ID)
            || !fighters.Exists(battle => battles.IsFought(battle) && HasBegunSince(battle, seen.m_UpdateDatetime)))
        {
            return [];
        }

        seen.Count();
        return rewards.GrantGroup(player, Thanks);
    }

    /// <summary>Nobody watches two battles at once, so comparing times is enough to reward each battle only once.</summary>
    private static bool HasBegunSince(Battle battle, string last) => DateText.ParseOrDefault(battle.Started) > DateText.ParseOrDefault(last);
}
