using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>Practice battles of a player who follows the teacher's instructions.</summary>
public sealed class PracticeBattleTests : OfflineGameTests
{
    private static Scene_Battle Scene => Scene_Battle.Instance;

    private static Event_Battle_Guide Guide => Scene.m_Event_Battle_Guide;

    private static Battle_Player Player => Scene.m_MyPlayer;

    private static string PageText => Guide.m_Text_List[(int)Event_Battle_Guide.eAnimType.HISO_MESSAGE].Text;

    [Fact]
    public void The_first_lesson_teaches_cards_and_taps_and_then_lets_the_player_play()
    {
        Begin(1);
        ReadTo("mesTutorial_Battle_102");
        Drag(CardAt(1), OnField(new Vec2(0, -3)));
        Drag(CardAt(0));
        Drag(OnField(new Vec2(0, -3)));
        Assert.False(Player.m_UnitPutEndFlg, "A tap that turns the page must not play a card.");
        Assert.True(Scene.m_PlayerDeck.Selected.UnitInfo == Player.m_BattleDeck[0], "Only the first card must respond, and it can't be put back.");
        Drag(CardAt(0), OnField(new Vec2(0, -3)));
        ReadTo("mesTutorial_Battle_103");
        TapUnit(3);
        ReadTo("mesTutorial_Battle_104");
        ReadTo("mesTutorial_Battle_106");
        Read();

        Assert.False(Scene.Context.m_TimePause);
        Assert.All(Player.m_BattleUnitList, unit => Assert.True(unit.m_TapReactionFlg));
    }

    [Fact]
    public void The_second_lesson_teaches_healer_guard_and_king()
    {
        Begin(2);
        ReadTo("mesTutorial_Battle_201");
        Drag(CardAt(0), OnField(new Vec2(0, -3)));
        ReadTo("mesTutorial_Battle_202");
        TapUnit(1);
        Run(1);
        Assert.All(Scene.Node.AllBelow<Battle_DeckUnit>().Where(card => card.IsInHand), card => Assert.Equal(1, card.m_IconMain.Grey));
        ReadTo("mesTutorial_Battle_203");
        TapUnit(2);
        ReadTo("mesTutorial_Battle_204");
        Drag([OnField(Player.GetKing().m_Pos), .. Enumerable.Repeat(OnField(new Vec2(0, -3)), 8)]);
        Run(1);
        Assert.True(Scene.Node.GetBelow<TutorialMask2D>().m_Veil.Holes[0].Scale != Vector2.Zero, "The king's destination must be visible.");
        ReadTo("mesTutorial_Battle_205");
        Read();

        Assert.False(Scene.Context.m_TimePause);
        Assert.All(Player.m_BattleUnitList, unit => Assert.True(unit.m_TapReactionFlg));
    }

    [Fact]
    public void The_second_lesson_continues_without_opponents_for_the_guard()
    {
        Begin(2);
        ReadTo("mesTutorial_Battle_201");
        Drag(CardAt(0), OnField(new Vec2(0, -3)));
        ReadTo("mesTutorial_Battle_202");
        TapUnit(1);
        Run(3);
        Scene.Context.Players[1].m_BattleUnitList.FindAll(unit => !unit.IsSpecialUnit).ForEach(unit => unit.Kill());
        ReadTo("mesTutorial_Battle_204");
    }

    /// <summary>The opponent needs a moment to appear.</summary>
    [Theory]
    [InlineData("DEAD_WAIT", 1, 1)]
    [InlineData("GUARD_AREA_WAIT", -1, -1)]
    [InlineData("GUARD_TAP_WAIT", 0, 2)]
    public void A_lesson_can_call_an_opponent_and_wait_for_it_at_once(string wait, int side, int uniqNo)
    {
        var lesson = M_TUTORIAL_BATTLE_STAGE_DICT.Instance.Get("001");
        lesson.Script =
        [
            new TutorialScript { Command = "AI_STOP" },
            new TutorialScript { Command = "UNIT_PUT", ID = lesson.OPP_DECK[0].ID, Y = 2 },
            new TutorialScript { Command = wait, Side = side, TargetUniqNo = uniqNo },
            new TutorialScript { Command = "WINDOW", Str1 = "mesTutorial_Battle_106" },
        ];
        Begin(1);
        Run(2);
        Assert.True(Guide.IsEnd);

        Scene.Context.Players[1].m_BattleUnitList.FindAll(unit => !unit.IsSpecialUnit).ForEach(unit => unit.Kill());
        ReadTo("mesTutorial_Battle_106");
    }

    [Fact]
    public void A_lesson_can_wait_at_once_for_a_tap_on_the_played_unit()
    {
        M_TUTORIAL_BATTLE_STAGE_DICT.Instance.Get("001").Script =
        [
            new TutorialScript { Command = "DECK_SELECT" },
            new TutorialScript { Command = "DECK_PUT_WAIT" },
            new TutorialScript { Command = "UNIT_TAP_WAIT", Side = 0, TargetUniqNo = 3 },
            new TutorialScript { Command = "WINDOW", Str1 = "mesTutorial_Battle_106" },
        ];
        Begin(1);
        Run(1);
        Drag(CardAt(0), OnField(new Vec2(0, -3)));
        Until(() => Player.GetBattleUnitFromUniqNo(3) is not null);
        Run(2);
        Assert.True(Guide.IsEnd);
    }

    /// <summary>Played too early, the card would be missing when the lesson asks for it.</summary>
    [Fact]
    public void While_a_lesson_asks_to_choose_a_card_none_can_be_played()
    {
        M_TUTORIAL_BATTLE_STAGE_DICT.Instance.Get("001").Script =
        [
            new TutorialScript { Command = "DECK_SELECT" },
            new TutorialScript { Command = "DECK_SELECT_WAIT" },
            new TutorialScript { Command = "WINDOW", Str1 = "mesTutorial_Battle_106" },
            new TutorialScript { Command = "DECK_SELECT" },
            new TutorialScript { Command = "DECK_PUT_WAIT" },
        ];
        Begin(1);
        Run(1);
        var card = Player.m_BattleDeck[0];
        Drag(CardAt(0), OnField(new Vec2(0, -3)));
        Run(1);
        Assert.Same(card, Player.m_BattleDeck[0]);

        Drag(CardAt(0));
        ReadTo("mesTutorial_Battle_106");
        Read();
        Drag(CardAt(0), OnField(new Vec2(0, -3)));
        Run(1);
        Assert.NotSame(card, Player.m_BattleDeck[0]);
    }

    [Theory]
    [InlineData("DEAD_WAIT")]
    [InlineData("UNIT_TAP_WAIT")]
    public void A_lesson_waits_for_nobody_without_a_side(string wait)
    {
        M_TUTORIAL_BATTLE_STAGE_DICT.Instance.Get("001").Script =
        [
            new TutorialScript { Command = wait, TargetUniqNo = 0 },
            new TutorialScript { Command = "WINDOW", Str1 = "mesTutorial_Battle_106" },
        ];
        Begin(1);
        ReadTo("mesTutorial_Battle_106");
    }

    [Fact]
    public void A_page_that_was_minimised_while_it_opened_can_be_turned_at_once()
    {
        Begin(1);
        ReadTo("mesTutorial_Battle_102");
        Drag(CardAt(0), OnField(new Vec2(0, -3)));
        ReadTo("mesTutorial_Battle_103");
        TapUnit(3);
        ReadTo("mesTutorial_Battle_104");
        Guide.HISO_MESSAGE_Click();
        Until(() => PageText == M_MESSAGE_MULTI_DICT.GetText("mesTutorial_Battle_105"));
        _game.World.Pause(true);
        _game.World.Pause(false);
        Run(1);
        _game.Tap("Btn_OK_Page");
        Until(() => !AppManager.Instance.IsPopupMessage());
        _game.Tap("Speech/Page");
        ReadTo("mesTutorial_Battle_106");
    }

    [Fact]
    public void A_lesson_pauses_while_offering_to_skip_and_skipping_wins_it()
    {
        Begin(1);
        Until(() => !Scene.m_Event_Battle_Guide.IsEnd);
        _game.Tap("SkipBtn");
        Run(0.5);
        var ticks = Scene.Context.Ticks;
        Run(1);
        Assert.Equal(ticks, Scene.Context.Ticks);

        _game.Tap("Btn_GiveUp");
        Until(() => Scene.m_Event_Battle_Guide.IsEnd);
        Assert.Equal(Scene_Battle.eState.MAIN, Scene.m_State);
        Until(() => Scene.m_State == Scene_Battle.eState.RESULT_WAIT);
        Assert.Equal(GameData.eBattleResult.WIN, Scene.m_BattleResult);
        _game.Tap("ScreenTap");
        Until(() => Scene.m_State == Scene_Battle.eState.END);
    }

    [Fact]
    public void Running_out_of_time_wins_the_lesson()
    {
        Begin(1);
        Run(1);
        Scene.Context.m_TimePause = false;
        Scene.m_SimpleSyncManager.SetGameSpeed(10);
        ReadTo("mesTutorial_Skip_100");
        Assert.False(Scene.Context.EndOfTheMatch);
        Read();

        Until(() => Scene.Context.EndOfTheMatch);
        Assert.Equal(eFieldSide.FRONT, Scene.Context.m_WinnerPlayerSide);
    }

    [Theory]
    [InlineData("Btn_Right", Scene_Battle.eState.END)]
    [InlineData("Btn_Left", Scene_Battle.eState.INTRO)]
    public void After_a_lesson_the_player_continues_or_repeats_it(string answer, Scene_Battle.eState then)
    {
        Begin(1);
        var values = Player.GetKing().m_CurrentUnitParam;
        var range = values.m_TapSkillAttackDamageRange;
        values.m_TapSkillAttackDamageRange *= 2;
        Scene.Context.Players[1].GetKing().Kill();
        Until(() => Scene.m_State == Scene_Battle.eState.RESULT_WAIT);
        Assert.Equal("Their king has fallen", Scene.m_Node_UI.FindDeep("Reason").Get<Label>().Text);
        _game.Tap("ScreenTap");
        Until(() => Scene.m_State == Scene_Battle.eState.TUTORIAL_RETRY && AppManager.Instance.IsPopupMessage());
        Run(1);
        _game.Tap(answer);
        Until(() => Scene_Battle.IsInstance && Scene.m_State == then);
        Assert.True(then == Scene_Battle.eState.END || Player.GetKing().m_CurrentUnitParam.m_TapSkillAttackDamageRange == range);
    }

    private void Begin(int lesson)
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make($"lesson={lesson}"));
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
    }

    /// <summary>Turns pages until the teacher says this.</summary>
    private void ReadTo(string message)
    {
        var page = M_MESSAGE_MULTI_DICT.GetText(message);
        Until(() =>
        {
            if (!Guide.IsEnd && PageText == page)
            {
                return true;
            }

            Guide.HISO_MESSAGE_Click();
            return false;
        });

        // A page can be turned after half a second.
        Run(0.6);
    }

    /// <summary>Turns the page, and waits for the pointing hand.</summary>
    private void Read()
    {
        Guide.HISO_MESSAGE_Click();
        Run(1);
    }

    private void TapUnit(int uniqNo) => Drag(OnField(Player.GetBattleUnitFromUniqNo(uniqNo).m_Pos));

    private static Vector2 OnField(Vec2 pos) => Scene.m_UnitCamera.ToScreen(Scene.ToView(pos, nearer: 0));

    private static Vector2 CardAt(int slot) => OnScreen(Scene.m_PlayerDeck.GetDeckSwipePlace(slot));
}
