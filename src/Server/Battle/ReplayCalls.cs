using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Calls for recorded battles and their lists.</summary>
public sealed class ReplayCalls(PlayerStore players, BattleStore battles, Beginnings beginnings, ReplayFiles replays)
{
    /// <summary>Four players who use the full time need two thirds of it.</summary>
    private const int LongestRecording = 512 * 1024;

    public void AddTo(CallDesk desk)
    {
        desk.Add("Battle", "Replay", Keep);
        desk.Add("Battle", "History", History);
        desk.Add("BattleReplay", "", Watched);
        desk.Add("WorldBattle", "", (_, _) => WorldBattles());
    }

    /// <summary>
    /// Only participants can upload a recording. Battles that a player left at once aren't worth watching, and those among friends are only
    /// for players who know the room.
    /// </summary>
    private Answer Keep(ApiCall call, Player player)
    {
        var room = BattleStore.RoomOf(call);
        var recording = call.LongText(AppConfigParam.BTL_REPLAY_DATA);
        if (battles.Find(room, player.ID) is not { } battle || recording.Length > LongestRecording)
        {
            throw new Refusal(eRefusal.UNVERIFIED, $"player {player.ID} has no such recording of {room}");
        }

        if (battles.IsFought(battle))
        {
            // Otherwise the battle could be called off, and nobody would count its recording.
            beginnings.Begin(player, battle);
            var isPrivate = battle.Type.IsFriendBattle();
            replays.Add(room, player.ID, isPrivate ? ReplayFiles.Unlisted : player.Arena.m_RankID, recording);
        }

        return [];
    }

    private Answer History(ApiCall call, Player player) => new()
    {
        [nameof(SERVER_TASK_BATTLE_RECORD.m_History)] = battles.LastOf(player.ID, (eBattleType)call.Number(AppConfigParam.ID))
            .Where(battle => battle.Result is not null)
            .Select(battle => Record(battle, battles.InRoom(battle.Room)))
            .ToList()
    };

    private Answer Watched(ApiCall call, Player player)
    {
        replays.CountView(long.TryParse(call.Text(AppConfigParam.ID), CultureInfo.InvariantCulture, out var id) ? id : 0);
        return [];
    }

    private Answer WorldBattles()
    {
        var records = new List<BATTLE_RECORD>();
        foreach (var (room, log) in M_ARENA_BATTLE_LIST.Instance.GetList().SelectMany(rank => replays.NewestOf(rank.m_RankID)))
        {
            var participants = battles.InRoom(room);
            if (participants.Find(battle => battle.Result is not null) is { } finished)
            {
                var record = Record(finished, participants);
                record.m_WORLD_BATTLE_LOG = log;
                records.Add(record);
            }
        }

        return new Answer { [nameof(SERVER_TASK_WORLD_BATTLE.m_RecordList)] = records };
    }

    private BATTLE_RECORD Record(Battle finished, List<Battle> participants)
    {
        var result = finished.Result!;
        result.m_ReplayVer = replays.Has(finished.Room) ? result.m_ReplayVer : 0;
        return new BATTLE_RECORD
        {
            m_LOG_RESULT = result,
            m_IsCooperation = participants.CountBy(battle => battle.Start.m_TeamID).Any(team => team.Value > 1),
            m_PLAYER_LIST = [.. participants.Select(battle => new PLAYER_DATA
            {
                m_T_USER_PROFILE = players.Find(battle.PlayerID)?.Profile ?? new T_USER_PROFILE { m_UserID = battle.PlayerID },
                m_LOG = battle.Start
            })]
        };
    }
}
