using System.Buffers.Binary;
using System.Collections;
using Newtonsoft.Json;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The other players in the room: waiting for them before the battle, continuing without them, and their chat stamps.</content>
public sealed partial class Scene_Battle
{
    private const int CloseAcceptanceTime = 30;
    private const float NoticeSeconds = 3;

    /// <summary>Shown while other players' inputs are late.</summary>
    public Node m_WifiLow;

    /// <summary>Null for a battle that starts with a complete plan.</summary>
    private BattleExchange? _exchange;

    private bool _hasMatchingFailed;
    private eAcceptance _acceptance = eAcceptance.BATTLE_INIT;

    /// <summary>Names of players who have left, until the others are told.</summary>
    private readonly List<string> _lost = [];

    /// <summary>Whether other players take part in the battle.</summary>
    private bool IsAmongPeople => m_MyPlayer is not null && Plan.Seats.Count(seat => seat.Type == eGameMode.HUMAN) > 1;

    private static RelayConnectManager Relay => AppManager.GetConnectManager;

    /// <summary>The connection to the other clients; null for a battle without a room.</summary>
    private RelayClient? Line => _exchange is null && _visit is null ? null : Relay.Client;

    /// <summary>Called in every frame, even while the battle waits.</summary>
    public override void ExecScene()
    {
        m_WifiLow.Active = m_MyPlayer is not null && m_State <= eState.MAIN && m_SimpleSyncManager.IsUnstable();
        CheckWatching();
        ForgetAnsweredReport();
        ReleaseDeadHolders();
    }

    /// <summary>Sends a chat stamp to the other clients.</summary>
    public void SendChatStamp(int stamp) => Line?.Tell(SceneEvent.CHAT_STAMP, stamp);

    /// <summary>True if a player has failed to arrive; the local player then returns to matchmaking.</summary>
    private bool MatchingTimeout()
    {
        if (!_hasMatchingFailed && _exchange?.HasFailed == true)
        {
            _hasMatchingFailed = true;
            Log.Info($"MatchingTimeout!:{_exchange.Awaited}");
            _setup.Stop();
            var absentees = _exchange.Absentees.ToArray();
            Relay.NoteAbsence(absentees.Where(person => !_exchange.HasLeft(person)));
            var battle = AppManager.GameData.Battle;
            battle.Missing = absentees;
            CallOff(battle.Room.m_BattleType, Relay.Client!.Room!.Name);
            Relay.Disconnect();
            AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Matching), loadingInfo: true);
            var reason = absentees.Length == 0 ? "mesCom_LineLost"
                : battle.Room.m_BattleType.IsFriendBattle() ? "mesCom_FriendGone"
                : "mesCom_OpponentGone";
            AppManager.Instance.Load_Message(reason, waitFont: false);
        }

        return _hasMatchingFailed;
    }

    /// <summary>Tells the server. As it may have taken the battle's price, the player's data is asked for again.</summary>
    private static void CallOff(eBattleType type, string room)
    {
        new SERVER_TASK_BATTLE_CALL_OFF(GameData.UserID, type, room).Request();
        var log = new BattleInfoStage { m_RoomName = room, m_GameStartTime = AppDateTime.GetNowToString(), m_BattleType = type };
        new SERVER_TASK_BATTLE_LOG(JsonConvert.SerializeObject(log)).Request();
        AppManager.GameData.UserData_Dirty = true;
    }

    private void ListenToRoom()
    {
        m_SimpleSyncManager.SetInfoCallback(() => Context.Info.m_SyncError.Add(Context.Info.m_BattleTime));
        m_SimpleSyncManager.SetInfoDisconnectCallback(() => Context.Info.m_SyncDisconnect = true);
        Line!.SceneEventRaised += OnEventDataReceived;
        Line.Disconnected += SetErrorDisconnected;
    }

    /// <summary>All players are on the field. Whoever leaves from now on has left a battle.</summary>
    void ISimpleSyncBehaviour.OnSyncedStart()
    {
        if (Line is not null && m_MyPlayer is not null)
        {
            Relay.SaveRoomData(Plan.StageID, goesOn: IsAmongPeople);
        }
    }

    /// <summary>The computer takes over for the lost player.</summary>
    void ISimpleSyncBehaviour.OnPlayerDisconnection(int playerId) =>
        _lost.Add(Plan.Seats[Context.Players.First(player => player.m_NetworkPlayerID == playerId).m_PlayerNo].Name);

    /// <summary>Called in every tick.</summary>
    private void UpdateRoom()
    {
        UpdateAcceptance();
        if (_lost.Count > 0 && m_State == eState.MAIN && m_Event_Battle_Guide.IsEnd)
        {
            Run(TellOfLoss(string.Join(", ", _lost)));
            _lost.Clear();
        }
    }

    private IEnumerator TellOfLoss(string names)
    {
        m_Event_Battle_Guide.Play(Event_Battle_Guide.eAnimType.MASK_MESSAGE, "mesBattle_OpponentLeft", names);
        yield return Wait.Seconds(NoticeSeconds);
        m_Event_Battle_Guide.Close();
    }

    /// <summary>
    /// This client has lost its own connection, so the other players no longer see what happens here. If all of them have left before, the
    /// battle continues.
    /// </summary>
    private void SetErrorDisconnected()
    {
        if (m_State <= eState.MAIN && !Context.EndOfTheMatch && IsAmongPeople
            && (Context.IsShared || m_SimpleSyncManager.IsOpponentTimeOut()))
        {
            HoldForMessage(Menu_MessagePopup.eMode.OK_TAP, "mesBattle_Stop", End);
        }
    }

    /// <summary>Spectators may join early in the battle, as long as no side has lost its last king.</summary>
    private void UpdateAcceptance()
    {
        var acceptance = m_State < eState.MAIN ? eAcceptance.BATTLE_INIT
            : m_State == eState.MAIN && Context.GetDispTime() >= CloseAcceptanceTime && IsOpen(Context.FrontTeam) && IsOpen(Context.BackTeam)
                ? eAcceptance.START
            : eAcceptance.CLOSE;
        if (acceptance != _acceptance && m_MyPlayer is not null && Line?.IsMaster == true)
        {
            _acceptance = acceptance;
            Relay.SetAcceptanceMode(acceptance);
        }

        static bool IsOpen(Battle_PlayerTeam team)
        {
            foreach (var unit in team.GetBattleUnitList())
            {
                if ((unit.IsKing || unit.IsBoss) && unit.m_HpNow > 0)
                {
                    return true;
                }
            }

            return false;
        }
    }

    private void OnEventDataReceived(SceneEvent what, ReadOnlySpan<byte> content, int sender)
    {
        var player = FindPerson(sender);
        if (player is null && what == SceneEvent.RECORD_PLEASE)
        {
            Welcome(sender);
        }
        else if (what == SceneEvent.CHAT_STAMP && player is not null && player != m_MyPlayer
            && BinaryPrimitives.TryReadInt32LittleEndian(content, out var stamp))
        {
            m_Stamps.PushChatStamp(player, stamp);
        }
    }

    /// <summary>Null for spectators: the first one has the same number as the computer player here.</summary>
    private Battle_Player? FindPerson(int id) =>
        Context.Players.Find(player => player.m_NetworkPlayerID == id && Plan.Seats[player.m_PlayerNo].Type == eGameMode.HUMAN);
}
