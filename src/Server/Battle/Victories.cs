using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Grants what a won battle brings, which depends on its type.</summary>
public sealed class Victories(
    BattleRewards rewards, StoryProgress story, Crossover crossover, Missions missions, Competitions competitions, EventBattles events)
{
    /// <summary>Adds the player's rewards to the answer.</summary>
    public void Add(Answer answer, ApiCall call, Player player, Battle battle)
    {
        switch (battle.Type)
        {
            case eBattleType.STORY:
                AddEpisode(answer, player, battle, stars: call.Number(AppConfigParam.BTL_STAR));
                break;
            case eBattleType.EVENT_DURN:
                answer[nameof(SERVER_TASK_BATTLE_RESULT.m_mainRewardData)] = crossover.Win(player);
                break;
            case eBattleType.TOURNAMENT:
                answer[nameof(SERVER_TASK_BATTLE_RESULT.m_AddBattlePoint)] = competitions.CountWin(player.ID, battle.ContestID, Begin(battle)) ? 1 : 0;
                break;
            case eBattleType.LIMITED_EVENT:
                answer[nameof(SERVER_TASK_BATTLE_RESULT.m_AddBattlePoint)] = events.CountWin(player, battle.ContestID, Begin(battle)) ? 1 : 0;
                break;
            case eBattleType.ARENA or eBattleType.FREE_MULTI:
                AddRewards(answer, player);
                break;
        }
    }

    /// <summary>In competitions no client reports for computer players: their wins follow from the defeats of others.</summary>
    public void CountForComputer(Battle lost)
    {
        if (lost.Type == eBattleType.TOURNAMENT && ComputerPlayers.IsComputer(lost.RivalID))
        {
            competitions.CountWin(lost.RivalID, lost.ContestID, Begin(lost));
        }
    }

    private static DateTime Begin(Battle battle) => DateText.ParseOrDefault(battle.Started);

    private void AddEpisode(Answer answer, Player player, Battle battle, int stars)
    {
        var (given, isChapterCleared) = story.Win(player, battle.Chapter, battle.Episode, stars);
        missions.Count(player, eDeed.EPISODE_WON);
        missions.Reach(player, eDeed.CHAPTER_CLEARED, story.CountChapters(player));
        missions.Reach(player, eDeed.EPISODE_COMPLETED, story.CountComplete(player));
        answer[nameof(SERVER_TASK_BATTLE_RESULT.m_mainRewardData)] = given;
        answer[nameof(SERVER_TASK_BATTLE_RESULT.m_ClearFlag_Episode)] = true;
        answer[nameof(SERVER_TASK_BATTLE_RESULT.m_ClearFlag_Chapter)] = isChapterCleared;
    }

    private void AddRewards(Answer answer, Player player)
    {
        if (BattleRewards.IsLimitReached(player))
        {
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_RewardLimit)] = true;
            return;
        }

        answer[nameof(SERVER_TASK_BATTLE_RESULT.m_mainRewardData)] = rewards.GrantWin(player);
        if (BattleRewards.GrantCapsule(player) is { } capsule)
        {
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_rewardCapsuleGet)] = capsule.m_ApplyNum > 0;
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_rewardCupsule)] = capsule.m_ApplyID;
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_rewardCapsuleObj)] = capsule;
        }
    }
}
