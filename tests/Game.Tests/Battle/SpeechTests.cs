using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>Characters who speak in a story battle.</summary>
public sealed class SpeechTests : OfflineGameTests
{
    private static Scene_Battle Scene => Scene_Battle.Instance;

    [Fact]
    public void A_tap_only_turns_the_page_and_one_on_a_notice_turns_none()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make((name, fallback) => name == "story" ? "1-1" : fallback));
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.Context.IsSerifExec);
        AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, "A notice.", null);
        Run(1);
        _game.Tap("Btn_OK_Page");
        Run(1);
        Assert.True(Scene.Context.IsSerifExec);

        var auto = Scene.m_Controls.m_AutoBattleBtn.Node.Position;
        Press(OnScreen(new(auto.X, auto.Y)));
        Run(0.2);
        Release();
        Assert.False(Scene.Context.IsSerifExec);
        Assert.False(Scene.Context.IsAutoBattle);
    }
}
