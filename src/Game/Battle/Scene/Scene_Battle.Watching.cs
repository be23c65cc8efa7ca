using System.Collections;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Battles that the player doesn't fight: recorded ones, and those of others.</content>
public sealed partial class Scene_Battle
{
    /// <summary>Bytes in a second that visitors may cost, half of what the relay takes from a player.</summary>
    private const double BytesForVisitors = 128 * 1024;

    private readonly HashSet<int> _visitors = [];
    private double _nextWelcome;

    /// <summary>None for those who play.</summary>
    private BattleVisit _visit;

    private bool _isEndTold;

    private SERVER_TASK_BATTLE_WATCH _taskBattleWatch;

    /// <summary>A recorded battle plays here.</summary>
    public bool IsReplay => Plan.ReplayMode == ReplayMode.LOAD_REPLAY;

    /// <summary>Others fight, and the player looks on.</summary>
    public bool IsWatchGame => Plan.LocalPlayerNo < 0 && !IsReplay;

    /// <summary>Whose hand can be seen on a side: the player's own, and in a replay everybody's but that of bosses.</summary>
    public Battle_Player FindCardOwner(bool isNear) =>
        Context is null ? null
        : IsReplay && isNear ? m_DefTeam.m_PlayerList.Find(IsOneself) ?? m_DefTeam.GetTeamLeader()
        : IsReplay && Plan.TagMatch is null ? m_DefTeam.GetOpponentTeam().GetTeamLeader()
        : isNear ? m_MyPlayer
        : null;

    /// <summary>People in the room who don't fight.</summary>
    public int CountWatchers() => Context is null ? 0 : Line?.Room.Watchers.Length ?? 0;

    /// <summary>Plays the same replay again.</summary>
    public void SetReplayOneMore() => Leave(AppManager.eScene.Battle);

    /// <summary>
    /// Tells somebody who has come to watch what has happened until now. Once is enough: they hear of the rest. Many who come together are
    /// told one after the other, or the relay would take this client for one that floods it.
    /// </summary>
    private void Welcome(int visitor)
    {
        if (m_MyPlayer is not null && Line.IsMaster && _visitors.Add(visitor))
        {
            Run(Tell());
        }

        IEnumerator Tell()
        {
            var line = Line;
            yield return Wait.Until(() => Time.Real >= _nextWelcome);
            if (!line.Room.Watchers.Contains(visitor))
            {
                yield break;
            }

            _nextWelcome = double.PositiveInfinity;
            var record = m_SimpleSyncManager.GetSaveRecord();
            var text = Background.Run(() => ReplayUtils.SaveRecordString(Plan, record));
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

    /// <summary>True once it is clear that there is nothing to watch; the player is told, and goes home.</summary>
    private bool VisitTimeout()
    {
        if (_visit?.HasFailed == true && _setup.IsRunning)
        {
            _setup.Stop();
            TellOfEnd(GoHome);
        }

        return _visit?.HasFailed == true;
    }

    /// <summary>A battle whose players are gone, or out of reach, has no end that could be seen.</summary>
    private void CheckWatching()
    {
        if (IsWatchGame && m_State <= eState.MAIN && !_isEndTold && (m_SimpleSyncManager.State == SyncState.ENDED || Line?.IsOver == true))
        {
            _isEndTold = true;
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

    private bool IsOneself(Battle_Player player) => Plan.Seats[player.m_PlayerNo].UserID == GameData.UserID;
}
