using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Looks for opponents; until the battle begins the player can still turn back. When nobody has come in time, the computer plays those who
/// are missing. Only friends wait for each other as long as they like.
/// </summary>
[UsesAnimation(Sets = "start found")]
public sealed class Scene_Matching : SingletonSceneBase<Scene_Matching>
{
    private const float CPUWAIT_BASETIME = 5;
    private const float CPUWAIT_RANDTIME = 2;

    /// <summary>Seconds in which the others hear that a room has closed.</summary>
    private const float CloseTime = 0.1f;

    /// <summary>Seconds in which the players of a battle that somebody wants to watch have to begin it.</summary>
    private const float PatienceToWatch = 30;

    /// <summary>Seconds in which a friend who has called to battle has to be there: guests may be faster.</summary>
    private const float PatienceWithFriend = 15;

    /// <summary>Seconds before a server that is out of reach is asked again.</summary>
    private const float PauseWithoutLine = 1;

    /// <summary>Seconds after which the player is told that the server can't be reached.</summary>
    private const float PatienceWithServer = 20;

    /// <summary>Seconds in which whoever leads a room has to begin the battle.</summary>
    private const float PatienceWithLeader = 10;

    /// <summary>How long players look at those whom they have found.</summary>
    private const float FoundTime = 1.8f;

    public MessageLabel m_Search;
    public MessageTips m_MessageTips;
    public Animator m_Animator;
    public MatchingShadows m_Shadows;
    public Node m_Cancel;

    /// <summary>What shows for one against one, and what for teams.</summary>
    public Node m_Duel;
    public Node m_Team;
    public Node m_TeamRibbon;

    /// <summary>The player, and the opponent.</summary>
    public MatchingPlayer[] m_DuelPlayers = [];

    /// <summary>The player, the partner, and the opponents.</summary>
    public MatchingPlayer[] m_TeamPlayers = [];

    private eState m_State;
    private bool m_CancelFlag;
    private float m_TimeOutTimer;

    /// <summary>Searches in vain.</summary>
    private int m_TimeOutCounter;

    private float m_CPUTimeWaitTimer;
    private float _withoutLine;

    /// <summary>Seconds since the server was heard last, in however many attempts.</summary>
    private float _withoutServer;

    /// <summary>Seconds since the battle could begin.</summary>
    private float _readyFor;

    private bool _isBeginning;
    private float _foundTimer;

    private enum eState
    {
        INIT = 0,
        START = 1,
        MAIN = 2,
        CANCEL = 3,
        TO_BATTLE = 4,
        END = 5,
    }

    private static RelayConnectManager Relay => AppManager.GetConnectManager;

    private static BattleRoom Room => AppManager.GameData.GetBattleRoom();

    /// <summary>A team gathers in one room all the time; two who don't find each other try again with less strict wishes.</summary>
    private static bool HasOneRound => IsTeam;

    private static bool IsGuest => Room.m_BattleType.IsFriendBattle() && Room.m_ArenaPoint != BattleRoom.FRIEND_HOST;

    private static bool IsTeam => Room.m_BattleType.IsMulti();

    public override bool InitScene()
    {
        if (!base.InitScene())
        {
            return false;
        }

        var isWatching = AppGlobalParam.m_WatchingMode;
        m_Duel.Active = !IsTeam && !isWatching;
        m_Team.Active = m_TeamRibbon.Active = IsTeam && !isWatching;
        m_Shadows.Setup(IsTeam);
        ShowPlayers([RelayConnectManager.Oneself()], ownIndex: 0);
        m_Search.SetLabelWaitFont(isWatching ? "mesMatching_Watch" : "mesMatching_Search");
        return true;
    }

    public override void ExecScene()
    {
        switch (m_State)
        {
            case eState.INIT:
                Begin();
                break;
            case eState.START:
                Search();
                break;
            case eState.MAIN when !CheckUpdateCashCtrl():
                Wait();
                break;
            case eState.CANCEL when !AppManager.Instance.IsFade():
                GoHome();
                break;
            case eState.TO_BATTLE:
                _foundTimer -= Time.Delta;
                if (_foundTimer <= 0)
                {
                    GoToBattle();
                }

                break;
        }
    }

    public override bool AndroidBack()
    {
        var canCancel = m_State == eState.MAIN && !m_CancelFlag;
        OnClickCancel();
        return canCancel;
    }

    /// <summary>The animation wants somebody else to pass before the moon.</summary>
    public void NextShadow() => m_Shadows.Next();

    public void OnClickCancel() => m_CancelFlag |= m_State == eState.MAIN;

    private void Begin()
    {
        AppGlobalParam.m_FriendBattleSearch = true;
        AppGlobalParam.m_SinglePlay = IsForComputer();
        AppManager.Instance.ServingBattleMode = 0;
        AppManager.Instance.m_MatchingStartTime = AppDateTime.GetNow();
        m_Animator.SetBool("start", true);

        // What every battle needs loads while the player waits.
        ResourcePreload.SetPreloadGlobal_BattleCommonCache(true);
        Search();
    }

    private void Search()
    {
        var settings = M_SYSTEM.Setting;
        m_TimeOutTimer = settings.MATCH_TIMEOUT_BASETIME + (Util.Chance.NextSingle() * settings.MATCH_TIMEOUT_RANDTIME);
        m_TimeOutTimer *= HasOneRound ? settings.MATCH_TIMEOUT_MAX_COUNT + 1 : 1;
        m_TimeOutTimer = AppGlobalParam.m_WatchingMode ? PatienceToWatch : IsGuest ? PatienceWithFriend : m_TimeOutTimer;
        m_CPUTimeWaitTimer = CPUWAIT_BASETIME + (Util.Chance.NextSingle() * CPUWAIT_RANDTIME);
        _isBeginning = false;
        _withoutLine = 0;
        _readyFor = 0;
        AppManager.GameData.SetBattleRule();
        Relay.Connect();
        m_MessageTips.PushMessage();
        m_State = eState.MAIN;
    }

    private void Wait()
    {
        _withoutServer = Relay.Client.IsHeard ? 0 : _withoutServer + Time.Delta;
        if (m_CancelFlag)
        {
            AppManager.Audio.PlaySE(eResSE.SE_CANCEL);
            Cancel();
        }
        else if (Relay.Participants is not null)
        {
            ShowFound(Relay.Participants);
            m_State = eState.TO_BATTLE;
        }
        else if (!AppGlobalParam.m_FriendBattleSearch)
        {
            BattleMatchFailed(AppGlobalParam.m_WatchingMode ? "mesBattle_Watch_Gone" : "mesCom_Battle_CannotMatch");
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
        else if (Relay.GetServingBattleFlag() > 0)
        {
            m_CPUTimeWaitTimer -= Time.Delta;
            if (m_CPUTimeWaitTimer < 0)
            {
                ToBattle_CPU();
            }
        }
        else if (AppGlobalParam.m_WatchingMode || (IsGuest && Relay.Client.Room is null))
        {
            m_TimeOutTimer -= Time.Delta;
            AppGlobalParam.m_FriendBattleSearch = m_TimeOutTimer > 0;
        }
        else if (!AppGlobalParam.m_SinglePlay && !Room.m_BattleType.IsFriendBattle())
        {
            CountDown();
        }
    }

    /// <summary>Whoever has come steps into the light. For the computer's players nobody waits.</summary>
    private void ShowFound(RelayMember[] people)
    {
        m_Cancel.Active = false;
        m_Search.SetLabel("mesCom_Preparation");
        if (people.Length > 1)
        {
            ShowPlayers(people, Array.FindIndex(people, person => person.UserID == GameData.UserID));
            m_Animator.SetBool("found", true);
            AppManager.Audio.PlaySE(eResSE.SE_BATTLE_START);
            _foundTimer = FoundTime;
        }
    }

    /// <summary>Partners follow each other in the room's order.</summary>
    private void ShowPlayers(RelayMember[] people, int ownIndex)
    {
        var places = IsTeam ? m_TeamPlayers : m_DuelPlayers;
        for (var i = 0; i < places.Length; i++)
        {
            places[i].Show(people.ElementAtOrDefault(ownIndex ^ i));
        }
    }

    /// <summary>Beginners of the arena, and battles for one, don't search at all.</summary>
    private static bool IsForComputer() => !AppGlobalParam.m_WatchingMode
        && (AppManager.GameData.GetBattleRule().m_PlayerNum_Human < 2
            || (Room.m_BattleType == eBattleType.ARENA && AppManager.UserData.m_T_ARENA_RANK.m_RankID == 1));

    private void CountDown()
    {
        m_TimeOutTimer -= Time.Delta;
        if (m_TimeOutTimer > 0)
        {
            return;
        }

        var most = M_SYSTEM.Setting.MATCH_TIMEOUT_MAX_COUNT;
        var isLast = HasOneRound || (most != -1 && m_TimeOutCounter >= most);
        if (Relay.GetRoomState() != eAcceptance.OPEN)
        {
            m_TimeOutCounter++;
            if (isLast)
            {
                ToBattle_CPU();
            }
            else
            {
                Restart();
            }
        }
        else if (!isLast)
        {
            Relay.SetAcceptanceMode(eAcceptance.CLOSE);
            m_TimeOutTimer = CloseTime;
        }
        else
        {
            BeginTogether();
        }
    }

    /// <summary>
    /// Whoever leads the room closes it for the battle, in which the computer plays those who are missing. Nobody waits for ever for a leader
    /// who has fallen asleep.
    /// </summary>
    private void BeginTogether()
    {
        _readyFor += Time.Delta;
        if (AppGlobalParam.m_WatchingMode)
        {
            m_State = eState.TO_BATTLE;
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
            AppGlobalParam.m_FriendBattleSearch = false;
        }
        else
        {
            ToBattle_CPU();
        }
    }

    /// <summary>Meets the computer in a room of one, which others can still watch.</summary>
    private void ToBattle_CPU()
    {
        AppGlobalParam.m_SinglePlay = true;
        Restart();
    }

    private void Restart()
    {
        Relay.Disconnect();
        m_State = eState.START;
    }

    /// <summary>The friend's room is gone, or the battle that somebody wanted to watch, or the server.</summary>
    private void BattleMatchFailed(string reason)
    {
        AppGlobalParam.m_FriendBattleSearch = true;
        Relay.Disconnect();
        m_State = eState.END;
        var message = PopupWindow(nameof(Menu_MessagePopup)).Get<Menu_MessagePopup>();
        message.AddMessage(M_MESSAGE_MULTI_DICT.GetText(reason));
        message.SetFunc(Cancel, closeAnim: true);
    }

    private void Cancel()
    {
        AppManager.Instance.m_MatchingStartTime = null;
        AppManager.Instance.FadeOut(AppManager.FADE_DEF_TIME);
        Relay.Disconnect();
        m_State = eState.CANCEL;
    }

    private void GoHome()
    {
        if (m_CancelFlag && Room.m_BattleType.IsFriendBattle() && !AppGlobalParam.m_WatchingMode && Room.m_ArenaPoint == BattleRoom.FRIEND_HOST)
        {
            new SERVER_TASK_FRIEND_REQUEST_BATTLE().CancelBattle(Room.m_GeneralID);
        }

        AppGlobalParam.m_WatchingMode = false;
        Leave(AppManager.eScene.MenuCube);
    }

    private void GoToBattle()
    {
        if (Room.m_BattleType.IsFriendBattle() && !AppGlobalParam.m_WatchingMode && Room.m_ArenaPoint == 0)
        {
            new SERVER_TASK_FRIEND_REQUEST_BATTLE().ReceiveBattle(Room.m_GeneralID);
        }

        Leave(AppManager.eScene.Battle);
    }

    private void Leave(AppManager.eScene scene)
    {
        m_State = eState.END;
        AppManager.Instance.ChangeScene(scene.ToString(), loadingInfo: true);
    }
}
