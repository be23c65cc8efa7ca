namespace Quillmoor.Game;

/// <content>The ways to what goes on for a while.</content>
public sealed partial class Scene_MenuCube
{
    [Jump("SpecialWindow")]
    public void ClickSpecialWindowStart()
    {
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        PopupCreate<Menu_SpecialWindow>();
    }

    [Jump("LimitedEventBattle")]
    public void PopLimitedEventBattleWindow() => PopupCreate<Menu_EventBattle_window>();
}
