using Newtonsoft.Json;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Calls for the end of battles: who has won, what it counts for, and who could become a friend.</summary>
public sealed class BattleResultCalls(
    PlayerStore players, BattleStore battles, Beginnings beginnings, BattleClaims claims, Deserters deserters, Victories victories,
    ChanceBattles chances, FriendStore friends, Missions missions, TimeLine timeLine, ILogger log)
{
    private const int MostCompanions = 3;

    /// <summary>Otherwise a second account that stands still would be the best opponent.</summary>
    private const int PaidVictoriesOverSamePlayer = 3;

    public void AddTo(CallDesk desk) => desk.Add("Battle", "Result", Result, wait: WaitForOtherReports);

    /// <summary>
    /// Counts battles that were put off while others were still fighting, or that the player has left. Must be called before the player's
    /// state is loaded.
    /// </summary>
    public void CountOpenBattles(Player player)
    {
        foreach (var room in player.OpenBattles.ToArray())
        {
            try
            {
                if (!TryToCount(room, player))
                {
                    continue;
                }
            }
            catch (Exception fault) when (fault is Refusal or JsonException)
            {
                // It will never become readable, and the player must be able to log in.
                log.LogError(fault, "The report of {Player} about the battle {Room} can't be read and is dropped", player.ID, room);
            }

            player.OpenBattles.Remove(room);
        }
    }

    /// <summary>False while other players are still awaited.</summary>
    private bool TryToCount(string room, Player player)
    {
        if (battles.Find(room, player.ID) is not { Result: null } battle)
        {
            return true;
        }

        if (battle.Reported == "")
        {
            // Perhaps the server was unreachable, and the others are about to notice it, too.
            if (claims.IsOthersTurn(battle))
            {
                return false;
            }

            deserters.Count(player, battle);
            return true;
        }

        var report = new ApiCall(battle.Report);

        // Earlier versions stored only the report.
        battle.Claim ??= new BattleClaim { Result = SaidIn(report), WasThere = true, Made = battle.Reported };
        if (claims.IsOpen(battle))
        {
            return false;
        }

        End(report, player, battle);
        Notices.Tell(player, "mesBattle_Notice_Counted");
        return true;
    }

    private Task WaitForOtherReports(ApiCall call, Player player) =>
        battles.Find(BattleStore.RoomOf(call), call.Number(AppConfigParam.USER_ID)) is { Result: null } battle && battle.PlayerID == player.ID
            ? claims.Hear(battle, SaidIn(call), DesertersIn(call))
            : Task.CompletedTask;

    private Answer Result(ApiCall call, Player player)
    {
        var participant = BattleCalls.Participant(call, player, players);
        if (participant != player)
        {
            return ResultOfComputer(call, player, participant);
        }

        if (battles.Find(BattleStore.RoomOf(call), player.ID) is { Result: not null } ended && (ended.Claim is null || ended.EndedBy == call.RequestID))
        {
            // The others waited for this report, and then went on without it; or it has counted, and the first answer isn't kept any more.
            return Uncounted(player).WithHoldings(player);
        }

        var battle = FindRunning(call, player, player);
        if (battle?.Claim is null)
        {
            throw new Refusal(eRefusal.NOT_NOW, "no such battle is running");
        }

        beginnings.Begin(player, battle);
        return claims.IsOpen(battle) ? PutOff(call, player, battle) : End(call, player, battle);
    }

    private Answer PutOff(ApiCall call, Player player, Battle battle)
    {
        if (battle.Reported == "")
        {
            (battle.Report, battle.Reported) = (ReportIn(call), AppDateTime.GetNowToString());
            battles.Save(battle);
            player.OpenBattles.Add(battle.Room);
        }

        var answer = Uncounted(player);
        answer[nameof(SERVER_TASK_BATTLE_RESULT.m_IsPutOff)] = true;
        return answer;
    }

    /// <summary>What counts later. Clients also send the whole log, which is long.</summary>
    private static Dictionary<string, string> ReportIn(ApiCall call) =>
        new(call.ShortParameters) { [AppConfigParam.BTL_LOG] = BattleLog.Shorten(call.LongText(AppConfigParam.BTL_LOG)) };

    /// <summary>For a battle that changes nothing now.</summary>
    private Answer Uncounted(Player player) => new()
    {
        [nameof(SERVER_TASK_BATTLE_RESULT.m_ArenaPointBefore)] = player.Arena.m_Point,
        [nameof(SERVER_TASK_BATTLE_RESULT.m_FRIEND_INFO)] = friends.InfoOf(player.ID)
    };

    private Answer End(ApiCall call, Player player, Battle battle)
    {
        var isFought = battles.IsFought(battle);
        var settled = claims.Settle(battle);

        // Players may give up at once, but a victory takes time, whoever reports it.
        var isTooShort = settled == eBattleResult.WIN && !isFought && battle.Type != eBattleType.TUTORIAL;
        Finish(battle, isTooShort ? eBattleResult.DRAW : settled ?? eBattleResult.DRAW, call);
        if (settled is { } result && !isTooShort)
        {
            return Conclude(call, player, battle, result, isFought);
        }

        var answer = Uncounted(player);
        answer[isTooShort ? nameof(SERVER_TASK_BATTLE_RESULT.m_IsTooShort) : nameof(SERVER_TASK_BATTLE_RESULT.m_IsDisputed)] = true;
        return answer;
    }

    private static eBattleResult SaidIn(ApiCall call) => (eBattleResult)call.Number(AppConfigParam.BTL_RESLUT) is var said && Enum.IsDefined(said)
        ? said
        : throw new Refusal(eRefusal.UNVERIFIED, "unknown battle result");

    private static int[] DesertersIn(ApiCall call) =>
        call.TextOr(AppConfigParam.BTL_DESERTERS, "") == "" ? [] : call.Numbers(AppConfigParam.BTL_DESERTERS);

    /// <summary>
    /// Only the client that ran a computer player knows its result. A report by another player, who now leads the room, doesn't count. Computer
    /// players get their points from <see cref="Season"/>, since clients may say what they like.
    /// </summary>
    private Answer ResultOfComputer(ApiCall call, Player player, Player computer)
    {
        if (FindRunning(call, player, computer) is not { } battle)
        {
            return [];
        }

        var isFought = battles.IsFought(battle);
        Finish(battle, SaidIn(call), call);
        if (isFought)
        {
            BattleStatistics.Count(computer, battle.Type, SaidIn(call));
            players.Save(computer);
        }

        return [];
    }

    private Answer Conclude(ApiCall call, Player player, Battle battle, eBattleResult result, bool isFought)
    {
        var opponent = OpponentOf(call, battle);
        var haveMetOften = HaveMetOften(battle, result);
        var isPaid = result != eBattleResult.WIN || !haveMetOften;
        BattleStatistics.Count(player, battle.Type, result);

        // In the first rank there are no points, and all victories lead to the next one.
        var arenaPoints = !haveMetOften || player.Arena.m_RankID < T_ARENA_RANK.FirstRankWithPoints
            ? BattleStatistics.CountPoints(player, battle.Type, result, opponent)
            : 0;
        if (opponent is not null)
        {
            BattleStatistics.Remember(player, opponent.ID);
        }

        if (isFought)
        {
            CountDeeds(call, player, battle.Type, result);
            TellFriends(player, battle);
            if (result == eBattleResult.LOSE)
            {
                victories.CountForComputer(battle);
            }
        }

        deserters.CountAll(battle);
        var answer = new Answer
        {
            [nameof(SERVER_TASK_BATTLE_RESULT.m_ArenaPoint)] = arenaPoints,
            [nameof(SERVER_TASK_BATTLE_RESULT.m_ArenaPointBefore)] = player.Arena.m_Point - arenaPoints,
            [nameof(SERVER_TASK_BATTLE_RESULT.m_FRIEND_INFO)] = friends.InfoOf(player.ID),
            [nameof(SERVER_TASK_BATTLE_RESULT.m_CanFriendList)] = PossibleFriends(call, player),
            [nameof(SERVER_TASK_BATTLE_RESULT.m_chanceRewardData)] =
                isFought && isPaid ? chances.Grant(player, battle.Room, isWon: result == eBattleResult.WIN) : [],
            [nameof(SERVER_TASK_BATTLE_RESULT.m_OpponentLimit)] = !isPaid
        };
        if (battle.Type == eBattleType.TUTORIAL)
        {
            FinishTutorialBattle(player);
        }

        if (result == eBattleResult.WIN && isPaid)
        {
            victories.Add(answer, call, player, battle);
        }

        return answer;
    }

    /// <summary>
    /// Whether the battle brings the winner nothing, because of several victories over everybody on the other side this week. Then it costs
    /// the loser nothing either: friends who fight every evening would only lose points.
    /// </summary>
    private bool HaveMetOften(Battle battle, eBattleResult result) => battle.Type is eBattleType.ARENA or eBattleType.FREE_MULTI
        && battles.InRoom(battle.Room).FindAll(other => other.Start.m_TeamID != battle.Start.m_TeamID) is { Count: > 0 } others
        && others.TrueForAll(other => !ComputerPlayers.IsComputer(other.PlayerID)
            && battles.CountVictories(
                result == eBattleResult.WIN ? battle.PlayerID : other.PlayerID,
                result == eBattleResult.WIN ? other.PlayerID : battle.PlayerID,
                battle.Room) >= PaidVictoriesOverSamePlayer);

    /// <summary>Another player of the battle; the client names one.</summary>
    private Player? OpponentOf(ApiCall call, Battle battle) =>
        call.NumberOr(AppConfigParam.BTL_OPPID, 0) is var id && id != battle.PlayerID && battles.Find(battle.Room, id) is not null
            ? players.Find(id)
            : null;

    /// <summary>A battle ends only once, in its own room, and by a report from the client that started it.</summary>
    private Battle? FindRunning(ApiCall call, Player player, Player participant) =>
        battles.Find(BattleStore.RoomOf(call), participant.ID) is { Result: null } battle
        && battle.ReporterID == player.ID
        && battle.Type == BattleCalls.TypeOf(call)
            ? battle
            : null;

    private void Finish(Battle battle, eBattleResult result, ApiCall call)
    {
        battle.EndedBy = call.RequestID;
        battles.Finish(battle, result, call.Number(AppConfigParam.BTL_SCORE), call.Number(AppConfigParam.BTL_REPLAY_VER));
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
            if (player.Data.FindHaveUnitID(call.Number(AppConfigParam.BTL_MVP)) is { } best)
            {
                best.m_MVP++;
            }
        }
    }

    /// <summary>
    /// Friends grow closer with every battle they fight together. A battle they arranged appears in their timelines once.
    /// </summary>
    private void TellFriends(Player player, Battle battle)
    {
        var others = battles.InRoom(battle.Room).Where(other => other.PlayerID != player.ID).ToList();

        // Of two people who report the battle, the first one counts it for both.
        foreach (var other in others.Where(other => other.EndedBy == "" || ComputerPlayers.IsComputer(other.PlayerID)))
        {
            friends.RaiseIntimacy(player.ID, other.PlayerID, eKindness.BATTLE);
        }

        var people = others.Where(other => !ComputerPlayers.IsComputer(other.PlayerID)).ToList();
        if (battle.Type.IsFriendBattle()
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

    /// <summary>The first battle brings a capsule, which the player then learns to open.</summary>
    private static void FinishTutorialBattle(Player player)
    {
        if (player.Profile.m_TutorialFlag == (int)eTutorial.BATTLE_1)
        {
            BattleRewards.GrantCapsule(player);
        }

        Tutorial.Done(player, eTutorial.BATTLE_1, eTutorial.CAPUSEL);
        Tutorial.Done(player, eTutorial.BATTLE_3, eTutorial.SKILLUP_REWARD);
    }

    /// <summary>Participants who aren't friends yet.</summary>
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
