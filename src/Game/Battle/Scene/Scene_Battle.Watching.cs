using System.Collections;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Battles without the local player: replays, and those of other players.</content>
public sealed partial class Scene_Battle
{
    /// <summary>Limit for data sent to spectators in bytes per second, half of what the relay accepts from a player.</summary>
    private const double BytesForVisitors = 128 * 1024;

    private readonly HashSet<int> _visitors = [];
    private double _nextWelcome;

    /// <summary>Null for players.</summary>
    private BattleVisit? _visit;

    private bool _isEndTold;

    private SERVER_TASK_BATTLE_WATCH? _taskBattleWatch;

    /// <summary>Whether this is a replay.</summary>
    public bool IsReplay => Plan.m_ReplayMode == ReplayMode.LOAD_REPLAY;

    /// <summary>Whether the player watches a running battle.</summary>
    public bool IsWatchGame => Plan.LocalPlayerNo < 0 && !IsReplay;

    /// <summary>
    /// Whether a spectator's battle runs through what has happened so far, which must be neither seen nor heard: in its first frame, and in
    /// the next one, which makes up for the time that this took.
    /// </summary>
    public bool IsCatchingUp => Time.Frame <= _firstFrame + 1 && IsWatchGame;

    /// <summary>
    /// The player whose cards are visible on a side: the local player, or in a replay the players of both sides except bosses.
    /// </summary>
    /// <param name="index">0 for the local player, the leader of the team or the opponent on the left, 1 for their partner.</param>
    public Battle_Player? FindCardOwner(bool isNear, int index)
    {
        if (Context is null || !IsReplay)
        {
            return isNear && index == 0 ? m_MyPlayer : null;
        }

        return isNear ? m_DefTeam.m_PlayerList.OrderByDescending(IsLocalPlayer).ElementAtOrDefault(index)
            : Plan.TagMatch is null ? FromLeft(m_DefTeam.GetOpponentTeam()).ElementAtOrDefault(index)
            : null;
    }

    /// <summary>A side's players from left to right. The opponents look towards the player, so their leader is on the right.</summary>
    public List<Battle_Player> FromLeft(Battle_PlayerTeam team) =>
        team == m_DefTeam ? team.m_PlayerList : [.. Enumerable.Reverse(team.m_PlayerList)];

    /// <summary>Number of spectators in the room.</summary>
    public int CountWatchers() => Context is null ? 0 : Line?.Room?.Watchers.Length ?? 0;

    /// <summary>Starts the same replay again.</summary>
    public void SetReplayOneMore() => Leave(AppManager.eScene.Battle);

    /// <summary>
    /// Sends a new spectator the battle so far. Once is enough, as later inputs reach them anyway. Several spectators are served one after
    /// the other, or the relay would treat this client as flooding.
    /// </summary>
    private void Welcome(int visitor)
    {
        if (m_MyPlayer is not null && Line is { IsMaster: true } && _visitors.Add(visitor))
        {
            Run(Tell(Line));
        }

        IEnumerator Tell(RelayClient line)
        {
            yield return Wait.Until(() => Time.Real >= _nextWelcome);
            if (line.Room?.Watchers.Contains(visitor) != true)
            {
                yield break;
            }

            _nextWelcome = double.PositiveInfinity;
            var record = m_SimpleSyncManager.GetSaveRecord();
            var text = Background.Run(() => ReplayUtils.SaveRecordString(Plan, record!));
            yield return Wait.Until(() => text.IsCompleted);
            _nextWelcome = Time.Real + (text.Result.Length / BytesForVisitors);
            line.Tell(SceneEvent.RECORD, text.Result, [visitor]);
        }
    }

    private void SetResultWatchRequest()
    {
        _taskBattleWatch = new SERVER_TASK_BATTLE_WATCH(GameData.UserID, Plan.BattleType, Plan.RoomName, (int)m_BattleResult);
        _taskBattleWatch.Request();
    }

    /// <summary>True if there turns out to be nothing to watch; the player is told and returns to the home screen.</summary>
    private bool VisitTimeout()
    {
        if (_visit?.HasFailed == true && _setup.IsRunning)
        {
            _setup.Stop();
            TellOfEnd(GoHome);
        }

        return _visit?.HasFailed == true;
    }

    /// <summary>A watched battle has no visible end if its players are gone or out of reach.</summary>
    private void CheckWatching()
    {
        if (IsWatchGame && m_State <= eState.MAIN && !_isEndTold && (m_SimpleSyncManager.State == SyncState.ENDED || Line?.IsOver == true))
        {
            _isEndTold = true;
            m_Controls.CloseQuestion();
            TellOfEnd(End);
        }
    }

    private static void TellOfEnd(Action leave) =>
        AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesBattle_Watch_Gone"), leave);

    private static void GoHome()
    {
        Relay.Disconnect();
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.MenuCube), loadingInfo: true);
    }

    private bool IsLocalPlayer(Battle_Player player) => Plan.Seats[player.m_PlayerNo].UserID == GameData.UserID;
}
