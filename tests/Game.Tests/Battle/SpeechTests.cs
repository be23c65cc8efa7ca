using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>Characters who speak in a story battle.</summary>
public sealed class SpeechTests : OfflineGameTests
{
    private static Scene_Battle Scene => Scene_Battle.Instance;

    [Fact]
    public void A_tap_only_turns_the_page_and_one_on_a_notice_turns_none()
    {
        Begin();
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

    [Fact]
    public void The_words_can_be_in_the_table_of_battles()
    {
        M_STORY_BATTLE_STAGE_DICT.Instance.Get("001_001").SERIF[0].STRING = ["Who goes there?"];
        Begin();
        Assert.Equal("Who goes there?", Scene.m_Fukidashi.m_Text.Text);
    }

    /// <summary>Even where a page is wider than the screen.</summary>
    [Fact]
    public void The_beginning_of_a_page_is_on_the_screen()
    {
        M_STORY_BATTLE_STAGE_DICT.Instance.Get("001_001").SERIF[0].STRING = [new string('m', 60)];
        Begin();
        var text = Scene.m_Fukidashi.m_Text.Node;
        Assert.InRange(text.ToWorldPoint(new(text.RectMin, 0)).X * ReferenceScreen.PixelsPerUnit, -ReferenceScreen.Width / 2, 0);
    }

    private void Begin()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make((name, fallback) => name == "story" ? "1-1" : fallback));
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.Context.IsSerifExec);
    }
}
