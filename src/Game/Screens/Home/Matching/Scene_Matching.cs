using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Looks for opponents; the player can cancel until the battle begins. If too few players join in time, the computer plays the missing
/// ones. Friends wait for each other as long as somebody can still join, unless the computer plays some of those who were called.
/// </summary>
[UsesAnimation(Sets = "start others found")]
public sealed partial class Scene_Matching : SingletonSceneBase<Scene_Matching>
{
    /// <summary>Seconds for which the players found are shown.</summary>
    private const float FoundTime = 1.8f;

    public MessageLabel m_Search;
    public MessageTips m_MessageTips;
    public Animator m_Animator;
    public MatchingShadows m_Shadows;
    public Node m_Cancel;

    /// <summary>Shown for one against one, the next two for teams.</summary>
    public Node m_Duel;
    public Node m_Team;
    public Node m_TeamRibbon;

    /// <summary>The player and the opponent.</summary>
    public MatchingPlayer[] m_DuelPlayers = [];

    /// <summary>The player, the partner and the opponents.</summary>
    public MatchingPlayer[] m_TeamPlayers = [];

    private eState _state;
    private bool _cancelFlag;
    private float _foundTimer;
    private RelayRoomState? _room;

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

    private static ChosenBattle Battle => AppManager.GameData.Battle;

    private static BattleRoom Room => Battle.Room;

    private static bool IsTeam => Room.m_BattleType.IsMulti();

    public override bool InitScene()
    {
        if (!base.InitScene())
        {
            return false;
        }

        var isWatching = Battle.m_WatchingMode;
        m_Duel.Active = !IsTeam && !isWatching;
        m_Team.Active = m_TeamRibbon.Active = IsTeam && !isWatching;
        m_Shadows.Setup(IsTeam);
        ShowPlayers([RelayConnectManager.LocalMember()], ownIndex: 0);
        m_Search.SetLabelWaitFont(isWatching ? "mesMatching_Watch"
            : Room.m_BattleType.IsFriendBattle() ? "mesMatching_Friends"
            : "mesMatching_Search");
        return true;
    }

    public override void ExecScene()
    {
        switch (_state)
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
                Leave(AppManager.eScene.MenuCube);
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
        var canCancel = _state == eState.MAIN && !_cancelFlag;
        OnClickCancel();
        return canCancel;
    }

    /// <summary>Called by the animation when another unit should pass in front of the moon.</summary>
    public void NextShadow() => m_Shadows.Next();

    public void OnClickCancel() => _cancelFlag |= _state == eState.MAIN;

    /// <summary>Friends who are called to a team battle may come minutes apart.</summary>
    private void ShowWhoIsHere()
    {
        if (_room == Relay.Client?.Room || !IsTeam || !Room.m_BattleType.IsFriendBattle() || Battle.m_WatchingMode)
        {
            return;
        }

        _room = Relay.Client?.Room;
        var people = _room?.Members ?? [RelayConnectManager.LocalMember()];
        ShowPlayers(people, Array.FindIndex(people, person => person.UserID == GameData.UserID));
        m_Animator.SetBool("others", Array.Exists(m_TeamPlayers[2..], player => player.Node.Active));
    }

    /// <summary>Shows the players found. A battle against the computer starts without this delay.</summary>
    private void ShowFound(RelayMember[] people)
    {
        m_Cancel.Active = false;
        m_Search.SetLabel("mesCom_Preparation");
        if (people.Length > 1)
        {
            ShowPlayers(people, Array.FindIndex(people, person => person.UserID == GameData.UserID));

            // Opponents played by the computer aren't known yet, and stay shadows.
            m_Animator.SetBool("found", people.Length > Room.GetRule().m_PlayerNum_Team);
            AppManager.Audio.PlaySE(eResSE.SE_BATTLE_START);
            _foundTimer = FoundTime;
        }
    }

    /// <summary>Partners are next to each other in the room's order.</summary>
    private void ShowPlayers(RelayMember[] people, int ownIndex)
    {
        var places = IsTeam ? m_TeamPlayers : m_DuelPlayers;
        for (var i = 0; i < places.Length; i++)
        {
            places[i].Show(people.ElementAtOrDefault(ownIndex ^ i));
        }
    }

    /// <summary>The friend's room or the battle to watch is gone, or the server can't be reached.</summary>
    private void BattleMatchFailed(string reason) => EndSearch(reason).SetFunc(Cancel, closeAnim: true);

    /// <summary>Some friends never reached the battle to which all had come.</summary>
    private void TellWhoIsMissing()
    {
        var names = string.Join(", ", Battle.Missing.Select(person => person.Name));
        if (!CanCall)
        {
            BattleMatchFailed(M_MESSAGE_MULTI_DICT.GetText("mesMatching_Friends_Lost", names));
            return;
        }

        var question = EndSearch(M_MESSAGE_MULTI_DICT.GetText("mesMatching_Friends_Again", names));
        question.SetMode(Menu_MessagePopup.eMode.YES_NO);
        question.SetCancelFunc(Cancel);
        question.SetFunc(CallAgain, closeAnim: true);
    }

    private void CallAgain()
    {
        Scene_MenuCube.CallFriendsOnReturn(IsTeam, IsTeam ? 0 : Battle.Missing[0].UserID);
        Cancel();
    }

    private Menu_MessagePopup EndSearch(string reason)
    {
        GiveUp();
        _state = eState.END;
        var message = PopupWindow(nameof(Menu_MessagePopup)).Get<Menu_MessagePopup>();
        message.AddMessage(reason);
        return message;
    }

    private void Cancel()
    {
        // The curtain may still say why the last battle couldn't begin.
        AppManager.Instance.SetLoadingInfo(false);
        AppManager.Instance.FadeOut(AppManager.FADE_DEF_TIME);
        GiveUp();
        _state = eState.CANCEL;
    }

    /// <summary>Closes the room together with the call to it, which friends could still accept.</summary>
    private static void GiveUp()
    {
        if (Battle.IsHost && Relay.IsConnect)
        {
            new SERVER_TASK_FRIEND_REQUEST_BATTLE().CancelBattle(Room.m_GeneralID);
        }

        Relay.Disconnect();
    }

    private void GoToBattle()
    {
        if (Battle.IsGuest)
        {
            new SERVER_TASK_FRIEND_REQUEST_BATTLE().ReceiveBattle(Room.m_GeneralID);
        }

        Battle.IsAccepted = true;
        Leave(AppManager.eScene.Battle);
    }

    private void Leave(AppManager.eScene scene)
    {
        _state = eState.END;
        AppManager.Instance.ChangeScene(scene.ToString(), loadingInfo: true);
    }
}
