using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Leaving the home for a battle. The player comes back to the same face.</content>
public sealed partial class Scene_MenuCube
{
    private const int TutorialFirstBattle = 20;
    private const int TutorialSecondBattle = 60;

    /// <param name="type">An <see cref="eBattleType"/>.</param>
    public void ClickBattleStart(int type) => FuncBattleStart((eBattleType)type, "");

    /// <param name="entry">A jump to run on return.</param>
    public void FuncBattleStart(eBattleType type, string entry)
    {
        var tutorial = AppManager.UserData.m_T_USER_PROFILE.m_TutorialFlag;
        var isTutorial = AppGlobalParam.m_TutorialDebugNo != -1 || tutorial is TutorialFirstBattle or TutorialSecondBattle;
        ClickBattleStart_Core(isTutorial ? eBattleType.TUTORIAL : type, entry);
    }

    public void ClickBattleStart_Core(eBattleType type, string entry)
    {
        // Where nobody can be met, the computer plays the others.
        var isAlone = type is eBattleType.PRACTICE or eBattleType.TUTORIAL || !World.SceneSource.Has(nameof(AppManager.eScene.Matching));
        AppManager.Audio.PlaySE(eResSE.SE_BATTLE_START);
        PushBootMenu(entry);
        AppManager.GameData.SetBattleRoomType(type);
        if (type is eBattleType.ARENA or eBattleType.FREE_MULTI or eBattleType.TOURNAMENT or eBattleType.LIMITED_EVENT)
        {
            AppManager.GameData.SetStage(GetCurrentStageID());
        }

        AppManager.Instance.ChangeScene(
            isAlone ? nameof(AppManager.eScene.Battle) : nameof(AppManager.eScene.Matching), loadingInfo: isAlone);
    }

    /// <summary>Asks before it starts.</summary>
    public void ClickPracticeBattle()
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        var question = PopMessage(Menu_MessagePopup.eMode.OK_CANCEL, M_MESSAGE_MULTI_DICT.GetText("messCstatus_PracticeBattleYesNo"));
        question.SetOk_SE(eResSE.SE_BATTLE_START);
        question.SetFunc(() => FuncBattleStart(eBattleType.PRACTICE, ""), closeAnim: true);
    }

    /// <summary>The stage that the battle face shows.</summary>
    public int GetCurrentStageID() => m_CameraMenuList[(int)eMenu.BATTLE].Get<Menu_Battle>().GetLoadStageID();

    /// <summary>A message among the home's own windows.</summary>
    public Menu_MessagePopup PopMessage(Menu_MessagePopup.eMode mode, string text)
    {
        var popup = PopupCreate(nameof(Menu_MessagePopup)).Get<Menu_MessagePopup>();
        popup.AddMessage(text);
        popup.SetMode(mode);
        return popup;
    }
}
