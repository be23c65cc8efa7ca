using System.Collections;
using Newtonsoft.Json;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Reports to the server: the battle's result and log, also for computer players.</content>
public sealed partial class Scene_Battle
{
    /// <summary>The report with its response; null for battles that the server doesn't know.</summary>
    public SERVER_TASK_BATTLE_RESULT? m_TaskBattleResult { get; private set; }

    /// <summary>The last report sent: a lost connection ends the scene, but the result still has to be processed.</summary>
    public static SERVER_TASK_BATTLE_RESULT? s_LastReport { get; set; }

    private readonly string _reportID = ApiRequest.NewId();

    /// <summary>Whether the battle's recording is being prepared for sending.</summary>
    private bool _replaySaving;

    private bool IsReported => Plan.RoomName.Length > 0;

    private BattleSeat OwnSeat => Plan.Seats[Plan.LocalPlayerNo];

    /// <summary>Negative outside the arena.</summary>
    private int OpponentID =>
        Plan.BattleType == eBattleType.ARENA ? Plan.Seats[m_MyPlayer!.GetOpponentTeam().m_PlayerList[^1].m_PlayerNo].UserID : -1;

    private void BattleInfoBegin()
    {
        var info = Context.Info;
        info.m_RoomName = IsReported ? Plan.RoomName : info.m_RoomName;
        info.m_MyPlayerNo = Plan.LocalPlayerNo;
        info.m_GameStartTime = AppDateTime.GetNowToString();
        info.m_MatchingWaitTime = (float)(AppDateTime.GetNow() - Plan.MatchingStartTime ?? TimeSpan.Zero).TotalSeconds;
        foreach (var player in info.m_Player)
        {
            player.m_UserID = Plan.Seats[player.m_PlayeNo].UserID;
        }
    }

    /// <summary>The field still has to settle before the report is complete, and the player may close the game before that.</summary>
    private void KeepReport()
    {
        if (IsReported && m_MyPlayer is not null)
        {
            var report = MakeReport();
            report.SetParam(AppConfigParam.BTL_OPPID, Math.Max(OpponentID, 0));
            UnansweredReport.Keep(report);
        }
    }

    private void SendBattleResult()
    {
        if (m_MyPlayer is null)
        {
            return;
        }

        BattleInfoEnd();
        if (IsReported)
        {
            m_TaskBattleResult = MakeReport();
            if (!CanRepeat)
            {
                SendReport(m_TaskBattleResult);
            }
        }
    }

    private SERVER_TASK_BATTLE_RESULT MakeReport()
    {
        var best = m_BattleResult == GameData.eBattleResult.WIN ? Outcome.GetBattle_MVP_UnitID() : 0;
        var report = new SERVER_TASK_BATTLE_RESULT(
            OwnSeat.UserID, Plan.BattleType, Plan.RoomName, (int)m_BattleResult, Outcome.GetStarCount(OwnSide), best,
            JsonConvert.SerializeObject(Context.Info), Outcome.ComputeBattleScore(), replay: "")
        {
            CallID = _reportID,
        };
        var deserters = Context.Players.Where(player => player.HasLeft);
        report.SetParam(AppConfigParam.BTL_DESERTERS, [.. deserters.Select(player => Plan.Seats[player.m_PlayerNo].UserID)]);
        return report;
    }

    private void SendReport(SERVER_TASK_BATTLE_RESULT report)
    {
        s_LastReport = report;
        TaskBattleResultRequest(report, OpponentID, Companions());

        // The one kept so far doesn't say which episode or contest it is about.
        UnansweredReport.Keep(report);
        ReportForComputers(OpponentID);
        Run(SaveReplay());
    }

    /// <summary>Called in every frame.</summary>
    private void ForgetAnsweredReport()
    {
        if (m_TaskBattleResult is { IsStateOK: true })
        {
            UnansweredReport.Forget();
        }
    }

    /// <summary>One recording is enough, so the room's leader sends it.</summary>
    private IEnumerator SaveReplay()
    {
        if (Plan.m_ReplayMode == ReplayMode.RECORD_REPLAY && Line is not { IsMaster: false })
        {
            _replaySaving = true;
            var watch = new TimeWatch();
            watch.Start();
            var record = m_SimpleSyncManager.GetSaveRecord();
            var text = Background.Run(() => ReplayUtils.SaveRecordString(Plan, record!));
            yield return Wait.Until(() => text.IsCompleted);
            _replaySaving = false;
            new SERVER_TASK_BATTLE_REPLAY_SAVE(Plan.RoomName, text.Result).Request();
            watch.Stop("SaveReplayTime");
        }
    }

    /// <summary>Players who could become friends, in the server's format.</summary>
    private string Companions()
    {
        var others = m_DefTeam.m_PlayerList.Where(player => player != m_MyPlayer);
        if (!Context.m_TagMatchBattle)
        {
            others = others.Concat(m_MyPlayer!.GetOpponentTeam().m_PlayerList);
        }

        var ids = others.Select(player => Plan.Seats[player.m_PlayerNo].UserID).ToArray();
        return ids.Length == 0 ? "" : $"[{string.Join(", ", ids)}]";
    }

    private void TaskBattleResultRequest(SERVER_TASK_BATTLE_RESULT task, int opponentID, string companions)
    {
        var watch = new TimeWatch();
        watch.Start();
        switch (Plan.BattleType)
        {
            case eBattleType.STORY:
                task.Request_Story(Plan.StoryChapter, Plan.StoryEpisode, Plan.DeckSlot);
                break;
            case eBattleType.ARENA or eBattleType.FREE_MULTI:
                task.Request_Arena(AppManager.UserData.m_T_ARENA_RANK.m_RankID, opponentID, companions, Plan.ComputerProfile);
                break;
            case eBattleType.FRIEND_SINGLE or eBattleType.FRIEND_MULTI:
                task.Request_Friend(Plan.ContestID, opponentID, companions, Plan.ComputerProfile);
                break;
            case eBattleType.TOURNAMENT:
                task.Request_Tournament(Plan.ContestID);
                break;
            case eBattleType.LIMITED_EVENT:
                task.Request_LimitedEvent(Plan.ContestID);
                break;
            default:
                task.Request();
                break;
        }

        watch.Stop(nameof(TaskBattleResultRequest));
    }

    /// <summary>No other client reports for them, and nothing waits for the responses.</summary>
    private void ReportForComputers(int opponentID)
    {
        if (Line is { IsMaster: false } || !Plan.BattleType.HasStandIns())
        {
            return;
        }

        foreach (var player in m_DefTeam.m_PlayerList.Concat(m_DefTeam.GetOpponentTeam().m_PlayerList))
        {
            // Human players report themselves, even after leaving.
            if (Plan.Seats[player.m_PlayerNo].Type == eGameMode.HUMAN || player == m_MyPlayer)
            {
                continue;
            }

            var isPartner = player.GetFieldSide() == OwnSide;
            var task = new SERVER_TASK_BATTLE_RESULT(
                Plan.Seats[player.m_PlayerNo].UserID, Plan.BattleType, Plan.RoomName,
                (int)(isPartner ? m_BattleResult : BattleOutcome.Mirrored(m_BattleResult)),
                Outcome.GetStarCount(player.GetFieldSide()), mvpUnitID: 0, log: "", score: 0, replay: "");
            task.SetThrowing();
            TaskBattleResultRequest(task, isPartner ? opponentID : OwnSeat.UserID, "[]");
        }
    }

    private void BattleInfoEnd()
    {
        Context.Info.m_WinnerUserID = Context.m_WinnerPlayerSide == eFieldSide.NUM
            ? -1
            : Plan.Seats[Context.TeamOf(Context.m_WinnerPlayerSide).GetTeamLeader().m_PlayerNo].UserID;
        Context.Info.m_EndFlg = true;
    }

    /// <summary>If a battle was left before its end, at least its log is sent.</summary>
    private void SendBattleLog()
    {
        if (IsReported && !Context.Info.m_EndFlg)
        {
            new SERVER_TASK_BATTLE_LOG(JsonConvert.SerializeObject(Context.Info)).Request();
        }
    }
}
