using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Leaving the home for a battle. The player comes back to the same face.</content>
public sealed partial class Scene_MenuCube
{
    /// <param name="type">An <see cref="eBattleType"/>.</param>
    public void ClickBattleStart(int type) => FuncBattleStart((eBattleType)type, "");

    /// <summary>Starts a battle, or the tutorial's instead; says so first when the arena gives no more rewards today.</summary>
    /// <param name="entry">A jump to run on return.</param>
    public void FuncBattleStart(eBattleType type, string entry)
    {
        var user = AppManager.UserData;
        if (AppGlobalParam.m_TutorialDebugNo != -1
            || (eTutorial)user.m_T_USER_PROFILE.m_TutorialFlag is eTutorial.BATTLE_1 or eTutorial.BATTLE_3)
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

        if (type.IsPlayedAlone())
        {
            PrepareRoom(type, entry);
            AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Battle), loadingInfo: true);
        }
        else
        {
            FindOpponents(type, entry);
        }
    }

    /// <param name="owner">The player has called for the battle and makes the room.</param>
    /// <param name="entry">The call in the friends' timeline.</param>
    public void Click_FriendBattle(bool owner, T_TIME_LINE entry)
    {
        FindOpponents((eBattleType)entry.m_ReID, "Pop:FriendWindow", entry.m_AutoID);
        AppManager.GameData.GetBattleRoom().m_ArenaPoint = owner ? BattleRoom.FRIEND_HOST : 0;
    }

    public void Click_TournamentBattle(int competition) => FindOpponents(eBattleType.TOURNAMENT, "", competition);

    public void Click_LimitedEventBattle(int battle) => FindOpponents(eBattleType.LIMITED_EVENT, "Pop:LimitedEventBattle", battle);

    /// <summary>Asks before it starts.</summary>
    public void ClickPracticeBattle()
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        var question = PopMessage(Menu_MessagePopup.eMode.OK_CANCEL, M_MESSAGE_MULTI_DICT.GetText("messCstatus_PracticeBattleYesNo"));
        question.SetOk_SE(eResSE.SE_BATTLE_START);
        question.SetFunc(() => FuncBattleStart(eBattleType.PRACTICE, ""), closeAnim: true);
    }

    /// <summary>The episode's opening is told first, and leads on into the battle.</summary>
    public void ClickStoryStart(int chapter, int episode, int stage, int deckSlot)
    {
        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        PushBootMenu("");
        AppManager.GameData.SetBattleRoomType(eBattleType.STORY);
        AppManager.GameData.SetStage(stage);
        Scene_Battle.SetStory(chapter, episode, deckSlot);
        Scene_Scenario.SetScenarioEpisode(
            Scene_Scenario.OwnStory, chapter, episode, Scene_Scenario.BeforeBattle, nameof(AppManager.eScene.Battle));
    }

    /// <summary>Leaves for a battle against others, on the stage that the battle face shows.</summary>
    /// <param name="about">The request, competition or event that the battle belongs to.</param>
    private void FindOpponents(eBattleType type, string entry, int about = 0)
    {
        PrepareRoom(type, entry);
        var room = AppManager.GameData.GetBattleRoom();
        room.m_GameStage = m_CameraMenuList[(int)eMenu.BATTLE].Get<Menu_Battle>().GetLoadStageID();
        room.m_GeneralID = about;
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Matching), loadingInfo: false);
    }

    private void PrepareRoom(eBattleType type, string entry)
    {
        AppManager.Audio.PlaySE(eResSE.SE_BATTLE_START);
        AppGlobalParam.m_WatchingMode = false;
        PushBootMenu(entry);
        AppManager.GameData.SetBattleRoomType(type);
    }
}
