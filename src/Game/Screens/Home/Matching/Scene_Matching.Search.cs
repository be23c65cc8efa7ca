using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// How long to wait for which players. The timeouts of an ordinary search are settings: see <see cref="M_SYSTEM_SETTING"/>.
/// </content>
public sealed partial class Scene_Matching
{
    private const float ComputerWaitTime = 5;
    private const float ComputerWaitRandomTime = 5;

    /// <summary>Seconds for the other players to hear that a room has closed.</summary>
    private const float CloseTime = 0.1f;

    /// <summary>Seconds within which a battle to watch has to begin.</summary>
    private const float PatienceToWatch = 30;

    /// <summary>Seconds a guest waits for the friend who called to battle: the guest may be faster.</summary>
    private const float PatienceWithFriend = 15;

    /// <summary>Seconds for called friends to notice the call and join. Friends played by the computer wait this long for them.</summary>
    private const float PeoplesWay = 45;

    /// <summary>Seconds before another attempt to reach the server.</summary>
    private const float PauseWithoutLine = 1;

    /// <summary>Searches before the computer steps in for somebody in a competition: its few people want to meet each other.</summary>
    private const int SearchesInCompetition = 6;

    /// <summary>Seconds after which the player is told that the server can't be reached.</summary>
    private const float PatienceWithServer = 20;

    /// <summary>Seconds within which the room's leader has to begin the battle.</summary>
    private const float PatienceWithLeader = 10;

    /// <summary>Seconds between a guest's questions whether the friend still waits.</summary>
    private const float PauseBetweenQuestions = 2;

    private float _timeOutTimer;

    /// <summary>Number of failed searches.</summary>
    private int _timeOutCounter;

    private float _cpuTimeWaitTimer;
    private float _withoutLine;

    /// <summary>Seconds without a response from the server, over all attempts.</summary>
    private float _withoutServer;

    /// <summary>Seconds since the battle could have begun.</summary>
    private float _readyFor;

    private bool _isBeginning;

    /// <summary>The time of the last frame.</summary>
    private DateTime _lastLook;

    /// <summary>When a guest asks next.</summary>
    private double _nextQuestion;

    /// <summary>Whether the friend has withdrawn the call before the guest could enter the room.</summary>
    private bool _isWithdrawn;

    /// <summary>A team gathers in a single room; two players who don't find each other search again with relaxed criteria.</summary>
    private static bool HasOneRound => IsTeam;

    /// <summary>Whether the called friends played by the computer are enough to fill the room.</summary>
    private static bool CanComputersJoin => Relay.Client?.Room is { } room
        && Battle.CalledFriends.Count(IsComputer) is > 0 and var computers
        && room.Members.Length + computers >= Room.GetRule().m_PlayerNum_Total;

    /// <summary>Whether the player who created the room has left it. No battle begins there any more.</summary>
    private static bool IsLeftByHost => !Battle.m_WatchingMode && Relay.Client?.Room is { } room
        && !Array.Exists(room.Members, member => $"{member.UserID}" == room.Properties.GetValueOrDefault(RoomProperties.OWNER_ID));

    /// <summary>
    /// Whether nobody can accept the player's call any more, and even friends who accepted at the last moment, or were lost on the way to
    /// the battle, would be here by now.
    /// </summary>
    private static bool IsCallOver => Battle.IsHost && Battle.m_MatchingStartTime!.Value.AddSeconds(PatienceWithFriend) is var latest
        && (Battle.IsAccepted ? AppDateTime.GetNow() > latest : !T_REQUEST_BATTLE.IsTimeLineValid(DateText.Write(latest)));

    /// <summary>Whether the player is the one to call the others again: a team is left to whoever called it before, unless they are lost.</summary>
    private static bool CanCall => !IsTeam || Battle.IsHost
        || (AppManager.UserData.m_FRIEND_INFO.CanCallTeam && Battle.Missing.Any(person => person.UserID == Battle.CallerID));

    /// <summary>The called friends who may come themselves, and weren't lost on the way to the battle.</summary>
    private static IEnumerable<FRIEND_DATA> ExpectedFriends => Battle.CalledFriends.Where(friend =>
        friend.m_GameState != 0 && !IsComputer(friend) && Battle.Missing.All(person => person.UserID != friend.m_T_FRIEND.m_ToUserID));

    private static float PatienceWithGuests => ExpectedFriends.Any() ? PeoplesWay : ComputerWaitTime;

    private static bool IsEverybodyHere => ExpectedFriends.Any()
        && ExpectedFriends.All(friend => Array.Exists(Relay.Client!.Room!.Members, member => member.UserID == friend.m_T_FRIEND.m_ToUserID));

    private static bool IsComputer(FRIEND_DATA friend) => friend.m_T_FRIEND.m_ToUserID < AccountID.FirstPerson;

    private void Begin()
    {
        Battle.m_SinglePlay = IsForComputer();
        _lastLook = AppDateTime.GetNow();
        Battle.m_MatchingStartTime = _lastLook;
        m_Animator.SetBool("start", true);

        // Loads what every battle needs while the player waits.
        ResourcePreload.SetPreloadGlobal_BattleCommonCache(true);
        Search();
    }

    /// <summary>Arena beginners and single-player battles don't search at all.</summary>
    private static bool IsForComputer() => !Battle.m_WatchingMode
        && (Room.GetRule().m_PlayerNum_Human < 2
            || (Room.m_BattleType == eBattleType.ARENA && AppManager.UserData.m_T_ARENA_RANK.m_RankID == 1));

    private void Search()
    {
        _timeOutTimer = Battle.m_WatchingMode ? PatienceToWatch
            : Battle.IsGuest ? PatienceWithFriend
            : Room.m_BattleType.IsFriendBattle() ? PatienceWithGuests
            : LengthOfRound();
        _cpuTimeWaitTimer = ComputerWaitTime + (RecordContext.Chance.NextSingle() * ComputerWaitRandomTime);
        _isBeginning = false;
        _withoutLine = 0;
        _readyFor = 0;
        Relay.Connect();
        m_MessageTips.PushMessage();
        _state = eState.MAIN;
    }

    private static float LengthOfRound()
    {
        // In a team's room everybody waits equally long, so that its leader, who came first, also begins first.
        var settings = M_SYSTEM.Setting;
        var chance = HasOneRound ? 0.5f : RecordContext.Chance.NextSingle();
        var seconds = settings.MATCH_TIMEOUT_BASETIME + (chance * settings.MATCH_TIMEOUT_RANDTIME);
        return !HasOneRound ? seconds
            : settings.MATCH_TIMEOUT_MAX_COUNT == -1 ? float.PositiveInfinity
            : seconds * (settings.MATCH_TIMEOUT_MAX_COUNT + 1);
    }

    private void Wait()
    {
        _withoutServer = Relay.Client!.IsHeard ? 0 : _withoutServer + Time.Delta;
        GiveUpAfterSleep();
        ShowWhoIsHere();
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
        else if (IsLeftByHost && !Battle.IsGuest)
        {
            Restart();
        }
        else if (Battle.Missing.Count > 0 && (IsLeftByHost || !Battle.m_FriendBattleSearch))
        {
            TellWhoIsMissing();
        }
        else if (IsLeftByHost || _isWithdrawn || Relay.IsTooLate || !Battle.m_FriendBattleSearch)
        {
            BattleMatchFailed(M_MESSAGE_MULTI_DICT.GetText(IsLeftByHost || _isWithdrawn ? "mesMatching_Friends_Gone"
                : Relay.IsTooLate ? "mesMatching_Friends_Full"
                : Battle.m_WatchingMode ? "mesBattle_Watch_Gone"
                : Battle.IsGuest ? "mesMatching_Friends_Gone"
                : "mesMatching_Friends_Nobody"));
        }
        else if (_withoutServer > PatienceWithServer)
        {
            BattleMatchFailed(ServerTrouble.Describe(""));
        }
        else if (Relay.Client.IsOver)
        {
            // Nobody can join without a connection.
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
            // A slow connection doesn't shorten the time for others to join.
        }
        else if (Battle.m_WatchingMode || (Battle.IsGuest && Relay.Client?.Room is null))
        {
            _timeOutTimer -= Time.Delta;
            Battle.m_FriendBattleSearch = _timeOutTimer > 0;
            AskForCall();
        }
        else if (CanComputersJoin)
        {
            _timeOutTimer -= Time.Delta;
            if (_timeOutTimer <= 0 || IsEverybodyHere)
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

    /// <summary>The server withdraws the player's call to friends while the computer sleeps.</summary>
    private void GiveUpAfterSleep()
    {
        var now = AppDateTime.GetNow();
        if (Battle.IsHost && (now - _lastLook).TotalSeconds > PatienceWithServer)
        {
            Battle.m_FriendBattleSearch = false;
        }

        _lastLook = now;
    }

    /// <summary>A call that the player has accepted before isn't open any more, but the friend comes back to the room.</summary>
    private void AskForCall()
    {
        if (!Battle.IsGuest || Battle.IsAccepted || Time.Now < _nextQuestion)
        {
            return;
        }

        _nextQuestion = Time.Now + PauseBetweenQuestions;
        var call = new SERVER_TASK_FRIEND_TIME_LINE { m_MaskOn = false };
        call.RequestTimeLine(Room.m_GeneralID, type: 0);
        AppManager.Server.Ask(this, call, answer =>
            _isWithdrawn = Relay.Client?.Room is null && answer.m_OpenBattleList?.Contains(Room.m_GeneralID) == false);
    }

    private void CountDown()
    {
        if (Battle.COMPETITIONS_LIMIT_DATA is { IsOver: true })
        {
            BattleMatchFailed(M_MESSAGE_MULTI_DICT.GetText("mesUserGame_Over"));
            return;
        }

        _timeOutTimer -= Time.Delta;
        if (_timeOutTimer > 0)
        {
            return;
        }

        var most = M_SYSTEM.Setting.MATCH_TIMEOUT_MAX_COUNT;
        var least = Battle.HasRivals ? SearchesInCompetition - 1 : 0;
        var isLast = HasOneRound || (most != -1 && _timeOutCounter >= Math.Max(most, least));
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
    /// The room's leader closes it for the battle, in which the computer plays the missing players. The others give up when the leader
    /// doesn't respond in time.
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

    /// <summary>Starts a battle against the computer in a room for one, which others can still watch.</summary>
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
