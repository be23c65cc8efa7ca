using System.Numerics;
using System.Text;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>A new player at home, who reads the texts and taps whatever is highlighted.</summary>
public sealed class FirstStepsTests : OfflineGameTests
{
    /// <summary>Twice the duration of the longest step.</summary>
    private const int PatienceForStep = 300;

    private static Menu_Tutorial Lesson => Scene_MenuCube.IsInstance ? Home.Node.FindBelow<Menu_Tutorial>() : null;

    private static eTutorial Stage => (eTutorial)AppManager.UserData.m_T_USER_PROFILE.m_TutorialFlag;

    [Fact]
    public void The_whole_tutorial_ends_in_an_unlocked_home()
    {
        Begin(eTutorial.START);
        FollowWhile(() => Stage != eTutorial.END);
        Run(1);

        Assert.Null(Lesson);
        Assert.Equal("Popups", Home.GetPopupNode().Name);
    }

    [Theory]
    [InlineData(eTutorial.DECK, eTutorial.BATTLE_1)]
    [InlineData(eTutorial.CAPUSEL, eTutorial.CAPUSEL)]
    [InlineData(eTutorial.STEPUP, eTutorial.BATTLE_3)]
    [InlineData(eTutorial.SKILLUP_REWARD, eTutorial.SKILLUP)]
    [InlineData(eTutorial.CLASSUP_REWARD, eTutorial.CLASSUP_END)]
    [InlineData((eTutorial)33, eTutorial.END)]
    public void A_returning_player_resumes_at_the_same_stage(eTutorial stage, eTutorial next)
    {
        Begin(stage);
        if (stage != next)
        {
            FollowWhile(() => Stage != next);
        }

        Assert.Equal(next, Stage);
    }

    [Theory]
    [InlineData(eTutorial.SKILLUP_REWARD, eTutorial.SKILLUP, eTutorial.CLASSUP_REWARD)]
    [InlineData(eTutorial.CLASSUP_REWARD, eTutorial.CLASSUP, eTutorial.CLASSUP_END)]
    public void Whoever_leaves_with_a_lessons_reward_uses_it_on_returning(eTutorial reward, eTutorial lesson, eTutorial next)
    {
        Begin(reward);
        FollowWhile(() => Stage != lesson);
        OpenHome();
        FollowWhile(() => Stage != next);
    }

    /// <summary>Other servers may give beginners less than a whole deck.</summary>
    [Fact]
    public void Lessons_need_no_whole_deck()
    {
        _game.ComeAs(eTutorial.CLASSUP_REWARD, 0, (player, _) => player.Data.m_T_DECK[0].m_UnitIDJson = "[10,17,37,0,0,0,0,0]");
        OpenHome();
        FollowWhile(() => Stage != eTutorial.CLASSUP_END);
    }

    [Fact]
    public void Lessons_can_be_skipped_and_unlock_the_home()
    {
        Begin(eTutorial.STEPUP);
        Skip();
        Run(1);

        Assert.Null(Lesson);
    }

    [Fact]
    public void Guests_with_older_pictures_are_also_led_to_the_story()
    {
        AssetBundleSystemUtility.BootFolder = Path.Combine(Folders.Packaged, "..", "bundles");
        try
        {
            ServeOtherStickers();
            Begin(eTutorial.STEPUP);
            AppManager.Instance.ReStart();
            Until(() => Scene_LoginTitle.IsInstance && Scene_LoginTitle.Instance.m_Btn_Nodes[0].ActiveInTree);
            Scene_LoginTitle.Instance.TapStart();
            Until(AppManager.Instance.IsPopupMessage);
            Run(1);
            _game.Tap("Btn_OK_Page");
            Until(() => Lesson is not null && Home.IsStepExec);
            Run(1);
            Assert.False(AssetBundleSystem.IsComplete());

            Skip();
            Until(() => AssetBundleSystem.IsComplete() && Scene_MenuCube.IsInstance && Home.IsStepExec);
            Run(1);
            Assert.Equal((int)Scene_MenuCube.eMenu.STORY, Home.Cube.Current);
        }
        finally
        {
            AssetBundleSystemUtility.BootFolder = null;
        }
    }

    [Fact]
    public void Of_a_repeated_battle_only_the_last_attempt_counts()
    {
        Begin(eTutorial.BATTLE_1);
        FollowWhile(() => !Scene_Battle.IsInstance);
        Until(() => Scene_Battle.Instance.m_State == Scene_Battle.eState.MAIN);
        Finish(loser: 0);
        _game.Tap("Btn_Left");
        Until(() => Scene_Battle.Instance.m_State == Scene_Battle.eState.MAIN);
        Finish(loser: 1);
        _game.Tap("Btn_Right");
        Until(() => Stage == eTutorial.CAPUSEL);

        var battles = AppManager.UserData.GetBattleData(eBattleType.TUTORIAL);
        Assert.Equal((1, 0), (battles.m_Win, battles.m_Lose));

        void Finish(int loser)
        {
            Scene_Battle.Instance.Context.Players[loser].GetKing().Kill();
            Until(() => Scene_Battle.Instance.m_State == Scene_Battle.eState.RESULT_WAIT);
            _game.Tap("ScreenTap");
            Until(AppManager.Instance.IsPopupMessage);
            Run(1);
        }
    }

    /// <summary>Lets the server offer emblems under the name of the stickers.</summary>
    private static void ServeOtherStickers()
    {
        var files = Web.Files;
        Web.Files = address =>
        {
            var file = files(new Uri(address.AbsoluteUri.Replace("/stamp.", "/emblem.")));
            if (!address.AbsolutePath.EndsWith(BundleCatalogue.FileName, StringComparison.Ordinal))
            {
                return file;
            }

            var lines = Encoding.ASCII.GetString(file).Split('\n');
            var emblems = Array.Find(lines, line => line.StartsWith("emblem,", StringComparison.Ordinal));
            return Encoding.ASCII.GetBytes(string.Join('\n', lines.Select(line => line.StartsWith("stamp,", StringComparison.Ordinal)
                ? emblems.Replace("emblem,", "stamp,")
                : line)));
        };
    }

    private void Skip()
    {
        _game.Tap("SkipBtnMenuCube");
        Run(1);
        _game.Tap("Btn_GiveUp");
        Until(() => Stage == eTutorial.FINISH && Lesson?.m_Step == Menu_Tutorial.eStep.FINISH_MESS_01);
        FollowWhile(() => Stage != eTutorial.END);
    }

    private void Begin(eTutorial stage)
    {
        _game.ComeAsBeginner(stage);
        OpenHome();
    }

    private void FollowWhile(Func<bool> condition)
    {
        var (last, frames) = (Menu_Tutorial.eStep.NONE, 0);
        while (condition())
        {
            if (Lesson is { IsRunning: true } lesson)
            {
                (last, frames) = lesson.m_Step == last ? (last, frames + 1) : (lesson.m_Step, 0);
                Assert.True(frames < PatienceForStep, $"{last} never ends.");
                Follow(lesson);
            }
            else if (Scene_Battle.IsInstance)
            {
                SkipBattle();
            }
            else
            {
                Until(() => !condition() || Lesson?.IsRunning == true || Scene_Battle.IsInstance);
            }

            _game.Frames(2);
        }
    }

    private void Follow(Menu_Tutorial lesson)
    {
        if (lesson.Node.Get<Menu_TutorialCommon>().m_EventGuide is not { } guide)
        {
            return;
        }

        guide.HISO_MESSAGE_Click();
        if (lesson.m_ListObj.Active)
        {
            Drag(PlaceOf(lesson.m_ListObj), PlaceOf(lesson.m_DeckObj));
        }
        else if (guide.m_Touch.ActiveInTree)
        {
            Drag(PlaceOf(guide.m_Touch));
        }
        else if (!guide.m_SkipBtnMenuCube.Active)
        {
            // Rewards and a new class continue with a tap anywhere.
            Drag(OnScreen(new Vector2(0, -4)));
        }
    }

    private void SkipBattle()
    {
        Until(() => Scene_Battle.Instance.m_State == Scene_Battle.eState.MAIN);
        _game.Tap("SkipBtn");
        Run(1);
        _game.Tap("Btn_GiveUp");
        Until(() => Scene_Battle.Instance.m_State == Scene_Battle.eState.RESULT_WAIT);
        _game.Tap("ScreenTap");
        Until(() => Scene_MenuCube.IsInstance);
    }

    private static Vector2 PlaceOf(Node node) => OnScreen(new Vector2(node.Position.X, node.Position.Y));
}
