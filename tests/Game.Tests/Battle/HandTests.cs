using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Touch controls in a battle.</summary>
public sealed class HandTests : OfflineGameTests
{
    private static readonly Vec2 BeforeTheKing = new(-0.5f, -3.4f);

    public HandTests()
    {
        OpenBattle();
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        _game.Frames(30);
        Player.m_ActionPower = Battle_Player.c_ActionPowerMax;
        _game.Frames(2);
    }

    private void OpenBattle()
    {
        AppManager.GameData.Battle = new ChosenBattle(new BattlePlan
        {
            Seats = [Seat(eGameMode.HUMAN, 1, 3, 5, 10, 17, 37, 30, 23, 20, 49, 71), Seat(eGameMode.CPU, 1, 3, 5, 25, 18, 21, 45, 19, 24, 27)],
        });
        _game.Open(nameof(AppManager.eScene.Battle));
    }

    private static Scene_Battle Scene => Scene_Battle.Instance;

    private static Battle_Player Player => Scene.m_MyPlayer;

    [Fact]
    public void A_played_card_is_paid_for_and_replaced_by_the_next()
    {
        UNIT_INFO[] deck = [.. Player.m_BattleDeck];

        Drag(CardAt(2), OnField(BeforeTheKing));
        _game.Frames(15);

        Assert.Equal([deck[0], deck[1], deck[5], deck[3], deck[4], deck[6], deck[7], deck[2]], Player.m_BattleDeck);
        Assert.InRange(Player.m_ActionPower, 0, Battle_Player.c_ActionPowerMax - deck[2].ParamCalc.m_Cost + 0.5f);
        Assert.Contains(Player.m_BattleUnitList, unit => unit.m_UnitInfo.ID == deck[2].ID);
    }

    /// <summary>The battle behind them stays bright, but takes no taps.</summary>
    [Fact]
    public void A_tap_beside_the_stickers_only_closes_them()
    {
        Scene.m_Controls.OpenChatWindow();
        Run(1);
        Drag(CardAt(0));
        Run(1);
        Assert.Null(Scene.m_Node_Chat.Find(nameof(Battle_StampPopup)));
        Assert.False(Player.IsDeckSelected);
    }

    /// <summary>Eager players are faster than the opening, and some even than the cards that come into their hand.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_card_taken_too_early_follows_the_finger_once_the_battle_has_begun(bool isInHand)
    {
        OpenBattle();
        Until(() => ViewOf(0) is { Node.Active: true } card && card.IsInHand == isInHand
            && Vector3.Distance(card.Node.Position, card.SlotPosition) < 0.2f);
        Press(CardAt(0));
        Pull(OnField(BeforeTheKing));
        Assert.False(Player.IsDragDeckUnit);

        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        _game.Frames(5);
        Assert.True(Player.IsDragDeckUnit);
    }

    [Fact]
    public void The_next_card_can_be_taken_at_once_where_one_was_played()
    {
        Drag(CardAt(4), OnField(BeforeTheKing));
        Until(() => Vector3.Distance(ViewOf(4).Node.Position, ViewOf(4).SlotPosition) < 0.2f);
        Press(CardAt(4));
        Pull(OnField(BeforeTheKing));
        Run(0.5);
        Assert.True(Player.IsDragDeckUnit);
    }

    [Fact]
    public void A_card_is_compared_with_the_opponents_while_it_is_dragged()
    {
        var flyer = Scene.Context.Players[1].CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(30), new Vec2(0, 3));
        Press(CardAt(0));
        Pull(OnField(BeforeTheKing));
        _game.Frames(2);
        Assert.Equal((int)eAdvantage.UNABLE, Scene.m_UnitViews.Find(flyer).m_Animator.GetInt("advant"));
    }

    [Fact]
    public void Of_two_cards_taken_too_early_the_second_fingers_follows()
    {
        OpenBattle();
        Until(() => ViewOf(1) is { IsInHand: true } && ViewOf(0).IsInHand);
        foreach (var slot in (int[])[0, 1])
        {
            Press(CardAt(slot));
            Pull(CardAt(slot) + new Vector2(0, 20));
        }

        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        _game.Frames(5);
        Assert.Equal((true, ViewOf(1)), (Player.IsDragDeckUnit, Scene.m_PlayerDeck.Selected));
    }

    [Fact]
    public void No_card_is_dragged_behind_a_question()
    {
        Press(CardAt(0));
        PressBack();
        Pull(OnField(BeforeTheKing));
        Assert.Equal((true, false), (AppManager.Instance.IsPopupMessage(), Player.IsDragDeckUnit));
    }

    [Fact]
    public void A_card_can_be_chosen_while_a_new_one_flies_over_it()
    {
        var card = Player.m_BattleDeck[1];
        Drag(CardAt(0), OnField(BeforeTheKing));
        Until(() => Vector2.Distance(CardAt(0), CardAt(1)) < 30);

        Drag(CardAt(1));

        Assert.Equal(card, Scene.m_PlayerDeck.Selected?.UnitInfo);
    }

    [Fact]
    public void A_chosen_card_is_played_where_the_field_is_tapped()
    {
        var card = Player.m_BattleDeck[0];

        Drag(CardAt(0), CardAt(0));
        Assert.True(Player.IsDeckSelected);
        Drag(OnField(BeforeTheKing), OnField(BeforeTheKing));

        Assert.Equal(card, Player.m_BattleDeck[^1]);
        Assert.False(Player.IsDeckSelected);
    }

    [Fact]
    public void A_card_played_onto_a_companion_leaves_its_skill_alone()
    {
        var card = Player.m_BattleDeck[0];
        var unit = Player.CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(30), BeforeTheKing);
        Until(unit.IsExecTap);
        Drag(CardAt(0), CardAt(0));
        Drag(OnScreen(Scene.ToInterface(TapSign.PlaceOf(unit))));
        _game.Frames(15);

        Assert.Equal((card, 0), (Player.m_BattleDeck[^1], unit.m_TapCount));
    }

    [Theory]
    [InlineData(true, 10)]
    [InlineData(false, 0)]
    public void A_card_pulled_back_or_too_dear_stays_chosen_for_a_later_tap(bool isPulledBack, float power)
    {
        var card = Player.m_BattleDeck[0];
        Player.m_ActionPower = power;

        Drag(CardAt(0), OnField(BeforeTheKing), isPulledBack ? CardAt(3) : OnField(BeforeTheKing));

        Assert.Equal(card, Player.m_BattleDeck[0]);
        Assert.True(Player.IsDeckSelected);
        Assert.False(Player.IsDragDeckUnit);

        Player.m_ActionPower = Battle_Player.c_ActionPowerMax;
        _game.Frames(2);
        Drag(OnField(BeforeTheKing));
        Assert.Equal(card, Player.m_BattleDeck[^1]);
    }

    [Fact]
    public void In_auto_battle_a_card_let_go_too_early_doesnt_keep_the_computer_from_playing()
    {
        Scene.m_Controls.ToggleAutoBattle();
        Player.m_ActionPower = 0;
        Drag(CardAt(0), OnField(BeforeTheKing));
        UNIT_INFO[] deck = [.. Player.m_BattleDeck];
        Player.m_ActionPower = Battle_Player.c_ActionPowerMax;
        Run(10);
        Assert.NotEqual(deck, Player.m_BattleDeck);
    }

    [Fact]
    public void The_king_walks_to_where_it_is_dragged_within_its_own_half()
    {
        var king = Player.GetKing();

        Drag(OnField(king.m_Pos), OnField(new Vec2(1, 3)));
        _game.Frames(600);

        Assert.InRange(king.m_Pos.X, 0.7f, 1.3f);
        Assert.InRange(king.m_Pos.Y, -1.5f, 0);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.4f)]
    [InlineData(0.2f)]
    public void The_king_glows_under_the_finger_however_hurt(float health)
    {
        var king = Player.GetKing();
        king.m_HpNow = king.m_HpMax * health;
        _game.Frames(10);

        Press(OnField(king.m_Pos));
        _game.Frames(10);

        Assert.True(Scene.m_UnitViews.Find(king)!.Node.FindBelow<StageUnitEffectControl2D>()!.Gold > 0);
    }

    [Fact]
    public void The_end_of_the_match_cancels_dragging_the_king()
    {
        var touch = Scene.Node.FindBelow<StageTouch>();
        Press(OnField(Player.GetKing().m_Pos));
        Assert.True(touch.m_KingDrag.IsDragging);
        _game.Frames(60);
        Assert.Contains(touch.m_KingDrag.Node.AllBelow<HoleMask>(), half => half.Node.ActiveInTree);

        Scene.Context.SetResultWinner(eFieldSide.FRONT);
        _game.Frames(2);

        Assert.False(touch.m_KingDrag.IsDragging);
        Assert.False(touch.m_KingDrag.m_Guides.IsShown);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void A_tap_on_king_or_guard_leaves_the_light_of_the_field_alone(int leader)
    {
        Press(OnField(Player.m_BattleUnitList.Find(unit => unit.m_UnitInfo.ID == leader).m_Pos));
        for (var frame = 0; frame < 10; frame++)
        {
            if (frame == 3)
            {
                Release();
            }

            Assert.DoesNotContain(Scene.Node.AllBelow<FieldGuide>(), guide => guide.Node.ActiveInTree);
            _game.Frames(1);
        }
    }

    [Fact]
    public void Holding_the_guard_hides_where_a_card_that_is_too_dear_could_go()
    {
        var guard = Player.m_BattleUnitList.Find(unit => unit.IsGuard);
        Until(guard.IsExecTap);
        Player.m_ActionPower = 0;
        Drag(CardAt(0));
        Press(OnField(guard.m_Pos));
        _game.Frames(30);
        Assert.Same(
            Scene.m_StageTouch.m_TapPreview.m_GuardArea, Assert.Single(Scene.Node.AllBelow<FieldGuide>(), guide => guide.Node.ActiveInTree));
    }

    [Fact]
    public void Healer_and_guard_show_and_tell_that_they_are_ready_once_their_names_have_gone()
    {
        OpenBattle();
        var told = new HashSet<Node>();
        for (var left = 90; left > 0; left -= Scene.m_State == Scene_Battle.eState.MAIN ? 1 : 0)
        {
            _game.Frames(1);
            told.UnionWith(Scene.m_Sounds.Node.Children.Where(sound => sound.Name.StartsWith("SE_BT_hgready")));
            var areNamed = Scene.m_UnitViews.Node.AllBelow<StageUnitView>().Any(figure => figure.m_Level.Active);
            var areShown = Scene.Node.AllBelow<TapSign>().Any(sign => sign.m_Look.Active);
            Assert.False(areShown && areNamed);
            Assert.Equal(areShown ? 1 : 0, told.Count);
        }

        Assert.Single(told);
    }

    [Fact]
    public void A_healer_who_finds_nobody_to_heal_does_not_announce_herself_again()
    {
        var healer = Player.m_BattleUnitList.First(unit => unit.IsHealer);
        Until(healer.IsExecTap);
        _game.Frames(2);
        Until(() => !IsReadyHeard());

        Drag(OnScreen(Scene.ToInterface(TapSign.PlaceOf(healer))));
        Assert.False(healer.IsExecTap());
        Until(healer.IsExecTap);
        _game.Frames(2);

        Assert.False(IsReadyHeard());

        static bool IsReadyHeard() => Scene.m_Sounds.Node.Children.Any(sound => sound.Name.StartsWith("SE_BT_hgready"));
    }

    [Fact]
    public void A_thrown_card_lands_where_the_finger_lets_go()
    {
        var card = Player.m_BattleDeck[0];
        Press(CardAt(0));
        Pull(CardAt(0) + new Vector2(0, 20));
        Devices.Pointer.Position = OnField(BeforeTheKing);
        Release();
        Assert.Equal(card, Player.m_BattleDeck[^1]);

        Until(() => Player.m_BattleUnitList.Exists(unit => unit.m_UnitInfo.ID == card.ID));
        var place = Player.m_BattleUnitList.Find(unit => unit.m_UnitInfo.ID == card.ID)!.m_Pos;
        Assert.InRange(Vec2.Distance(place, BeforeTheKing), 0, 0.5f);
    }

    [Fact]
    public void A_held_card_stays_in_the_hand_when_a_character_begins_to_speak()
    {
        var card = Player.m_BattleDeck[2];
        Press(CardAt(2));
        Pull(OnField(BeforeTheKing));
        Scene.Context.IsSerifExec = true;
        _game.Frames(2);
        Release();

        Assert.Equal(card, Player.m_BattleDeck[2]);
    }

    [Fact]
    public void A_card_comes_too_late_once_the_clock_shows_no_time()
    {
        var card = Player.m_BattleDeck[0];
        Press(CardAt(0));
        Pull(OnField(BeforeTheKing));
        Scene.Context.AddTime(0.9f - Scene.Context.GetDispTime());
        _game.Frames(1);
        Release();

        Assert.Equal(card, Player.m_BattleDeck[0]);
    }

    /// <summary>They would lie over the winners and the result.</summary>
    [Fact]
    public void The_end_of_the_match_closes_the_stamps_for_good()
    {
        Scene.m_Controls.OpenChatWindow();
        _game.Frames(30);
        Assert.NotNull(Scene.m_Node_Chat.FindBelow<Battle_StampPopup>());

        Scene.Context.SetResultWinner(eFieldSide.FRONT);
        _game.Frames(30);
        Scene.m_Controls.OpenChatWindow();
        Assert.Null(Scene.m_Node_Chat.FindBelow<Battle_StampPopup>());
    }

    [Fact]
    public void A_played_unit_appears_once_its_card_has_reached_the_field()
    {
        Drag(CardAt(0), OnField(BeforeTheKing));
        _game.Frames(15);
        var figure = Scene.m_UnitViews.Find(Player.m_BattleUnitList.First(unit => !unit.IsSpecialUnit)).m_SprCharaSize;
        Assert.False(figure.Active);

        _game.Frames(60);

        Assert.True(figure.Active);
        Assert.Empty(Scene.m_PlayerDeck.m_EntryRoot.Children);
    }

    [Fact]
    public void A_tapped_unit_reacts_once()
    {
        Drag(CardAt(0), OnField(BeforeTheKing));
        _game.Frames(15);
        var unit = Player.m_BattleUnitList.First(unit => !unit.IsSpecialUnit);
        Until(unit.IsExecTap);

        Drag(OnScreen(Scene.ToInterface(TapSign.PlaceOf(unit))));
        _game.Frames(15);

        Assert.False(unit.IsExecTap());
        Assert.Single(Scene.Node.SelfAndBelow(), node => node.Name == "tap_impact01a");
    }

    /// <summary>Developers can enable it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tap_on_a_companions_head_counts_only_if_developers_enable_it(bool isWanted)
    {
        const int owl = 30;
        AppGlobalParam.m_TapArea3 = isWanted;
        var unit = Player.CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(owl), BeforeTheKing);
        Until(unit.IsExecTap);
        Drag(OnScreen(Scene.ToInterface(unit.GetPosHead() with { Height = unit.GetPosHead().Height + 0.4f })));
        _game.Frames(15);
        Assert.Equal(!isWanted, unit.IsExecTap());
    }

    [Fact]
    public void A_transforming_unit_is_visible_until_its_successor_appears()
    {
        const int slowcoach = 36;
        const int watchPost = 22;
        var unit = Player.CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(slowcoach), BeforeTheKing, hpPer: 0.5f);
        var view = Scene.m_UnitViews.Find(unit);
        Until(unit.IsExecTap);
        Drag(OnScreen(Scene.ToInterface(TapSign.PlaceOf(unit))));
        while (!Player.m_BattleUnitList.Exists(other => other.m_UnitInfo.ID == watchPost))
        {
            Assert.True(view.Node.ActiveInTree);
            _game.Frames(1);
        }
    }

    [Theory]
    [InlineData(3)]
    [InlineData(5)]
    [InlineData(10)]
    public void A_tap_sign_reacts_up_to_its_top_edge(int unitId)
    {
        const float radius = 0.25f;
        var unit = Player.m_BattleUnitList.Find(unit => unit.m_UnitInfo.ID == unitId)
            ?? Player.CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(unitId), new Vec2(0, -1));
        Until(unit.IsExecTap);

        var sign = TapSign.PlaceOf(unit);
        Press(OnScreen(Scene.ToInterface(sign with { Height = sign.Height + radius })));
        _game.Frames(2);

        Assert.True(Scene.m_UnitViews.Find(unit).m_Animator.GetBool("tap_execute"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Beside_the_king_a_tap_is_for_the_companion_and_a_drag_for_the_king(bool isDragged)
    {
        var king = Player.GetKing();
        var unit = Player.CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(10), king.m_Pos);
        Until(unit.IsExecTap);
        unit.OutPosChangeDirect(king.m_Pos + new Vec2(0.3f, 0));

        Press(OnField(king.m_Pos));
        Assert.True(Scene.m_StageTouch.m_KingDrag.IsDragging);
        if (isDragged)
        {
            Pull(OnField(BeforeTheKing));
        }

        Release();
        Assert.Equal(isDragged ? 0 : 1, unit.m_TapCount);
    }

    [Fact]
    public void Units_of_one_card_standing_together_share_one_tap_sign()
    {
        Drag(CardAt(4), OnField(BeforeTheKing));
        _game.Frames(15);
        var troop = Player.m_BattleUnitList.Where(unit => !unit.IsSpecialUnit).ToArray();
        Until(() => troop.All(unit => unit.IsExecTap()));
        _game.Frames(2);
        Assert.Equal(3, troop.Length);
        Assert.Single(Scene.Node.AllBelow<TapSign>(), sign => sign.m_Look.Active && sign.m_Icon.Sprite == sign.m_SkillIcon);

        Drag(OnScreen(Scene.ToInterface(TapSign.PlaceOf(troop[0]))));
        _game.Frames(15);

        Assert.DoesNotContain(troop, unit => unit.IsExecTap());
    }

    [Fact]
    public void The_signs_of_healer_and_guard_invite_taps_only_when_useful()
    {
        var leaders = new[] { 3, 5 }.Select(id => Player.m_BattleUnitList.First(unit => unit.m_UnitInfo.ID == id)).ToArray();
        Until(() => leaders.All(unit => unit.IsExecTap()));
        _game.Frames(2);
        Assert.Equal([false, false], AreCalling());

        var friend = Player.CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(10), new Vec2(2, -1));
        friend.m_HpNow = friend.m_HpMax / 2;
        _game.Frames(2);
        Assert.Equal([true, false], AreCalling());

        var intruder = Scene.Context.Players[1].CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(25), new Vec2(-2, -1));
        _game.Frames(2);
        Assert.Equal([true, true], AreCalling());

        intruder.SetProvocationTime(5);
        _game.Frames(2);
        Assert.Equal([true, false], AreCalling());

        bool[] AreCalling()
        {
            var signs = Scene.Node.AllBelow<TapSign>().ToArray();
            return [Array.Find(signs, sign => sign.m_Icon.Sprite == sign.m_HealerIcon).m_Animator.GetBool("ready"),
                Array.Find(signs, sign => sign.m_Icon.Sprite == sign.m_GuardIcon).m_Animator.GetBool("ready")];
        }
    }

    [Fact]
    public void Units_can_be_tapped_with_an_unaffordable_card_chosen()
    {
        Drag(CardAt(0), OnField(BeforeTheKing));
        _game.Frames(15);
        var unit = Player.m_BattleUnitList.First(unit => !unit.IsSpecialUnit);
        Until(unit.IsExecTap);
        Player.m_ActionPower = 0;
        Drag(CardAt(0));

        var sign = OnScreen(Scene.ToInterface(TapSign.PlaceOf(unit)));
        Press(sign);
        Assert.False(Player.IsDragDeckUnit);
        Drag(sign);
        _game.Frames(15);

        Assert.False(unit.IsExecTap());
        Assert.True(Player.IsDeckSelected);
    }

    /// <summary>Also just below the field, where his feet can still be reached.</summary>
    [Theory]
    [InlineData(0.4f, 0.2f)]
    [InlineData(0, -0.57f)]
    public void With_an_unaffordable_card_chosen_the_king_can_be_led_away_but_a_tap_beside_him_is_for_the_card(float right, float up)
    {
        var besideKing = OnField(Player.GetKing().m_Pos + new Vec2(right, up));
        Player.m_ActionPower = 0;
        Drag(CardAt(0));

        Press(besideKing);
        Pull(OnField(BeforeTheKing));
        Assert.True(Scene.m_StageTouch.m_KingDrag.IsDragging);
        Assert.True(Player.IsDeckSelected);

        Pull(besideKing);
        Scene.m_StageTouch.Cancel();
        Release();
        Drag(besideKing);
        _game.Frames(15);
        Assert.True(Player.IsDeckSelected);
        Assert.False(Player.GetKing().m_MoveControlExecFlag);
    }

    [Fact]
    public void A_card_that_becomes_affordable_during_a_tap_beside_the_king_is_played()
    {
        var card = Player.m_BattleDeck[0];
        Player.m_ActionPower = 0;
        Drag(CardAt(0));

        Press(OnField(Player.GetKing().m_Pos));
        Assert.True(Scene.m_StageTouch.m_KingDrag.IsDragging);
        Player.m_ActionPower = Battle_Player.c_ActionPowerMax;
        _game.Frames(1);
        Release();

        Assert.Equal(card, Player.m_BattleDeck[^1]);
    }

    [Fact]
    public void The_back_key_pauses_the_battle_until_the_player_decides()
    {
        AppManager.Instance.SetAndroidBackEnable(true);
        PressBack();
        _game.Frames(30);
        Assert.True(Scene.m_SimpleSyncManager.IsPaused());

        PressBack();
        _game.Frames(30);
        Assert.False(Scene.m_SimpleSyncManager.IsPaused());
        Assert.Equal(Scene_Battle.eState.MAIN, Scene.m_State);
    }

    [Theory]
    [InlineData("card", false)]
    [InlineData("king", false)]
    [InlineData("unit", false)]
    [InlineData("card", true)]
    [InlineData("king", true)]
    [InlineData("unit", true)]
    public void The_back_key_or_a_touch_that_the_system_takes_away_cancels_what_is_being_dragged(string held, bool isTakenAway)
    {
        var (card, king) = (Player.m_BattleDeck[2], Player.GetKing());
        var unit = Player.CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(10), new Vec2(0, -1));
        var place = king.m_Pos;
        Until(unit.IsExecTap);
        var sign = OnScreen(Scene.ToInterface(TapSign.PlaceOf(unit)));
        Press(held == "card" ? CardAt(2) : held == "king" ? OnField(place) : sign);
        Pull(held == "unit" ? sign : OnField(BeforeTheKing));
        Assert.Equal(held == "card", Devices.Pointer.IsCarrying);

        if (isTakenAway)
        {
            (Devices.Pointer.IsDown, Devices.Pointer.WasCancelled) = (false, true);
            _game.Frames(1);
            Devices.Pointer.WasCancelled = false;
        }
        else
        {
            AppManager.Instance.SetAndroidBackEnable(true);
            PressBack();
            _game.Frames(30);
            Release();
            PressBack();
        }

        _game.Frames(60);

        Assert.False(Scene.m_SimpleSyncManager.IsPaused());
        Assert.Equal((card, place, 0), (Player.m_BattleDeck[2], king.m_Pos, unit.m_TapCount));
    }

    [Theory]
    [InlineData("Btn_GoOn", Scene_Battle.eState.MAIN)]
    [InlineData("Btn_GiveUp", Scene_Battle.eState.END)]
    public void A_paused_battle_can_be_continued_or_abandoned(string answer, Scene_Battle.eState then)
    {
        _game.Tap("Btn_End");
        _game.Frames(30);
        _game.Tap(answer);
        Assert.Equal(then, Scene.m_State);
    }

    [Fact]
    public void A_battle_left_in_the_background_stays_paused_until_resumed()
    {
        _game.World.Pause(true);
        _game.World.Pause(false);
        _game.Frames(30);
        Assert.True(Scene.m_SimpleSyncManager.IsPaused());

        AppManager.GetPopupNode.GetBelow<Menu_MessagePopup>().ClickOk();
        _game.Frames(30);
        Assert.False(Scene.m_SimpleSyncManager.IsPaused());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_button_and_the_back_key_close_a_notice_and_resume_the_battle(bool byKey)
    {
        var told = 0;
        AppManager.Instance.SetAndroidBackEnable(true);
        Scene.HoldForMessage(Menu_MessagePopup.eMode.OK_TAP, "mesBattle_Stop", () => told++).AddMessage("The second page.");
        _game.Frames(30);
        foreach (var isLeft in new[] { false, true })
        {
            Assert.True(Scene.m_SimpleSyncManager.IsPaused());
            if (byKey)
            {
                PressBack();
            }
            else
            {
                _game.Tap(isLeft ? "Btn_OK_Page" : "Tap_Page");
            }
        }

        _game.Frames(30);
        Assert.Equal((1, false), (told, Scene.m_SimpleSyncManager.IsPaused()));
    }

    [Fact]
    public void A_press_highlights_exactly_the_units_it_will_tap()
    {
        UNIT_INFO[] cards = [.. new[] { 10, 17, 30 }.Select(AppManager.GameData.MakeUnitInfo)];
        var units = Array.ConvertAll(cards, card => Player.CmdAddStageUnit(card, new Vec2(0, -1)));
        units[2].m_TapReactionFlg = false;
        Until(() => units.All(unit => unit.IsExecTap()));

        var sign = OnScreen(Scene.ToInterface(TapSign.PlaceOf(units[0])));
        Press(sign);
        _game.Frames(2);
        Assert.Equal([true, true, false], units.Select(unit => Scene.m_UnitViews.Find(unit).m_Animator.GetBool("tap_execute")));

        Drag(sign);
        _game.Frames(15);
        Assert.Equal([1, 1, 0], units.Select(unit => unit.m_TapCount));
    }

    private static BattleSeat Seat(eGameMode type, params int[] units) =>
        new() { Type = type, Units = [.. units.Select(AppManager.GameData.MakeUnitInfo)] };

    private static Vector2 CardAt(int slot)
    {
        var card = ViewOf(slot);
        return OnScreen(new Vector2(card.Node.Position.X, card.Node.Position.Y));
    }

    /// <summary>Null before the cards are dealt.</summary>
    private static Battle_DeckUnit ViewOf(int slot) =>
        Scene.m_PlayerDeck.Node.AllBelow<Battle_DeckUnit>().FirstOrDefault(view => view.UnitInfo == Player.m_BattleDeck[slot]);

    private static Vector2 OnField(Vec2 pos) => OnScreen(Scene.ToInterface(pos));
}
