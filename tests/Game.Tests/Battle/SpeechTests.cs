using System.Numerics;
using Quillmoor.Battle;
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
        var page = Scene.m_Fukidashi.m_Text.Text;
        AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, "A notice.", null);
        Run(1);
        _game.Tap("Btn_OK_Page");
        Run(1);
        Assert.Equal(page, Scene.m_Fukidashi.m_Text.Text);

        var auto = Scene.m_Controls.m_AutoBattleBtn.Node.Position;
        Press(OnScreen(new(auto.X, auto.Y)));
        Run(0.2);
        Release();
        Assert.NotEqual(page, Scene.m_Fukidashi.m_Text.Text);
        Assert.False(Scene.Context.IsAutoBattle);
    }

    /// <summary>The first speech comes when many players are just playing their first card.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_speech_takes_neither_card_nor_king_out_of_the_players_hand(bool isKing)
    {
        Open();
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN && Scene.Context.SyncGetTimer() > 2);
        var player = Scene.m_MyPlayer;
        var king = player.GetKing();
        var (units, place) = (player.m_BattleUnitList.Count, king.m_Pos);
        Press(OnScreen(isKing ? Scene.ToInterface(place) : Scene.m_PlayerDeck.GetDeckSwipePlace(0)));
        Pull(OnScreen(Scene.ToInterface(place + new Vec2(0.5f, 1))));
        Run(2);
        Assert.False(Scene.Context.IsSerifExec);

        // Whoever holds a card loses no time, and no victory that only waits for last words.
        Assert.InRange(Scene.Context.SyncGetTimer(), 3, 3.1f);
        Release();
        Until(() => Scene.Context.IsSerifExec);

        // The card's figure waits in the hand, so that the card doesn't seem lost.
        Run(2);
        Assert.Equal(isKing ? 0 : 1, Scene.m_PlayerDeck.m_EntryRoot.Children.Count);
        TapAway();
        Run(2);
        Assert.Equal((!isKing, isKing), (player.m_BattleUnitList.Count > units, king.m_Pos != place));
    }

    [Fact]
    public void A_companion_who_is_being_tapped_acts_after_the_speech()
    {
        Open();
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        var unit = Scene.m_MyPlayer.CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(30), new(0, -2));
        Until(() => unit.IsExecTap() && Scene.Context.SyncGetTimer() > 2.8f);
        Press(OnScreen(Scene.ToInterface(TapSign.PlaceOf(unit))));
        Run(0.5);
        Release();
        Until(() => Scene.Context.IsSerifExec);
        TapAway();
        Run(0.5);
        Assert.Equal(1, unit.m_TapCount);
    }

    /// <summary>The power for it doesn't come while the battle waits.</summary>
    [Fact]
    public void A_speech_doesnt_wait_for_a_card_that_is_too_dear()
    {
        Open();
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN && Scene.Context.SyncGetTimer() > 2);
        Scene.m_MyPlayer.m_ActionPower = 0;
        var card = OnScreen(Scene.m_PlayerDeck.GetDeckSwipePlace(0));
        Press(card);
        Pull(card + new Vector2(0, 300));
        Until(() => Scene.Context.IsSerifExec);
        Release();
    }

    [Fact]
    public void A_hasty_tap_turns_the_page_though_the_finger_slips()
    {
        Begin();
        var page = Scene.m_Fukidashi.m_Text.Text;
        Run(1);
        Drag(Vector2.Zero, new Vector2(20, 0));
        _game.Frames(2);
        Assert.NotEqual(page, Scene.m_Fukidashi.m_Text.Text);
    }

    [Theory]
    [InlineData(1, 0, 300)]
    [InlineData(0, 1, 0)]
    public void A_press_that_was_meant_for_a_card_turns_no_page(double secondsBefore, double secondsHeld, float way)
    {
        Begin();
        var page = Scene.m_Fukidashi.m_Text.Text;
        var card = OnScreen(Scene.m_PlayerDeck.GetDeckSwipePlace(0));
        Run(secondsBefore);
        Press(card);
        Run(secondsHeld);
        Pull(card + new Vector2(0, way));
        Release();
        Assert.Equal((true, page), (Scene.Context.IsSerifExec, Scene.m_Fukidashi.m_Text.Text));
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
        Open();
        Until(() => Scene.Context.IsSerifExec);
    }

    private void TapAway() => Until(() =>
    {
        Drag(Vector2.Zero);
        return !Scene.Context.IsSerifExec;
    });

    private void Open()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make("story=1-1"));
        _game.Open(nameof(AppManager.eScene.Battle));
    }
}
