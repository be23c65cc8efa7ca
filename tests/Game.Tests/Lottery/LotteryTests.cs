using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The capsule fair, from opening it to the new unit.</summary>
public sealed class LotteryTests : OfflineGameTests
{
    private static Menu_GachaPopupWindow Page => Home.GetPopupNode().FindBelow<Menu_GachaPopupWindow>();

    private static Menu_GachaResultWindow Draw => Home.GetPopupNode().FindBelow<Menu_GachaResultWindow>();

    [Fact]
    public void A_lottery_is_marked_new_until_opened()
    {
        OpenFair();
        Assert.Equal([100002, 800001, 3, 4, 200005], Booths().Select(booth => int.Parse(booth.Node.Name["Booth_".Length..])));
        Assert.NotNull(Home.TagFind_GetActive("BATCH_SHOP_GACHA"));

        // The player has drawn stamp capsules before.
        Assert.Equal([true, true, false, true, true], Booths().Select(booth => booth.m_Node_New.Active));
        foreach (var booth in Booths())
        {
            booth.Click();
            Run(0.5);
            Assert.False(booth.m_Node_New.Active);
            PressBack();
            Run(0.5);
            Assert.Null(Page);
        }

        Assert.Null(Home.TagFind_GetActive("BATCH_SHOP_GACHA"));
        OpenFair();
        Assert.All(Booths(), booth => Assert.False(booth.m_Node_New.Active));
    }

    /// <param name="hasStamp">The stamp capsules' next stamp brings gems.</param>
    [Theory]
    [InlineData("Booth_800001", "Turn_1", false, false)]
    [InlineData("Booth_800001", "Turn_1", false, true)]
    [InlineData("Booth_3", "Turn_0", true, false)]
    [InlineData("Booth_3", "Turn_0", true, true)]
    public void After_quitting_in_a_draw_or_losing_its_answer_the_result_is_shown_once_at_home(
        string booth, string turn, bool hasStamp, bool isAnswerLost)
    {
        OpenFair();
        _game.Tap(booth);
        Run(0.5);
        _game.Tap(turn);
        Run(0.5);
        if (isAnswerLost)
        {
            LoseAnswers(() => _game.Tap("Btn_Yes"));
        }
        else
        {
            _game.Tap("Btn_Yes");
            Until(() => Draw is not null);
        }

        AppPlayerPrefs.LoadData();
        OpenHome();
        Battle_ResultRewardWindow contents = null;
        Until(() => (contents = _game.World.FindFirst<Battle_ResultRewardWindow>()) is not null);
        var told = new HashSet<string>();
        Until(() =>
        {
            if (contents.IsAlive())
            {
                told.UnionWith(contents.Node.AllBelow<Battle_ResultRewardContent>().Select(content => content.m_TextName.Text));
                contents.ClickOk();
            }

            return !contents.IsAlive() && !Home.IsHeld;
        });
        Assert.Equal(hasStamp, told.Contains("Gems"));
        Assert.Equal("", AppPlayerPrefs.Data.m_UnseenDraw);
        OpenHome();
        Run(2);
        Assert.Null(_game.World.FindFirst<Battle_ResultRewardWindow>());
    }

    [Fact]
    public void A_draw_asks_pays_shows_its_prizes_and_is_repeatable()
    {
        OpenFair();
        var energy = AppManager.UserData.GetEnergy();
        var copies = Copies();
        Buy("Turn_1");
        Until(() => Draw is not null);

        // The player has received everything before the first picture of it.
        Assert.Equal(energy - 540, AppManager.UserData.GetEnergy());
        Assert.True(Copies() > copies);
        TapThrough();
        AssertIconsMatchOwnedUnits();
        Assert.True(Draw.m_Btn_Ok.Active);
        Assert.Equal("x540", Draw.m_Btn_Repert.m_Price.Text);
        _game.Tap("Btn_Again");
        Run(0.5);
        _game.Tap("Btn_Yes");
        Until(() => !Draw.m_Btn_Node.Active);
        Assert.Equal(energy - 1080, AppManager.UserData.GetEnergy());
        TapThrough();
        AssertIconsMatchOwnedUnits();
        var canRepeat = AppManager.UserData.GetEnergy() >= 540;
        Assert.Equal(!canRepeat, Draw.m_Btn_Ok_Single.Active);
        _game.Tap(canRepeat ? "Btn_Ok" : "Btn_Ok_Single");
        Run(1);
        Assert.Null(Draw);
        Assert.NotNull(Page);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_result_of_a_draw_glows_for_players_with_screen_effects(bool isOn)
    {
        AppPlayerPrefs.Data.m_Option_PostEffect = isOn;
        OpenFair();
        var windows = Home.Node.AllBelow<Camera>().Single(camera => camera.Sees(Home.GetPopupNode().Layer));
        Buy("Turn_0");
        Until(() => Draw is not null);
        Assert.Equal(0, windows.Bloom);
        TapThrough();
        Assert.Equal(isOn, windows.Bloom > 0);
        _game.Tap("Btn_Ok");
        Run(1);
        Assert.Equal(0, windows.Bloom);
    }

    [Fact]
    public void Players_in_a_hurry_still_see_which_unit_turns_into_items()
    {
        const int acornScouts = 41;
        M_REWARD_APPLY capsule = null;
        _game.ComeAs(null, hoursLater: 0, (player, _) =>
        {
            player.Data.FindHaveUnitID(acornScouts).m_ClassID = 5;
            capsule = Server.Rewards.GrantUnit(player, acornScouts, 3);
        });
        OpenHome();
        var result = Home.PopupCreate<Menu_GachaResultWindow>().m_Result;
        var course = result.Run(result.Play([capsule]));
        var frames = new int[3];
        Until(() =>
        {
            result.ClickTap();
            foreach (var icon in result.Node.AllBelow<Menu_GachaResultIcon>())
            {
                frames[icon.Copy.Number - 1] += icon.Node.GetBelow<Menu_IconCommon>().m_Node_Unit.ActiveInTree ? 1 : 0;
            }

            return !course.IsRunning;
        });
        Assert.True(frames[0] > 3 && frames[1] < 3 && frames[2] < 3);
    }

    [Fact]
    public void The_music_returns_while_the_prizes_are_still_arriving()
    {
        OpenFair();
        Buy("Turn_1");
        Until(() => Draw is not null);
        Until(() =>
        {
            TapOnce();
            return Draw.m_Result.Node.Active;
        });
        Until(() => !AppManager.Audio.IsPlayJingle());
        Run(0.1);
        Assert.Equal((true, false), (AppManager.Audio.IsPlayBGM(), Draw.m_Btn_Node.Active));
    }

    [Fact]
    public void A_draw_is_shown_when_the_answer_has_no_lottery_and_the_table_no_energy()
    {
        OpenFair();
        M_ITEM_DICT.Instance.InitList([.. M_ITEM_DICT.Instance.GetDictionary().Values.Where(item => item.m_ItemID != ITEM_ID.ENERGY)]);
        ChangeAnswers("Buy", data => data.Replace("\"m_GachaData\"", "\"m_Unknown\"", StringComparison.Ordinal));
        Buy("Turn_0");
        Until(() => Draw is not null);
        TapThrough();
        _game.Tap("Btn_Ok");
        Run(1);
        Assert.NotNull(Page);
    }

    /// <param name="hours">Until the machine is left: midnight and the start of a day change the offers in the meantime.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(12)]
    [InlineData(16)]
    public void A_lottery_without_more_draws_closes_its_booth(double hours)
    {
        OpenFair();
        Booths().Single(booth => booth.Node.Name == "Booth_200005").Click();
        Run(0.5);
        _game.Tap("Turn_0");
        for (var draws = 1; draws <= 3; draws++)
        {
            Run(0.5);
            _game.Tap("Btn_Yes");
            Until(() => Draw is not null && !Draw.m_Btn_Node.Active);
            TapThrough();
            if (draws < 3)
            {
                _game.Tap("Btn_Again");
            }
        }

        _game.Sleep(hours);
        _game.Tap("Btn_Ok_Single");
        Run(0.3);
        Assert.Null(Page);
        Assert.True(AppManager.Instance.IsClickMask());
        Until(() => !AppManager.Instance.IsClickMask());
        Assert.DoesNotContain(Booths(), booth => booth.Node.Name == "Booth_200005");
    }

    [Fact]
    public void Drop_rates_need_no_names_of_classes()
    {
        OpenFair();
        M_CLASS_LIST.Instance.InitList([]);
        _game.Tap("Booth_800001");
        Run(0.5);
        Page.ClickProbability();
        Run(1);
        Assert.True(Home.GetPopupNode().GetBelow<Menu_GachaProbabilityPopup>().m_List.Node.AllBelow<Menu_GachaRateRow>().Count(row => row.Node.Active) > 2);
    }

    [Fact]
    public void After_leaving_a_machine_nothing_is_drawn()
    {
        OpenFair();
        _game.Tap("Booth_800001");
        Run(0.5);
        var page = Page;
        page.Click_DetailReturn();
        page.ClickPrice(0);
        Run(0.5);
        Assert.Empty(Home.GetPopupNode().Children);
        Assert.False(AppManager.Instance.IsPopupMessage());
    }

    [Fact]
    public void Tapping_booths_hastily_opens_only_the_first_machine_and_draws_nothing()
    {
        OpenFair();
        var places = _game.World.Taps.FindClickable();
        foreach (var name in new[] { "Booth_4", "Booth_100002", "Booth_4" })
        {
            Drag(places.First(one => one.Key.Node.Name == name).Value);
        }

        Run(1);
        Assert.Same(Page.Node, Assert.Single(Home.GetPopupNode().Children));
        Assert.True(Booths()[0].m_Node_New.Active);
    }

    [Fact]
    public void A_machine_that_closes_while_it_is_open_takes_no_payment()
    {
        OpenFair();
        _game.Tap("Booth_100002");
        Run(0.5);
        _game.Tap("Turn_0");
        Run(0.5);
        var (energy, now) = (AppManager.UserData.GetEnergy(), RecordContext.Now);
        RecordContext.Now = () => now().AddDays(70);
        _game.Tap("Btn_Yes");
        Run(1.5);
        Assert.Equal((null, energy), (Draw, AppManager.UserData.GetEnergy()));
        Assert.All(Page.m_Turns.Where(turn => turn.Node.Active), turn => Assert.False(turn.m_Image.TakesTaps));
        Assert.Equal("Closed", Home.GetPopupNode().GetBelow<Menu_MessagePopup>().m_Message.Text);
    }

    [Fact]
    public void A_machine_for_stamps_without_cards_shows_its_units()
    {
        ChangeAnswers("List", data => data.Replace("\"m_GachaStamp\"", "\"m_Unknown\"", StringComparison.Ordinal));
        OpenFair();
        _game.Tap("Booth_3");
        Run(0.5);
        Assert.Equal((true, false), (Page.m_Normal.m_PopPict.Node.ActiveInTree, Page.m_Stamp.Node.Active));
    }

    [Fact]
    public void A_booth_without_a_picture_bears_its_name()
    {
        ChangeAnswers("List", data => data.Replace("\"m_GachaID\":3,", "\"m_GachaID\":53,", StringComparison.Ordinal));
        OpenFair();
        var booth = Assert.Single(Booths(), booth => booth.m_Node_Title.Active);
        Assert.Equal(("Booth_53", "Stamp Capsules"), (booth.Node.Name, booth.m_TextTitle.Text));
        _game.Tap("Booth_53");
        Run(0.5);
        Assert.NotNull(Page);
    }

    [Fact]
    public void The_headers_energy_leads_from_a_machine_to_the_stall()
    {
        OpenFair();
        _game.Tap("Booth_800001");
        Run(0.5);
        Home.Click_Shortcut_Energy();
        Until(() => Home.GetPopupNode().FindBelow<Menu_ShopListWindow>()?.IsOpenEnd() == true);
        Assert.Equal((false, Scene_MenuCube.eMenu.SHOP), (Page.IsAlive(), Home.GetCurrentMenu()));
    }

    [Fact]
    public void A_stamp_shows_both_used_and_surplus_copies()
    {
        const int quill = 30001;
        OpenFair();
        var lottery = new GACHA_DATA { m_T_BLOCK = new T_BLOCK { m_Reference = 1 } };
        var card = new M_GACHA_STAMP { m_ApplyTypeArray = [eApplyType.UNIT], m_ApplyIDArray = [20], m_ApplyNumArray = [3] };
        var copies = new M_REWARD_APPLY
        {
            m_ApplyType = eApplyType.ITEM, m_ApplyID = quill, m_ApplyNum = 1,
            m_BindData = new M_BIND_DATA { m_M_ITEM = M_ITEM_DICT.Instance.Find(quill) },
            m_Clone = new M_REWARD_CLONE
            {
                m_ApplyType = eApplyType.UNIT, m_ApplyID = 20, m_ApplyNum = 3, m_PlusOverlap = 2, m_PlusItem = 1,
                m_BindData = new M_BIND_DATA
                {
                    m_T_UNIT = new T_UNIT_DATA { m_UnitID = 20, m_ClassID = 4 }, m_M_UNIT_PARAM = M_UNIT_PARAM_DICT.Instance.Find(20),
                },
            },
        };
        var stamp = Home.PopupCreate<Menu_GachaStampResult>();
        var told = new List<string>();
        var course = stamp.Run(stamp.Play(lottery, [card], [copies]));
        Until(() =>
        {
            told.Add(stamp.m_ItemNode.Active ? stamp.m_TextName.Text : "");
            stamp.ClickTap();
            return !course.IsRunning;
        });
        Assert.Equal(2, told.Where(text => text != "").Distinct().Count());
    }

    [Fact]
    public void A_tap_on_a_stamps_reward_explains_it()
    {
        OpenFair();
        var card = new M_GACHA_STAMP { m_ApplyTypeArray = [eApplyType.ITEM], m_ApplyIDArray = [ITEM_ID.COIN], m_ApplyNumArray = [1] };
        var stamp = Home.PopupCreate<Menu_GachaResultWindow>().m_StampResult;
        stamp.Run(stamp.Play(
            new GACHA_DATA { m_T_BLOCK = new T_BLOCK { m_Reference = 1 } }, [card], [Server.Rewards.Show(eApplyType.ITEM, ITEM_ID.COIN, 1)]));
        Until(() => stamp.m_ItemNode.ActiveInTree);
        Run(1);
        _game.Tap("Reward/Battle_ResultRewardContent/Body/Icon/Menu_IconCommon");
        Run(0.5);
        Assert.Equal((true, true), (AppManager.GetHelpWindow.Active, stamp.m_ItemNode.ActiveInTree));
    }

    [Fact]
    public void An_emblem_comes_out_of_its_capsule()
    {
        OpenHome();
        var reveal = Menu_GachaUnit.Create(Home.GetPopupNode(), Server.Rewards.Show(eApplyType.EMBLEM, 4, 1), rewardMode: false);
        Assert.Equal(AppManager.Resource.LoadEmblemIcon(4), reveal.m_Figures[0].Sprite);
    }

    [Fact]
    public void A_hurried_capsule_falls_silent()
    {
        OpenHome();
        var reveal = Menu_GachaUnit.Create(Home.GetPopupNode(), Server.Rewards.Show(eApplyType.UNIT, 20, 1), rewardMode: false);
        var sound = AppManager.Audio.m_Audio[(int)eAudio.AUDIO_SE];
        Until(() => sound is { IsPlaying: true, Clip.Name: "SE_capsule_open" });
        reveal.SetAnimSkip();
        Until(() => reveal.m_Animator.State().Name == "land");
        Run(0.1);
        Assert.False(sound.IsPlaying);
    }

    [Fact]
    public void A_unit_lands_only_once_however_often_the_player_taps()
    {
        OpenHome();
        var reveal = Menu_GachaUnit.Create(Home.GetPopupNode(), Server.Rewards.Show(eApplyType.UNIT, 20, 1), rewardMode: false);
        Until(() => reveal.m_Animator.State().Name == "land");
        reveal.SetAnimSkip();
        Until(() => reveal.IsAnimLoop);
        Run(0.2);
        Assert.True(reveal.IsAnimLoop);
    }

    [Fact]
    public void A_stamp_card_shows_ten_rewards_and_takes_more_stamps()
    {
        OpenFair();
        var card = new M_GACHA_STAMP
        {
            m_ApplyTypeArray = [.. Enumerable.Repeat(eApplyType.ITEM, 14)],
            m_ApplyIDArray = [.. Enumerable.Repeat(ITEM_ID.COIN, 14)],
            m_ApplyNumArray = new int[14],
        };
        var stamp = Home.PopupCreate<Menu_GachaStampResult>();
        var course = stamp.Run(stamp.Play(new GACHA_DATA { m_T_BLOCK = new T_BLOCK { m_Reference = 12 } }, [card], []));
        Run(1);
        Assert.Equal(10, stamp.m_StampCard.Node.AllBelow<Menu_GachaStampPlace>().Count(place => place.Node.Active));
        Until(() =>
        {
            stamp.ClickTap();
            return !course.IsRunning;
        });
    }

    [Fact]
    public void Hurrying_one_stamp_leaves_the_next_one_its_time()
    {
        OpenFair();
        var card = new M_GACHA_STAMP { m_ApplyTypeArray = [eApplyType.ITEM], m_ApplyIDArray = [ITEM_ID.COIN], m_ApplyNumArray = [1] };
        var stamp = Home.PopupCreate<Menu_GachaStampResult>();
        var course = Play();
        Until(() =>
        {
            stamp.ClickTap();
            return !course.IsRunning;
        });
        Assert.NotEqual(1, stamp.m_Animator.Speed);
        Play();
        Assert.Equal(1, stamp.m_Animator.Speed);

        Routine Play() => stamp.Run(stamp.Play(new GACHA_DATA { m_T_BLOCK = new T_BLOCK { m_Reference = 1 } }, [card], []));
    }

    [Fact]
    public void Behind_a_stamp_card_with_many_units_stand_others_each_time()
    {
        OpenFair();
        _game.Tap("Booth_3");
        Run(0.5);
        var card = new M_GACHA_STAMP
        {
            m_ApplyTypeArray = [eApplyType.UNIT, eApplyType.UNIT, eApplyType.UNIT], m_ApplyIDArray = [20, 41, 48], m_ApplyNumArray = [1, 1, 1],
        };
        var shown = new HashSet<Sprite>();
        for (var i = 0; i < 50; i++)
        {
            Page.m_Stamp.Setup(new GACHA_DETAIL { m_GachaStamp = [card] });
            shown.Add(Page.m_Stamp.m_Picts[1].Sprite);
        }

        Assert.Equal(3, shown.Count);
    }

    [Fact]
    public void An_unaffordable_draw_names_what_is_missing()
    {
        OpenFair();
        AppManager.UserData.FindHaveItemID(ITEM_ID.EXCHANGE_TICKET).m_Num = 0;
        Booths()[3].Click();
        Run(0.5);
        _game.Tap("Turn_0");
        Run(0.5);
        _game.Tap("Btn_Yes");
        Run(1);
        var lack = Home.GetPopupNode().FindBelow<Menu_LackWarningWindow>();
        Assert.Equal(("Exchange ticket", "x1"), (lack.m_NameText.Text, lack.m_ItemCount.Text));
        Assert.Null(Draw);
    }

    private static List<Menu_GachaContent> Booths() => [.. Home.Node.AllBelow<Menu_GachaContent>().Where(booth => booth.Node.Active)];

    /// <summary>Checks that the icons, after all copies were counted, match the server's state of the units.</summary>
    private static void AssertIconsMatchOwnedUnits()
    {
        var icons = Draw.Node.AllBelow<Menu_GachaResultIcon>().Where(icon => icon.Node.Active && !icon.Copy.IsItem).ToList();
        Assert.NotEmpty(icons);
        Assert.All(icons, icon =>
        {
            var shown = icon.Node.GetBelow<Menu_IconCommon>().m_UnitInfo.Data;
            var owned = AppManager.UserData.FindHaveUnitID(shown.m_UnitID);
            Assert.Equal((owned.m_ClassID, owned.m_Overlap), (shown.m_ClassID, shown.m_Overlap));
        });
    }

    private static int Copies() => AppManager.UserData.m_T_UNIT.Sum(unit => unit.m_Overlap + (unit.m_ClassID * 100) + 1);

    private void OpenFair()
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.GACHA);
        OpenHome();
        Until(() => Booths().Count > 0);
    }

    /// <summary>Draws at the machine that is always open.</summary>
    private void Buy(string turn)
    {
        _game.Tap("Booth_800001");
        Run(0.5);
        _game.Tap(turn);
        Run(0.5);
        _game.Tap("Btn_Yes");
    }

    /// <summary>Taps like an impatient player until there are buttons to press.</summary>
    private void TapThrough() => Until(() =>
    {
        TapOnce();
        return Draw.m_Btn_Node.Active;
    });

    private static void TapOnce()
    {
        foreach (var act in Home.GetPopupNode().AllBelow<Ceremony>().Where(act => act.Node.ActiveInTree))
        {
            act.ClickTap();
        }

        foreach (var classUp in AppManager.GetPopupNode.AllBelow<Menu_AutoClassUpWindow>())
        {
            classUp.ClickScreenTap();
        }
    }
}
