using System.Text.RegularExpressions;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The player has cleared the first chapter and reached the third episode of the second.</summary>
public sealed class StoryFaceTests : OfflineGameTests
{
    private static Menu_Story Face => World.Current.FindFirst<Menu_Story>();

    [Fact]
    public void A_newly_opened_chapter_is_shown_first_and_earlier_ones_stay_reachable()
    {
        AppPlayerPrefs.Data.m_StoryOpenMax = 1;
        OpenStory();
        Run(1);
        Assert.True(Face.IsMask);
        Until(() => !Face.IsMask);
        Assert.Equal("02", Face.m_Text_NumLarge.Text);

        Run(0.5);
        _game.Tap("Btn_Back");
        Assert.True(Face.IsMask);
        Until(() => !Face.IsMask);
        Assert.Equal(("01", 1), (Face.m_Text_NumLarge.Text, AppPlayerPrefs.Data.m_StoryChapter));
        Assert.Single(Face.m_NodePrefb.Children);

        Run(1);
        Drag(OnScreen(new(0.3f, 2)), OnScreen(new(0.3f, -1)));
        Assert.True(Face.IsMask);
        Until(() => !Face.IsMask);
        Assert.Equal("02", Face.m_Text_NumLarge.Text);

        Run(1);
        _game.Tap("Episode_1/Read");
        Until(() => Scene_Scenario.IsInstance && Scene_Scenario.Instance.IsStepExec);
    }

    [Fact]
    public void A_chapter_with_more_episodes_than_places_can_be_played_to_its_end()
    {
        OpenHome();
        M_STORY_BATTLE_LIST.Instance.GetList().Add(new M_STORY_BATTLE { m_Chapter = 2, m_Episode = 7, m_Title_EN = "The Seventh" });
        AppManager.UserData.m_T_STORY_BATTLE.m_EpisodeStateArray = [3, 3, 3, 3, 3, 3, 1, 0];
        Face.Setup();
        Home.SetupMenuTab(Scene_MenuCube.eMenu.STORY);
        Run(3);
        var page = Face.m_NodePrefb.GetBelow<Menu_StoryChapter>();
        Assert.Equal(("7", "The Seventh"), (page.m_Places[^1].m_Number.Text, page.m_Places[^1].m_Text_Title.Text));

        var (asked, rules) = ("", AppManager.Server.Rules);
        AppManager.Server.Rules = call =>
        {
            if (call.GetValueOrDefault(AppConfigParam.MODE) == "Episode")
            {
                asked = call[AppConfigParam.BTL_EPISODE];
                call[AppConfigParam.BTL_EPISODE] = "1";
            }

            return rules(call);
        };
        page.Click_Btn(page.m_Places.Length);
        Run(1);
        Assert.Equal("7", asked);
    }

    [Fact]
    public void A_quick_clear_shows_its_rewards_although_the_table_has_no_energy()
    {
        var window = OpenWindow<Menu_EpisodeWindow>(home => home.PopEpisodeWindow_QM(1, 1));
        M_ITEM_DICT.Instance.InitList([.. M_ITEM_DICT.Instance.GetDictionary().Values.Where(item => item.m_ItemID != ITEM_ID.ENERGY)]);
        window.Click_Energy(0);
        Run(1);
        _game.Tap("Btn_Yes");
        Until(() => _game.World.FindFirst<Battle_ResultRewardWindow>() is not null);
    }

    [Fact]
    public void Five_rewards_fit_into_an_episodes_window()
    {
        ChangeAnswers("Episode", data => Regex.Replace(
            data, """(?<=m_First(\w+)Json":")[^"]*""", list => list.Groups[1].Value == "ID" ? "[30,30,30,30,30]" : "[10,10,10,10,10]"));
        var row = OpenWindow<Menu_EpisodeWindow>(home => home.PopEpisodeWindow_QM(1, 1)).m_FirstClear.Node;
        var prizes = row.Children.Where(prize => prize.Active).ToArray();
        Assert.Equal(5, prizes.Length);
        Assert.All(prizes, prize => Assert.InRange(prize.Position.X - row.Position.X, -1.6f, 1.6f));
    }

    [Fact]
    public void Stories_without_a_picture_show_another()
    {
        OpenHome();
        ChangeAnswers("Story", data => data.Replace("\"m_BG\"", "\"m_Unknown\"", StringComparison.Ordinal));
        M_STORY_BATTLE_LIST.Instance.FindID(2, 0).m_BG = "";
        Face.Setup();
        Home.PopEpisodeWindow_QM(1, 1);
        Home.PopupCreate<Menu_EpisodeNX5Window>();
        Run(1);
        Assert.All(Face.m_NodePrefb.GetBelow<Menu_StoryChapter>().m_Views, view => Assert.NotNull(view.Sprite));
        Assert.NotNull(Home.GetPopupNode().GetBelow<Menu_EpisodeWindow>().m_BG.Sprite);
        Assert.NotNull(Home.GetPopupNode().GetBelow<Menu_EpisodeNX5Window>()._illust.Sprite);

        Scene_Scenario.SetScenarioEpisode(SERVER_TASK_SCENARIO.OwnStory, 1, 1, Scene_Scenario.WholeEpisode, "");
        Until(() => Scene_Scenario.IsInstance && Scene_Scenario.Instance.IsStepExec);
        Assert.NotNull(Assert.Single(Scene_Scenario.Instance.m_EventWindow.bg, layer => layer.Node.Active).mainTexture);
    }

    /// <summary>Some servers only note what was cleared.</summary>
    [Fact]
    public void The_next_episode_can_be_played_although_the_server_calls_it_locked()
    {
        OpenStory();
        ChangeAnswers("Episode", data => Regex.Replace(data, """(?<="m_EpisodeStateJson":"\[3,3,)1|(?<="m_StoryPoint":)\d+""", "0"));
        Home.PopEpisodeWindow_QM(2, 3);
        Run(1);
        Home.GetPopupNode().GetBelow<Menu_EpisodeWindow>().Click_Coin();
        Until(() => Scene_Scenario.IsInstance);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(99)]
    public void A_story_without_pages_is_skipped(int chapter)
    {
        OpenStory();
        Scene_Scenario.SetScenarioEpisode(SERVER_TASK_SCENARIO.OwnStory, chapter, 1, Scene_Scenario.WholeEpisode, "");
        Until(() => Scene_Scenario.IsInstance);
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
    }

    /// <summary>The page is complete before they are, and already waits for a tap.</summary>
    [Fact]
    public void Slow_letters_appear_in_full()
    {
        var text = new Node("text").Add<TextFX>();
        text.CommandText = "<s><animduration=2>abc</s>";
        text.CreateSprites();
        text.Play();
        text.Advance(3);
        Assert.All(text.Quads(1).ToArray(), letter => Assert.Equal(1, letter.Colour.A));
    }

    [Fact]
    public void Skipping_an_inserted_picture_keeps_the_one_before_it()
    {
        var window = OpenPages();
        window.textFX.CommandText = "<bgfadeduration=0.1,bgfade=castle>A<wait=2><insertimage id=bl>B";
        window.textFX.CreateSprites();
        window.textFX.Play();
        Run(0.5);
        window.textFX.Skip();
        Run(0.5);
        Assert.True(window.bg.Single(layer => layer.Node.Active).mainTexture == window.FindImage("castle"));
    }

    [Fact]
    public void Pictures_and_music_are_the_same_with_and_without_capitals()
    {
        var window = OpenPages();
        Assert.Equal("castle", window.FindImage("Castle")?.Name);

        window.PlayBGM("@BGM_title", 0, record: false);
        var music = window.soundNode.Find("PlayBGM");
        window.PlayBGM("@bgm_title", 0, record: false);
        Assert.True(music.IsAlive() && music.Name == "PlayBGM");
    }

    [Fact]
    public void Music_for_the_battle_ends_when_the_reader_turns_back_to_a_page_with_its_own()
    {
        OpenStory();
        Home.ClickStoryStart(2, 3, M_STORY_BATTLE_LIST.Instance.FindID(2, 3).m_StageID, 0);
        Until(() => Scene_Scenario.IsInstance && Scene_Scenario.Instance.IsStepExec);
        var window = Scene_Scenario.Instance.m_EventWindow;
        window.PlayBGMAudioManager("@BGM_battle_tale", 0, record: false);
        Assert.Equal("BGM_battle_tale", AppManager.Audio.GetNameBGM());
        window.PlayBGM("@BGM_story", 0, record: false);
        Assert.False(AppManager.Audio.IsPlayBGM());
    }

    [Fact]
    public void The_music_of_a_page_goes_on_for_readers_who_hurry_past_it()
    {
        var window = OpenPages();
        while (window.pageTextBox.Text != "5/8")
        {
            Run(0.5);
            _game.Tap("nextBtn");
            Run(0.1);
        }

        Assert.Equal("BGM_story_shadow", Music());
        _game.Tap("nextBtn");
        _game.Tap("nextBtn");
        Run(0.5);
        Assert.Equal(("7/8", "BGM_story"), (window.pageTextBox.Text, Music()));

        string Music() => window.soundNode.Part("PlayBGM").Get<SoundPlayer>().Clip.Name;
    }

    [Fact]
    public void A_page_may_begin_with_an_empty_line()
    {
        var window = OpenPages();
        Assert.True(Top("\nA") < Top("A"));

        float Top(string text) => ScenarioReader.Read(window.m_FrontTag + text, TextFX.Measure).Slots[0].ofs.Y;
    }

    [Fact]
    public void Looping_sounds_end_with_their_page()
    {
        var window = OpenPages();
        window.PlaySE("@units/se_un_fire", 1, loop: true);
        var sound = window.soundNode.Children[^1];
        Run(1);
        Assert.True(sound.IsAlive());
        _game.Tap("nextBtn");
        Run(1);
        Assert.False(sound.IsAlive());
    }

    [Theory]
    [InlineData("Btn_Yes", new[] { nameof(Menu_Profile_UnitWindow), nameof(Menu_EpisodeWindow) })]
    [InlineData("Btn_No", new[] { nameof(Menu_EpisodeWindow) })]
    public void After_losing_an_episode_the_player_gets_advice_and_a_retry(string answer, string[] windows)
    {
        OpenStory();
        Home.ClickStoryStart(2, 3, M_STORY_BATTLE_LIST.Instance.FindID(2, 3).m_StageID, 0);
        Skip();
        Until(() => Scene_Battle.IsInstance && Scene_Battle.Instance.m_State == Scene_Battle.eState.INTRO);

        // The last page's music rings on.
        Assert.NotNull(AppManager.Audio.Node.FindBelow<SoundPlay>());
        Until(() => Scene_Battle.Instance.m_State == Scene_Battle.eState.MAIN);
        var battle = Scene_Battle.Instance;
        battle.Context.SetResultWinner(eFieldSide.BACK);
        Until(() => battle.m_State == Scene_Battle.eState.RESULT_WAIT);
        _game.Tap("ScreenTap");
        Until(() => battle.m_Node_UI.FindBelow<Menu_MessagePopup>() is not null);
        Run(1);
        Assert.Contains("is ready for a", battle.m_Node_UI.GetBelow<Menu_MessagePopup>().m_Message.Text);
        _game.Tap(answer);
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        foreach (var window in windows)
        {
            Until(() => Home.Node.AllBelow<Menu_PopupWindowBase>().FirstOrDefault()?.GetType().Name == window);
            Run(1);
            Home.PopupNode_CloseAll();
        }
    }

    [Fact]
    public void The_last_page_has_a_close_button_instead_of_next()
    {
        OpenStory();
        Scene_Scenario.SetScenarioEpisode(SERVER_TASK_SCENARIO.OwnStory, 1, 1, Scene_Scenario.WholeEpisode, "");
        Until(() => Scene_Scenario.IsInstance && Scene_Scenario.Instance.IsStepExec);
        var pages = Scene_Scenario.Instance.m_EventWindow;
        while (!pages.closeBtn.Active)
        {
            Run(0.5);
            _game.Tap("nextBtn");
            Run(0.1);
        }

        // A double tap on the way on doesn't lead out.
        Assert.False(pages.nextBtn.Active);
        Drag(ShownNodes.Middle(pages.closeBtn)!.Value);
        Run(1);
        Assert.True(pages.IsAlive() && !pages.IsScenarioEnd());
        _game.Tap("closeBtn");
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
    }

    /// <summary>Whether the player may leave and page, whether pages turn by themselves, and the page after a while without taps.</summary>
    [Theory]
    [InlineData(true, false, "1")]
    [InlineData(false, false, "1")]
    [InlineData(false, true, "2")]
    public void Stories_can_do_without_buttons_and_taps(bool buttons, bool turns, string page)
    {
        Scene_Scenario.SetScenarioSkip(buttons);
        Scene_Scenario.Prepare(SERVER_TASK_SCENARIO.OwnStory, 1, 1, Scene_Scenario.WholeEpisode, "");
        _game.Open(nameof(AppManager.eScene.Scenario));
        Until(() => Scene_Scenario.Instance.IsStepExec);
        var pages = Scene_Scenario.Instance.m_EventWindow;
        pages.autoClick = turns;
        Until(() => pages.tapSprite.Active);
        Assert.All([pages.skipBtn, pages.prevBtn, pages.nextBtn], button => Assert.Equal(buttons, button.Active));
        Run(2.8);
        Assert.StartsWith("1/", pages.pageTextBox.Text);
        Run(0.7);
        Assert.StartsWith(page + "/", pages.pageTextBox.Text);
        Assert.True(UIEventWindow.IsEnablePageSkip && UIEventWindow.IsEnablePagePrev && UIEventWindow.IsEnablePageNext);
    }

    [Fact]
    public void Episodes_frame_their_battles_and_each_win_opens_the_next_episode_or_chapter()
    {
        OpenStory();
        for (var episode = 3; episode <= 5; episode++)
        {
            Until(() => !Face.IsMask);
            Run(4);
            _game.Tap($"Episode_{episode}/Body/Plate");
            Run(1);
            _game.Tap("coin_button");
            Skip();
            Until(() => Scene_Battle.IsInstance && Scene_Battle.Instance.m_State == Scene_Battle.eState.MAIN);
            Assert.Equal("The Red King", Scene_Battle.Instance.Plan.Seats[1].Name);
            Win(Scene_Battle.Instance.Context);
            Skip();
            Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        }

        Assert.Equal(3, AppManager.UserData.m_T_STORY_BATTLE.m_Chapter);
        Until(() => Face.m_Text_NumLarge.Text == "02");
        Until(() => Face.m_Text_NumLarge.Text == "03" && !Face.IsMask);
    }

    [Fact]
    public void A_locked_episode_says_how_to_unlock_it()
    {
        OpenStory();
        Until(() => !Face.IsMask);
        Run(4);
        _game.Tap("Episode_4/Body/Plate");
        Run(1);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesStory_Later"), Home.GetPopupNode().GetBelow<Menu_MessagePopup>().m_Message.Text);
        Assert.Null(Home.GetPopupNode().FindBelow<Menu_EpisodeWindow>());
    }

    [Fact]
    public void A_complete_episode_can_be_cleared_at_once()
    {
        var window = OpenWindow<Menu_EpisodeWindow>(home => home.PopEpisodeWindow_QM(2, 1));
        var energy = AppManager.UserData.GetEnergy();
        _game.Tap("energy_button");
        Run(1);
        _game.Tap("Btn_Yes");
        Run(1);
        Until(AppManager.Server.IsTaskEnd);
        Assert.Equal(energy - 4, AppManager.UserData.GetEnergy());
        Assert.Equal($"{energy - 4}", window.m_EnergyButtons[0].m_Have.Text);
        Assert.NotNull(World.Current.FindFirst<Battle_ResultRewardWindow>());
    }

    [Fact]
    public void The_crossovers_final_battle_leads_back_to_its_list()
    {
        _game.Ask("Story/NX5Clear", [new(AppConfigParam.NUM, "3")]);
        OpenWindow<Menu_EpisodeNX5Window>(home => home.PopEpisodeWindow_NX5());
        _game.Tap("Fight");
        Until(() => Scene_Battle.IsInstance && Scene_Battle.Instance.IsStepExec);
        Assert.Equal((eBattleType.EVENT_DURN, 1), (Scene_Battle.Instance.Plan.BattleType, Scene_Battle.Instance.Plan.Bosses.Length));

        Scene_Battle.Instance.End();
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        Run(1);
        Assert.NotNull(Home.GetPopupNode().FindBelow<Menu_EpisodeNX5Window>());
    }

    private void OpenStory()
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.STORY);
        OpenHome();
    }

    private UIEventWindow OpenPages()
    {
        OpenStory();
        Scene_Scenario.SetScenarioEpisode(SERVER_TASK_SCENARIO.OwnStory, 1, 1, Scene_Scenario.WholeEpisode, "");
        Until(() => Scene_Scenario.IsInstance && Scene_Scenario.Instance.IsStepExec);
        return Scene_Scenario.Instance.m_EventWindow;
    }

    /// <summary>A character speaks first, and the server rejects a win that comes too early.</summary>
    private void Win(BattleContext battle)
    {
        Until(() => battle.IsSerifExec);
        var moment = battle.Ticks;
        Run(2);
        Assert.Equal(moment, battle.Ticks);
        Until(() =>
        {
            Drag(OnScreen(default));
            return battle.SyncGetTimer() > 21;
        });
        foreach (var foe in battle.BackTeam.GetBattleUnitList().ToArray().Where(unit => unit.IsKing || unit.IsBoss))
        {
            foe.SetForceDamage((int)foe.m_HpNow + 1, HitFlags.Ordinary, force: true);
        }

        Until(() =>
        {
            Drag(OnScreen(new(0, -3)));
            return Scene_Scenario.IsInstance;
        });
    }

    private void Skip()
    {
        Until(() => Scene_Scenario.IsInstance && Scene_Scenario.Instance.IsStepExec);
        _game.Tap("skipBtn");
    }
}
