using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Before, during and after battles. Each participant reports its own battle; for participants that the computer plays, the client does
/// that leads the battle.
/// </summary>
public sealed class BattleCalls(
    PlayerStore players, BattleStore battles, ComputerPlayers computers, BattleRewards rewards, StoryProgress story, FriendStore friends,
    Missions missions, Competitions competitions, EventBattles events)
{
    private const int LongestDeckText = 1000;
    private const int RecentOpponents = 10;

    public void AddTo(CallDesk desk)
    {
        desk.Add("Battle", "Matching", Matching);
        desk.Add("NPC", "", Opponents);
        desk.Add("Battle", "Start", Start);
        desk.Add("Battle", "Result", Result);
        desk.Add("Battle", "Watch", (_, _) => []);
        desk.Add("Battle", "Log", (_, _) => []);
        desk.Add("Battle", "RewardReset", RewardReset);
        desk.Add("UserItem", "Capsule", Capsule);
    }

    private Answer Matching(ApiCall call, Player player)
    {
        var answer = new Answer { [nameof(SERVER_TASK_BATTLE_MATCHING.m_CHANCE_DATA)] = new CHANCE_DATA() };
        if (call.Number(AppConfigParam.BTL_OPPID) == 0)
        {
            answer[nameof(SERVER_TASK_BATTLE_MATCHING.m_NPCData)] =
                computers.Choose(player, 1, call.Flag(AppConfigParam.TYPE)).FirstOrDefault();
        }

        return answer;
    }

    private Answer Opponents(ApiCall call, Player player)
    {
        const int mostPlayers = 4;
        var count = Math.Clamp(call.Number(AppConfigParam.NUM), 0, mostPlayers);
        return new Answer { [nameof(SERVER_TASK_AI_USER.m_NPCData)] = computers.Choose(player, count, call.Flag(AppConfigParam.TYPE)) };
    }

    private Answer Start(ApiCall call, Player player)
    {
        var participant = Participant(call, player);
        var deck = call.Text(AppConfigParam.BTL_DECK);
        var type = TypeOf(call);
        var battle = new Battle
        {
            Type = type,
            Start = new LOG_BATTLE_START
            {
                m_UserID = participant.ID,
                m_DisplayName = participant.Profile.m_DisplayName,
                m_RoomName = BattleStore.RoomOf(call),
                m_Emblem = participant.Profile.m_Emblem,
                m_TeamID = call.Number(AppConfigParam.BTL_TEAM),
                m_DeckUnitJson = deck.Length <= LongestDeckText ? deck : throw new Refusal(eRefusal.UNVERIFIED, "too long a deck")
            }
        };

        if (battles.Add(battle) && participant == player)
        {
            Charge(call, player, type);
        }

        return new Answer
        {
            [nameof(SERVER_TASK_BATTLE_START.m_CHANCE_DATA)] = new CHANCE_DATA(),
            [nameof(SERVER_TASK_BATTLE_START.m_BattlePoint)] = PointsOf(call, player.ID, type),
            [nameof(SERVER_TASK_BATTLE_START.m_OppBattlePoint)] =
                call.Numbers(AppConfigParam.BTL_OPPID) is [var opponentID, ..] ? PointsOf(call, opponentID, type) : 0
        };
    }

    private void Charge(ApiCall call, Player player, eBattleType type)
    {
        if (type == eBattleType.STORY)
        {
            story.Start(
                player, call.Number(AppConfigParam.BTL_CHAPTER), call.Number(AppConfigParam.BTL_EPISODE), call.Number(AppConfigParam.BTL_SLOT));
        }
        else if (type == eBattleType.LIMITED_EVENT)
        {
            events.Start(player, call.Number(AppConfigParam.BTL_RANK));
        }
    }

    /// <summary>Wins in the competition that the battle belongs to.</summary>
    private int PointsOf(ApiCall call, int userID, eBattleType type) => type == eBattleType.TOURNAMENT
        ? competitions.Standing(userID, call.Number(AppConfigParam.BTL_RANK))?.m_WinPoint ?? 0
        : 0;

    private Answer Result(ApiCall call, Player player)
    {
        var participant = Participant(call, player);
        var battle = battles.Find(BattleStore.RoomOf(call), participant.ID);
        var result = (eBattleResult)call.Number(AppConfigParam.BTL_RESLUT);
        if (battle is null || battle.Result != null || battle.Type != TypeOf(call) || !Enum.IsDefined(result))
        {
            throw new Refusal(eRefusal.NOT_NOW, "there is no such battle to end");
        }

        battle.Result = new LOG_BATTLE_RESULT
        {
            m_Datetime = AppDateTime.GetNowToString(),
            m_UserID = participant.ID,
            m_BattleType = battle.Type,
            m_RoomName = battle.Room,
            m_Result = (int)result,
            m_Score = call.Number(AppConfigParam.BTL_SCORE),
            m_ReplayVer = call.Number(AppConfigParam.BTL_REPLAY_VER)
        };
        battles.Save(battle);
        Count(participant, battle.Type, result);

        var opponent = players.Find(call.NumberOr(AppConfigParam.BTL_OPPID, 0));
        var arenaPoints = battle.Type == eBattleType.ARENA ? Arena.Finish(participant, result, opponent?.Arena.m_Point ?? participant.Arena.m_Point) : 0;
        if (participant != player)
        {
            players.Save(participant);
            return [];
        }

        CountDeeds(call, player, battle.Type, result);
        if (opponent != null)
        {
            Remember(player, opponent.ID);
        }

        return Rewards(call, player, battle.Type, result, arenaPoints);
    }

    private Answer Rewards(ApiCall call, Player player, eBattleType type, eBattleResult result, int arenaPoints)
    {
        var answer = new Answer
        {
            [nameof(SERVER_TASK_BATTLE_RESULT.m_ArenaPoint)] = arenaPoints,
            [nameof(SERVER_TASK_BATTLE_RESULT.m_FRIEND_INFO)] = friends.InfoOf(player.ID),
            [nameof(SERVER_TASK_BATTLE_RESULT.m_CanFriendList)] = PossibleFriends(call, player)
        };
        if (type == eBattleType.TUTORIAL)
        {
            FinishTutorialBattle(player);
        }

        if (result != eBattleResult.WIN)
        {
            return answer;
        }

        if (player.Data.FindHaveUnitID(call.Number(AppConfigParam.BTL_MVP)) is { } best)
        {
            best.m_MVP++;
        }

        if (type == eBattleType.STORY)
        {
            var (given, isChapterCleared) = story.Win(
                player, call.Number(AppConfigParam.BTL_CHAPTER), call.Number(AppConfigParam.BTL_EPISODE), call.Number(AppConfigParam.BTL_STAR));
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_mainRewardData)] = given;
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_ClearFlag_Episode)] = true;
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_ClearFlag_Chapter)] = isChapterCleared;
            missions.Count(player, eDeed.EPISODE_WON);
            missions.Reach(player, eDeed.CHAPTER_CLEARED, story.CountChapters(player));
            missions.Reach(player, eDeed.EPISODE_COMPLETED, story.CountComplete(player));
        }
        else if (type == eBattleType.TOURNAMENT && competitions.CountWin(player, call.Number(AppConfigParam.BTL_RANK)))
        {
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_AddBattlePoint)] = 1;
        }
        else if (type == eBattleType.LIMITED_EVENT)
        {
            events.CountWin(player, call.Number(AppConfigParam.BTL_RANK));
            answer[nameof(SERVER_TASK_BATTLE_RESULT.m_AddBattlePoint)] = 1;
        }
        else if (type is eBattleType.ARENA or eBattleType.FREE_MULTI)
        {
            AddWin(answer, player);
        }

        return answer;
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

    private void AddWin(Answer answer, Player player)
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

    private static Answer RewardReset(ApiCall call, Player player)
    {
        BattleRewards.ResetLimit(player);
        return new Answer
        {
            [nameof(SERVER_TASK_RESET.m_RewardData)] = Array.Empty<M_REWARD_APPLY>(),
            [nameof(T_USER_DATA.m_T_MATCHING)] = player.Data.m_T_MATCHING
        }.WithHoldings(player);
    }

    private Answer Capsule(ApiCall call, Player player)
    {
        var given = rewards.OpenCapsule(player, call.Number(AppConfigParam.ID), call.Flag(AppConfigParam.TYPE));
        missions.Count(player, eDeed.TREASURE_OPENED);
        Tutorial.Done(player, eTutorial.CAPUSEL, eTutorial.STEPUP);
        return new Answer
        {
            [nameof(SERVER_TASK_CAPSULE.m_RewardData)] = given,
            [nameof(T_USER_DATA.m_T_CAPSULE)] = player.Data.m_T_CAPSULE
        }.WithHoldings(player);
    }

    private void CountDeeds(ApiCall call, Player player, eBattleType type, eBattleResult result)
    {
        missions.Count(player, eDeed.BATTLE_FOUGHT, kind: (int)type);
        foreach (var (feature, cards) in BattleLog.CardsPlayed(call.Text(AppConfigParam.BTL_LOG)))
        {
            missions.Count(player, eDeed.CARD_PLAYED, cards, kind: feature);
        }

        if (result == eBattleResult.WIN)
        {
            missions.Count(player, eDeed.BATTLE_WON, kind: (int)type);
        }
    }

    /// <summary>The player itself, or one that the computer plays.</summary>
    private Player Participant(ApiCall call, Player player)
    {
        var id = call.Number(AppConfigParam.USER_ID);
        return id == player.ID ? player
            : ComputerPlayers.IsComputer(id) && players.Find(id) is { } computer ? computer
            : throw new Refusal(eRefusal.UNVERIFIED, $"player {player.ID} can't speak for {id}");
    }

    private static eBattleType TypeOf(ApiCall call) => (eBattleType)call.Number(AppConfigParam.ID) is var type && Enum.IsDefined(type)
        ? type
        : throw new Refusal(eRefusal.UNVERIFIED, "there is no such kind of battle");

    private static void Count(Player player, eBattleType type, eBattleResult result)
    {
        var battles = player.Battles(type);
        var now = AppDateTime.GetNowToString();
        if (AppDateTime.IsBlockTypeReset(eBlockType.PERIOD_WEEK, battles.m_UpdateDatetime))
        {
            battles.m_WeeklyCount = 0;
        }

        battles.m_WeeklyCount++;
        battles.m_UpdateDatetime = now;
        battles.m_Win += result == eBattleResult.WIN ? 1 : 0;
        battles.m_Lose += result == eBattleResult.LOSE ? 1 : 0;
        battles.m_Draw += result == eBattleResult.DRAW ? 1 : 0;
        battles.m_WinningStreak = result == eBattleResult.WIN ? battles.m_WinningStreak + 1 : 0;
        battles.m_LossingStreak = result == eBattleResult.LOSE ? battles.m_LossingStreak + 1 : 0;
    }

    private static void Remember(Player player, int opponentID)
    {
        var matching = player.Data.m_T_MATCHING;
        matching.m_PublicArray = [.. matching.m_PublicArray.Where(id => id != opponentID).TakeLast(RecentOpponents - 1), opponentID];
        matching.m_PublicJson = JsonHelper.ArryToJson(matching.m_PublicArray);
    }

    /// <summary>Those who took part and aren't friends yet.</summary>
    private List<T_USER_PROFILE> PossibleFriends(ApiCall call, Player player)
    {
        const int mostOthers = 3;
        return call.TextOr(AppConfigParam.BTL_FOLLOW, "") == ""
            ? []
            : [.. call.Numbers(AppConfigParam.BTL_FOLLOW)
                .Take(mostOthers)
                .Where(id => id != player.ID && friends.Find(player.ID, id).m_Status == T_FRIEND.eStatus.NONE)
                .Select(players.Find)
                .OfType<Player>()
                .Select(other => other.Profile)];
    }
}
