using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The end of battles: points, rewards, and who could become a friend.</summary>
public sealed class BattleResultCalls(
    PlayerStore players, BattleStore battles, BattleClaims claims, BattleRewards rewards, ChanceBattles chances, StoryProgress story,
    Crossover crossover, FriendStore friends, Missions missions, Competitions competitions, EventBattles events, TimeLine timeLine)
{
    private const int MostCompanions = 3;

    public void AddTo(CallDesk desk) => desk.Add("Battle", "Result", Result, wait: HearOthers);

    private Task HearOthers(ApiCall call, Player player) =>
        battles.Find(BattleStore.RoomOf(call), call.Number(AppConfigParam.USER_ID)) is { Result: null } battle && battle.PlayerID == player.ID
            ? claims.Hear(battle, (eBattleResult)call.Number(AppConfigParam.BTL_RESLUT))
            : Task.CompletedTask;

    private Answer Result(ApiCall call, Player player)
    {
        var participant = BattleCalls.Participant(call, player, players);
        if (participant == player && battles.Find(BattleStore.RoomOf(call), player.ID) is { Result: not null } ended && !claims.HasSpoken(ended))
        {
            // The others have waited for this report, and then went on without it.
            return new Answer { [nameof(SERVER_TASK_BATTLE_RESULT.m_FRIEND_INFO)] = friends.InfoOf(player.ID) }.WithHoldings(player);
        }

        var battle = FindRunning(call, player, participant);
        var said = (eBattleResult)call.Number(AppConfigParam.BTL_RESLUT);
        var isFought = battles.IsFought(battle);
        var settled = participant == player ? Settle(battle, said, isFought) : said;
        var result = settled ?? eBattleResult.DRAW;
        Finish(battle, result, call);
        if (participant != player)
        {
            if (isFought)
            {
                Count(participant, battle, result, OpponentOf(call, battle));
                players.Save(participant);
            }

            return Answer.Unheard();
        }

        if (settled is null)
        {
            return new Answer { [nameof(SERVER_TASK_BATTLE_RESULT.m_FRIEND_INFO)] = friends.InfoOf(player.ID) };
        }

        var opponent = OpponentOf(call, battle);
        var arenaPoints = Count(player, battle, result, opponent);
        if (opponent != null)
        {
            BattleStatistics.Remember(player, opponent.ID);
        }

        if (isFought)
        {
            CountDeeds(call, player, battle.Type, result);
            TellFriends(player, battle);
            if (result == eBattleResult.WIN)
            {
                claims.Deserters(battle).ForEach(deserter => Lose(deserter, player));
            }
        }

        var answer = new Answer
        {
            [nameof(SERVER_TASK_BATTLE_RESULT.m_ArenaPoint)] = arenaPoints,
            [nameof(SERVER_TASK_BATTLE_RESULT.m_FRIEND_INFO)] = friends.InfoOf(player.ID),
            [nameof(SERVER_TASK_BATTLE_RESULT.m_CanFriendList)] = PossibleFriends(call, player),
            [nameof(SERVER_TASK_BATTLE_RESULT.m_chanceRewardData)] =
                isFought ? chances.Grant(player, battle.Room, isWon: result == eBattleResult.WIN) : []
        };
        if (battle.Type == eBattleType.TUTORIAL)
        {
            FinishTutorialBattle(player);
        }

        if (result == eBattleResult.WIN)
        {
            AddWin(answer, call, player, battle);
        }

        return answer;
    }

    /// <summary>Whoever gives up at once may, but a victory takes its time, whoever speaks of it; earlier it counts for nothing.</summary>
    private eBattleResult? Settle(Battle battle, eBattleResult said, bool isFought) =>
        claims.Settle(battle, said) is var result && (result != eBattleResult.WIN || isFought || battle.Type == eBattleType.TUTORIAL) ? result : null;

    /// <summary>Somebody else who fought there; the client names one of them.</summary>
    private Player? OpponentOf(ApiCall call, Battle battle) =>
        call.NumberOr(AppConfigParam.BTL_OPPID, 0) is var id && id != battle.PlayerID && battles.Find(battle.Room, id) != null
            ? players.Find(id)
            : null;

    /// <summary>Adds the battle to what a participant has won and lost; tells how their points in the arena changed.</summary>
    private static int Count(Player participant, Battle battle, eBattleResult result, Player? opponent)
    {
        BattleStatistics.Count(participant, battle.Type, result);
        return battle.Type == eBattleType.ARENA ? Arena.Finish(participant, result, (opponent ?? participant).Arena.m_Point) : 0;
    }

    /// <summary>Who walks out on others has lost.</summary>
    private void Lose(Battle battle, Player winner)
    {
        if (players.Find(battle.PlayerID) is { } deserter)
        {
            Finish(battle, eBattleResult.LOSE, call: null);
            Count(deserter, battle, eBattleResult.LOSE, winner);
            players.Save(deserter);
        }
    }

    /// <summary>A battle ends once, where it began, and by the word of the client that began it.</summary>
    private Battle FindRunning(ApiCall call, Player player, Player participant) =>
        battles.Find(BattleStore.RoomOf(call), participant.ID) is { Result: null } battle
        && battle.ReporterID == player.ID
        && battle.Type == BattleCalls.TypeOf(call)
        && Enum.IsDefined((eBattleResult)call.Number(AppConfigParam.BTL_RESLUT))
            ? battle
            : throw new Refusal(eRefusal.NOT_NOW, "there is no such battle to end");

    /// <param name="call">None when the player hasn't reported it.</param>
    private void Finish(Battle battle, eBattleResult result, ApiCall? call)
    {
        battle.Result = new LOG_BATTLE_RESULT
        {
            m_Datetime = AppDateTime.GetNowToString(),
            m_UserID = battle.PlayerID,
            m_BattleType = battle.Type,
            m_RoomName = battle.Room,
            m_Result = (int)result,
            m_Score = call?.Number(AppConfigParam.BTL_SCORE) ?? 0,
            m_ReplayVer = call?.Number(AppConfigParam.BTL_REPLAY_VER) ?? 0
        };
        battles.Save(battle);
    }

    private void CountDeeds(ApiCall call, Player player, eBattleType type, eBattleResult result)
    {
        ChanceBattles.CountBattle(player, type);
        missions.Count(player, eDeed.BATTLE_FOUGHT, kind: (int)type);
        foreach (var (feature, cards) in BattleLog.CardsPlayed(call.LongText(AppConfigParam.BTL_LOG)))
        {
            missions.Count(player, eDeed.CARD_PLAYED, cards, kind: feature);
        }

        if (result == eBattleResult.WIN)
        {
            missions.Count(player, eDeed.BATTLE_WON, kind: (int)type);
        }
    }

    /// <summary>Friends grow closer in every battle that they fight together. One that they arranged stands in their timelines, once.</summary>
    private void TellFriends(Player player, Battle battle)
    {
        var others = battles.InRoom(battle.Room).Where(other => other.PlayerID != player.ID).ToList();
        others.ForEach(other => friends.BringCloser(player.ID, other.PlayerID, eKindness.BATTLE));
        var people = others.Where(other => !ComputerPlayers.IsComputer(other.PlayerID)).ToList();
        if (battle.Type is eBattleType.FRIEND_SINGLE or eBattleType.FRIEND_MULTI
            && people.Count > 0
            && people.All(other => other.Result is null))
        {
            timeLine.Add(new T_TIME_LINE
            {
                m_UserID = player.ID,
                m_ToUserID = (people.Find(other => other.Start.m_TeamID != battle.Start.m_TeamID) ?? people[0]).PlayerID,
                m_Action = T_TIME_LINE.eAction.BATTLE_RESULT,
                m_ReID = (int)battle.Type,
                m_Value = battle.Result!.m_ReplayVer,
                m_String = battle.Room
            });
        }
    }

    private void AddWin(Answer answer, ApiCall call, Player player, Battle battle)
    {
        if (player.Data.FindHaveUnitID(call.Number(AppConfigParam.BTL_MVP)) is { } best)
        {
            best.m_MVP++;
        }

        switch (battle.Type)
        {
            case eBattleType.STORY:
                AddEpisode(answer, player, battle, stars: call.Number(AppConfigParam.BTL_STAR));
                break;
            case eBattleType.EVENT_DURN:
                answer[nameof(SERVER_TASK_BATTLE_RESULT.m_mainRewardData)] = crossover.Win(player);
                break;
            case eBattleType.TOURNAMENT:
                answer[nameof(SERVER_TASK_BATTLE_RESULT.m_AddBattlePoint)] = competitions.CountWin(player, battle.ContestID) ? 1 : 0;
                break;
            case eBattleType.LIMITED_EVENT:
                answer[nameof(SERVER_TASK_BATTLE_RESULT.m_AddBattlePoint)] = events.CountWin(player, battle.ContestID) ? 1 : 0;
                break;
            case eBattleType.ARENA or eBattleType.FREE_MULTI:
                AddRewards(answer, player);
                break;
        }
    }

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
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_rewardCapsuleGet)] = true;
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_rewardCupsule)] = capsule.m_ApplyID;
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_rewardCapsuleObj)] = capsule;
        }
    }

    /// <summary>The first one leaves a capsule, which the player then learns to open.</summary>
    private static void FinishTutorialBattle(Player player)
    {
        if (player.Profile.m_TutorialFlag == (int)eTutorial.BATTLE_1)
        {
            BattleRewards.GrantCapsule(player);
        }

        Tutorial.Done(player, eTutorial.BATTLE_1, eTutorial.CAPUSEL);
        Tutorial.Done(player, eTutorial.BATTLE_3, eTutorial.SKILLUP_REWARD);
    }

    /// <summary>Those who took part and aren't friends yet.</summary>
    private List<T_USER_PROFILE> PossibleFriends(ApiCall call, Player player)
    {
        var companions = call.TextOr(AppConfigParam.BTL_FOLLOW, "") == "" ? [] : call.Numbers(AppConfigParam.BTL_FOLLOW);
        return
        [
            .. companions.Take(MostCompanions)
                .Where(id => id != player.ID && friends.Find(player.ID, id).m_Status == T_FRIEND.eStatus.NONE)
                .Select(players.Find)
                .OfType<Player>()
                .Select(companion => companion.Profile)
        ];
    }
}
