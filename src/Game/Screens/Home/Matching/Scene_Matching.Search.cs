using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// How long the player waits, and for whom. The times of an ordinary search are settings: see <see cref="M_SYSTEM_SETTING"/>.
/// </content>
public sealed partial class Scene_Matching
{
    private const float ComputerWaitTime = 5;
    private const float ComputerWaitRandomTime = 2;

    /// <summary>Seconds in which the others hear that a room has closed.</summary>
    private const float CloseTime = 0.1f;

    /// <summary>Seconds in which the players of a battle that somebody wants to watch have to begin it.</summary>
    private const float PatienceToWatch = 30;

    /// <summary>Seconds in which a friend who has called to battle has to be there: guests may be faster.</summary>
    private const float PatienceWithFriend = 15;

    /// <summary>
    /// Seconds in which friends can read that they were called, and come. Those whom the computer plays leave them that time.
    /// </summary>
    private const float PeoplesWay = 45;

    /// <summary>Seconds before a server that is out of reach is asked again.</summary>
    private const float PauseWithoutLine = 1;

    /// <summary>Seconds after which the player is told that the server can't be reached.</summary>
    private const float PatienceWithServer = 20;

    /// <summary>Seconds in which whoever leads a room has to begin the battle.</summary>
    private const float PatienceWithLeader = 10;

    private float _timeOutTimer;

    /// <summary>Searches in vain.</summary>
    private int _timeOutCounter;

    private float _cpuTimeWaitTimer;
    private float _withoutLine;

    /// <summary>Seconds for which the server has been out of reach or has owed an answer, in however many attempts.</summary>
    private float _withoutServer;

    /// <summary>Seconds since the battle could begin.</summary>
    private float _readyFor;

    private bool _isBeginning;

    /// <summary>A team gathers in one room all the time; two who don't find each other try again with less strict wishes.</summary>
    private static bool HasOneRound => IsTeam;

    /// <summary>With the friends whom the computer plays, everybody would be there whom the battle needs.</summary>
    private static bool CanComputersJoin => Relay.Client.Room is { } room
        && Battle.CalledFriends.Count(IsComputer) is > 0 and var computers
        && room.Members.Length + computers >= Room.GetRule().m_PlayerNum_Total;

    /// <summary>The friend who has called to battle has left the room, and nobody else would ever come.</summary>
    private static bool IsLeftByHost => Battle.IsGuest && Relay.Client.Room is { } room
        && !Array.Exists(room.Members, member => $"{member.UserID}" == room.Properties.GetValueOrDefault(RoomProperties.OWNER_ID));

    /// <summary>Nobody can follow the player's call to battle any more, and whoever has done so at the last moment would be there.</summary>
    private static bool IsCallOver => Battle.IsHost
        && !T_REQUEST_BATTLE.IsTimeLineValid(DateText.Write(Battle.m_MatchingStartTime.Value.AddSeconds(PatienceWithFriend)));

    private static float PatienceWithGuests =>
        Battle.CalledFriends.Any(friend => friend.m_GameState != 0 && !IsComputer(friend)) ? PeoplesWay : ComputerWaitTime;

    private static bool IsComputer(FRIEND_DATA friend) => friend.m_T_FRIEND.m_ToUserID < AccountID.FirstPerson;

    private void Begin()
    {
        Battle.m_SinglePlay = IsForComputer();
        Battle.m_MatchingStartTime = AppDateTime.GetNow();
        m_Animator.SetBool("start", true);

        // What every battle needs loads while the player waits.
        ResourcePreload.SetPreloadGlobal_BattleCommonCache(true);
        Search();
    }

    /// <summary>Beginners of the arena, and battles for one, don't search at all.</summary>
    private static bool IsForComputer() => !Battle.m_WatchingMode
        && (Room.GetRule().m_PlayerNum_Human < 2
            || (Room.m_BattleType == eBattleType.ARENA && AppManager.UserData.m_T_ARENA_RANK.m_RankID == 1));

    private void Search()
    {
        var settings = M_SYSTEM.Setting;
        _timeOutTimer = settings.MATCH_TIMEOUT_BASETIME + (Util.Chance.NextSingle() * settings.MATCH_TIMEOUT_RANDTIME);
        _timeOutTimer *= HasOneRound ? settings.MATCH_TIMEOUT_MAX_COUNT + 1 : 1;
        _timeOutTimer = Battle.m_WatchingMode ? PatienceToWatch
            : Battle.IsGuest ? PatienceWithFriend
            : Room.m_BattleType.IsFriendBattle() ? PatienceWithGuests
            : _timeOutTimer;
        _cpuTimeWaitTimer = ComputerWaitTime + (Util.Chance.NextSingle() * ComputerWaitRandomTime);
        _isBeginning = false;
        _withoutLine = 0;
        _readyFor = 0;
        Relay.Connect();
        m_MessageTips.PushMessage();
        _state = eState.MAIN;
    }

    private void Wait()
    {
        _withoutServer = Relay.Client.IsHeard ? 0 : _withoutServer + Time.Delta;
        if (_cancelFlag)
        {
            AppManager.Audio.PlaySE(eResSE.SE_CANCEL);
            Cancel();
        }
        else if (Relay.IsWithAbsentee && !Battle.m_WatchingMode && !Room.m_BattleType.IsFriendBattle())
        {
            ToBattleWithComputer();
        }
        else if (Relay.Participants is not null)
        {
            ShowFound(Relay.Participants);
            _state = eState.TO_BATTLE;
        }
        else if (!Battle.m_FriendBattleSearch || IsLeftByHost)
        {
            BattleMatchFailed(Battle.m_WatchingMode ? "mesBattle_Watch_Gone" : "mesCom_Battle_CannotMatch");
        }
        else if (_withoutServer > PatienceWithServer)
        {
            BattleMatchFailed("mesRetry_ConnectionFailed");
        }
        else if (Relay.Client.IsOver)
        {
            // Without a line nobody comes.
            _withoutLine += Time.Delta;
            if (_withoutLine > PauseWithoutLine)
            {
                Restart();
            }
        }
        else if (Relay.IsRoomUserMax())
        {
            BeginTogether();
        }
        else if (RelayConnectManager.GetServingBattleFlag() > 0)
        {
            _cpuTimeWaitTimer -= Time.Delta;
            if (_cpuTimeWaitTimer < 0)
            {
                ToBattleWithComputer();
            }
        }
        else if (Relay.Client.AwaitsAnswer)
        {
            // A slow line takes nothing from the time in which others can come.
        }
        else if (Battle.m_WatchingMode || (Battle.IsGuest && Relay.Client.Room is null))
        {
            _timeOutTimer -= Time.Delta;
            Battle.m_FriendBattleSearch = _timeOutTimer > 0;
        }
        else if (CanComputersJoin)
        {
            _timeOutTimer -= Time.Delta;
            if (_timeOutTimer <= 0)
            {
                BeginTogether();
            }
        }
        else if (IsCallOver)
        {
            Battle.m_FriendBattleSearch = false;
        }
        else if (!Battle.m_SinglePlay && !Room.m_BattleType.IsFriendBattle())
        {
            CountDown();
        }
    }

    private void CountDown()
    {
        _timeOutTimer -= Time.Delta;
        if (_timeOutTimer > 0)
        {
            return;
        }

        var most = M_SYSTEM.Setting.MATCH_TIMEOUT_MAX_COUNT;
        var isLast = HasOneRound || (most != -1 && _timeOutCounter >= most);
        if (Relay.GetRoomState() != eAcceptance.OPEN)
        {
            _timeOutCounter++;
            if (isLast)
            {
                ToBattleWithComputer();
            }
            else
            {
                Restart();
            }
        }
        else if (!isLast)
        {
            Relay.SetAcceptanceMode(eAcceptance.CLOSE);
            _timeOutTimer = CloseTime;
        }
        else
        {
            BeginTogether();
        }
    }

    /// <summary>
    /// Whoever leads the room closes it for the battle, in which the computer plays those who are missing. Nobody waits for ever for a
    /// leader who has fallen asleep.
    /// </summary>
    private void BeginTogether()
    {
        _readyFor += Time.Delta;
        if (Battle.m_WatchingMode)
        {
            _state = eState.TO_BATTLE;
        }
        else if (_readyFor > PatienceWithLeader)
        {
            GiveUpRoom();
        }
        else if (Relay.isMaster && !_isBeginning)
        {
            _isBeginning = true;
            Relay.SetAcceptanceMode(eAcceptance.BATTLE_INIT);
        }
    }

    private void GiveUpRoom()
    {
        if (Room.m_BattleType.IsFriendBattle())
        {
            Battle.m_FriendBattleSearch = false;
        }
        else
        {
            ToBattleWithComputer();
        }
    }

    /// <summary>Meets the computer in a room of one, which others can still watch.</summary>
    private void ToBattleWithComputer()
    {
        Battle.m_SinglePlay = true;
        Restart();
    }

    private void Restart()
    {
        Relay.Disconnect();
        _state = eState.START;
    }
}
