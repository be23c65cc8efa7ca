using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Calls for finding opponents and starting battles.</summary>
public sealed class BattleCalls(
    PlayerStore players, BattleStore battles, ComputerPlayers computers, ChanceBattles chances, StoryProgress story,
    CompetitionStore competitions, EventBattles events, Invitations invitations, BattleRooms rooms, Beginnings beginnings, Deserters deserters,
    Limits limits)
{
    private const int MostOpponents = 4;

    public void AddTo(CallDesk desk)
    {
        desk.Add("Battle", "Matching", Matching);
        desk.Add("NPC", "", Opponents);
        desk.Add("Battle", "Start", Start);
        desk.Add("Battle", "CallOff", CallOff);
        desk.Add("Battle", "Log", GiveUp);
        desk.Add("Battle", "RewardReset", RewardReset);
    }

    /// <summary>The player a report is about: the caller, or a computer player reported by the client that leads the battle.</summary>
    public static Player Participant(ApiCall call, Player player, PlayerStore players)
    {
        var id = call.Number(AppConfigParam.USER_ID);
        return id == player.ID ? player
            : ComputerPlayers.IsComputer(id) && players.Find(id) is { } computer ? computer
            : throw new Refusal(eRefusal.UNVERIFIED, $"player {player.ID} can't report for {id}");
    }

    public static eBattleType TypeOf(ApiCall call) => (eBattleType)call.Number(AppConfigParam.ID) is var type && Enum.IsDefined(type)
        ? type
        : throw new Refusal(eRefusal.UNVERIFIED, "unknown battle type");

    /// <summary>Opens the battle's room. Without a human opponent the answer names a computer player.</summary>
    private Answer Matching(ApiCall call, Player player)
    {
        var (room, type) = (BattleStore.RoomOf(call), TypeOf(call));
        var rivals = type == eBattleType.TOURNAMENT ? competitions.ComputerRivalsOf(player.ID)
            : type.IsFriendBattle() ? invitations.ComputersCalledBy(player)
            : [];
        var answer = new Answer
        {
            [nameof(SERVER_TASK_BATTLE_MATCHING.m_CHANCE_DATA)] =
                rooms.TryOpen(room, player.ID, rivals) ? chances.Draw(player, type, room) : chances.In(room)
        };
        if (call.Number(AppConfigParam.BTL_OPPID) == 0)
        {
            answer[nameof(SERVER_TASK_BATTLE_MATCHING.m_NPCData)] = Choose(call, player, type, 1).FirstOrDefault();
        }

        return answer;
    }

    private Answer Opponents(ApiCall call, Player player)
    {
        var count = Math.Clamp(call.Number(AppConfigParam.NUM), 0, MostOpponents);
        return new Answer
        {
            [nameof(SERVER_TASK_AI_USER.m_NPCData)] = Choose(call, player, eBattleType.FREE_MULTI, count)
        };
    }

    private List<T_NPC_DATA> Choose(ApiCall call, Player player, eBattleType type, int count)
    {
        var chosen = computers.Choose(
            player, type, count, isEasy: call.Flag(AppConfigParam.TYPE), rooms.RivalsOf(player.ID), rooms.ComputersOf(player.ID));
        rooms.LetIn(player.ID, chosen);
        return chosen;
    }

    private Answer Start(ApiCall call, Player player)
    {
        var participant = Participant(call, player, players);
        var battle = Describe(call, participant);
        battle.ReporterID = player.ID;
        if (!rooms.MayFight(battle.Room, player.ID, participant.ID))
        {
            throw new Refusal(eRefusal.NOT_NOW, $"player {player.ID} can't begin a battle for {participant.ID} in {battle.Room}");
        }

        var (limit, who) = (participant == player ? eLimited.BATTLE : eLimited.COMPUTER_IN_BATTLE, $"{player.ID}");
        limits.Check(limit, who);
        battle.IsPreparing = battles.Find(battle.Room, player.ID) is not { IsPreparing: false };
        if (battles.Add(battle))
        {
            limits.Count(limit, who);
            if (participant == player)
            {
                deserters.LeaveLastBattle(player);
                player.LastBattle = battle.Room;
                Prepare(player, battle, call);
            }
            else if (battle.Type.IsFriendBattle())
            {
                invitations.Accept(participant, player.Data.m_T_REQUEST_BATTLE.m_TimeLine);
            }
        }

        return new Answer
        {
            [nameof(SERVER_TASK_BATTLE_START.m_CHANCE_DATA)] = chances.In(battle.Room),
            [nameof(SERVER_TASK_BATTLE_START.m_BattlePoint)] = VictoriesOf(player.ID, battle),
            [nameof(SERVER_TASK_BATTLE_START.m_OppBattlePoint)] = VictoriesOf(OpponentIn(call), battle)
        };
    }

    /// <summary>The victories in the competition or event that the battle belongs to.</summary>
    private int VictoriesOf(int playerID, Battle battle) => (battle.Type == eBattleType.LIMITED_EVENT
        ? players.Find(playerID)?.Events.Find(known => known.m_EventID == battle.ContestID)?.m_WinPoint
        : competitions.Standing(playerID, battle.ContestID)?.m_WinPoint) ?? 0;

    /// <summary>The others never came to the battle that the player's client has prepared.</summary>
    private Answer CallOff(ApiCall call, Player player)
    {
        if (battles.Find(BattleStore.RoomOf(call), player.ID) is { IsPreparing: true } battle)
        {
            battles.Remove(battle);
            player.LastBattle = player.LastBattle == battle.Room ? "" : player.LastBattle;
        }

        return [];
    }

    /// <summary>Clients send the log of a battle that they leave before its end.</summary>
    private Answer GiveUp(ApiCall call, Player player)
    {
        deserters.GiveUpLastBattle(player);
        return [];
    }

    private static Battle Describe(ApiCall call, Player participant)
    {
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
                m_DeckUnitJson = call.Text(AppConfigParam.BTL_DECK)
            }
        };
        if (type == eBattleType.STORY)
        {
            (battle.Chapter, battle.Episode) = (call.Number(AppConfigParam.BTL_CHAPTER), call.Number(AppConfigParam.BTL_EPISODE));
        }
        else if (type is eBattleType.TOURNAMENT or eBattleType.LIMITED_EVENT)
        {
            battle.ContestID = call.Number(AppConfigParam.BTL_RANK);
            battle.RivalID = OpponentIn(call);
        }

        return battle;
    }

    /// <summary>In a battle of two, the only other player.</summary>
    private static int OpponentIn(ApiCall start) => start.Numbers(AppConfigParam.BTL_OPPID).FirstOrDefault();

    private void Prepare(Player player, Battle battle, ApiCall call)
    {
        Holdings.Check(player, ITEM_ID.STAR, events.PriceOf(battle));
        if (battle.Type == eBattleType.TUTORIAL)
        {
            // The first opponent in the arena shouldn't be the one from the lesson.
            rooms.ComputersOf(player.ID).ToList().ForEach(computer => BattleStatistics.Remember(player, computer));
        }
        else if (battle.Type == eBattleType.STORY)
        {
            story.Start(player, battle.Chapter, battle.Episode, deckSlot: call.Number(AppConfigParam.BTL_SLOT));
        }

        if (battle.OpenRoom == "" || rooms.HasBegun(battle.Room, player.ID))
        {
            beginnings.Begin(player, battle);
        }
    }

    private static Answer RewardReset(ApiCall call, Player player)
    {
        BattleRewards.ResetLimit(player);
        return new Answer { [nameof(T_USER_DATA.m_T_MATCHING)] = player.Data.m_T_MATCHING }.WithHoldings(player);
    }
}
