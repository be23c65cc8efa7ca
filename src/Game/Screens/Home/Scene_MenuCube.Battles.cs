using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Leaving the home for a battle. The player comes back to the same face.</content>
public sealed partial class Scene_MenuCube
{
    /// <param name="type">An <see cref="eBattleType"/>.</param>
    public void ClickBattleStart(int type) => FuncBattleStart((eBattleType)type, "");

    /// <summary>Starts a battle, or the tutorial's instead; asks first when the arena gives no more rewards today.</summary>
    /// <param name="entry">A jump to run on return.</param>
    public void FuncBattleStart(eBattleType type, string entry)
    {
        var user = AppManager.UserData;
        if ((eTutorial)user.m_T_USER_PROFILE.m_TutorialFlag is eTutorial.BATTLE_1 or eTutorial.BATTLE_3)
        {
            type = eBattleType.TUTORIAL;
        }

        var limit = AppConfig.BATTLE_REWARD_LIMIT;
        if (type == eBattleType.ARENA && limit > 0 && user.m_T_MATCHING.GetRewardDayCount() >= limit)
        {
            PopupCreate<Menu_RewardRestWindow>().Setup(() => ClickBattleStart_Core(type, entry));
            return;
        }

        ClickBattleStart_Core(type, entry);
    }

    public void ClickBattleStart_Core(eBattleType type, string entry)
    {
        // Of two buttons pressed at once the first one counts.
        if (AppManager.Instance.IsFade())
        {
            return;
        }

        var battle = new ChosenBattle(type);
        if (type.IsPlayedAlone())
        {
            Choose(battle, entry);
            AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Battle), loadingInfo: true);
        }
        else
        {
            FindOpponents(battle, entry);
        }
    }

    /// <param name="owner">Whether the player made the call and creates the room.</param>
    /// <param name="entry">The call in the friends' timeline.</param>
    /// <param name="called">The friends the player has called.</param>
    public void Click_FriendBattle(bool owner, T_TIME_LINE entry, params IEnumerable<FRIEND_DATA> called) => FindOpponents(
        new ChosenBattle(entry.IsMultiBattle ? eBattleType.FRIEND_MULTI : eBattleType.FRIEND_SINGLE)
        {
            IsHost = owner,
            CallerID = entry.m_UserID,
            CalledFriends = [.. called],
            Room = { m_GeneralID = entry.m_AutoID },
        },
        "Pop:FriendWindow");

    /// <summary>Calls friends to a battle as soon as the player is back home.</summary>
    /// <param name="userId">A friend; 0 for all.</param>
    public static void CallFriendsOnReturn(bool isMulti, int userId)
    {
        ClrBootMenu();
        SetBootQueue_Push(string.Create(CultureInfo.InvariantCulture, $"Pop:FriendBattle:{(isMulti ? 1 : 0)}:{userId}"));
    }

    [Jump("FriendBattle")]
    private void CallFriends(JumpWords words) =>
        PopupCreate<Menu_FriendWindow>().CallAgain(isMulti: words.Number(0, 0) == 1, userId: words.Number(1, 0));

    /// <param name="participants">Everybody in the competition, as far as the server names them.</param>
    public void Click_TournamentBattle(T_COMPETITIONS competition, params IEnumerable<COMPE_PARTICIPANT> participants) => FindOpponents(
        new ChosenBattle(eBattleType.TOURNAMENT)
        {
            Room = { m_GeneralID = competition.m_CompetitionsID },
            COMPETITIONS_LIMIT_DATA = new COMPETITIONS_LIMIT_DATA(competition),
            HasRivals = participants.Select(participant => participant.m_CompeParticipant.m_UserID)
                .Any(id => id >= AccountID.FirstPerson && id != GameData.UserID),
        },
        "");

    /// <param name="victories">The player's victories in this event.</param>
    public void Click_LimitedEventBattle(M_EVENT_BATTLE battle, int victories) => FindOpponents(
        new ChosenBattle(eBattleType.LIMITED_EVENT)
        {
            Room = { m_GeneralID = battle.m_EventID },
            EVENT_BATTLE_LIMIT_DATA = new EVENT_BATTLE_LIMIT_DATA(battle, victories),
        },
        Menu_EventBattle_window.Jump);

    public void ClickPracticeBattle()
    {
        var window = PopMessage(Menu_MessagePopup.eMode.OK_CANCEL, M_MESSAGE_MULTI_DICT.GetText("messCstatus_PracticeBattleYesNo"));
        window.SetOk_SE(eResSE.SE_BATTLE_START);
        window.SetFunc(() => FuncBattleStart(eBattleType.PRACTICE, ""), closeAnim: true);
    }

    /// <summary>Tells the episode's opening first, which then leads into the battle.</summary>
    public void ClickStoryStart(int chapter, int episode, int stage, int deckSlot)
    {
        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        PushBootMenu("");
        AppManager.GameData.Battle = new ChosenBattle(eBattleType.STORY)
        {
            Room = { m_GameStage = stage },
            s_StoryChapter = chapter,
            s_StoryEpisode = episode,
            s_StoryDeckSlot = deckSlot,
        };
        Scene_Scenario.SetScenarioEpisode(
            SERVER_TASK_SCENARIO.OwnStory, chapter, episode, Scene_Scenario.BeforeBattle, nameof(AppManager.eScene.Battle));
    }

    /// <summary>Starts searching for opponents, on the stage that the battle face shows.</summary>
    private void FindOpponents(ChosenBattle battle, string entry)
    {
        Choose(battle, entry);
        battle.Room.m_GameStage = ((Menu_Battle)Cube.Faces[(int)eMenu.BATTLE]).GetLoadStageID();
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Matching), loadingInfo: false);
    }

    private void Choose(ChosenBattle battle, string entry)
    {
        AppManager.Audio.PlaySE(eResSE.SE_BATTLE_START);
        PushBootMenu(entry);
        AppManager.GameData.Battle = battle;
    }
}
