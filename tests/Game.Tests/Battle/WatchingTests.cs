using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>Spectators of a battle.</summary>
public sealed class WatchingTests : OfflineGameTests
{
    private static Scene_Battle Scene => Scene_Battle.Instance;

    [Fact]
    public void A_late_spectator_sees_the_battle_to_its_end()
    {
        var battle = new BattleNextDoor(_game, PracticeBattle.Make("type=ARENA"));
        battle.Visit(_game, seconds: 20);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesCom_ProgressStatus"), AppManager.Instance.m_Text_Message.Node.Get<Label>().Text);
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        Assert.DoesNotContain(Scene.m_Sounds.Node.Children, sound => sound.Name == nameof(eBTSEID.SE_BT_skill_generate_flash));
        Run(5);
        Assert.InRange(battle.Context.Ticks - Scene.Context.Ticks, -15, 15);

        battle.IsHeld = true;
        Run(1);
        while (battle.Context.Ticks < Scene.Context.Ticks)
        {
            battle.Step();
        }

        Assert.Null(BattleDifference.Find(battle.Context, Scene.Context));
        battle.IsHeld = false;

        var hasComputerSpoken = false;
        Until(() =>
        {
            hasComputerSpoken |= Scene.m_Node_Chat.FindBelow<Battle_StampChat>() is not null;
            return Scene.m_State == Scene_Battle.eState.RESULT_WAIT;
        });
        Assert.True(hasComputerSpoken);
        var winner = Scene.Context.m_WinnerPlayerSide;
        Assert.Equal(battle.Context.m_WinnerPlayerSide, winner);
        var name = Scene.Plan.Seats[Scene.Context.TeamOf(winner).GetTeamLeader().m_PlayerNo].Name;
        var title = Scene.m_Node_UI.FindDeep("Title");
        Assert.Equal([$"{name} wins!"], title.AllBelow<Label>().Where(label => label.Node.ActiveInTree && label.Text != "").Select(label => label.Text));
        _game.Tap("ScreenTap");
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
    }

    [Fact]
    public void A_late_spectator_isnt_told_of_a_time_that_has_passed()
    {
        var battle = new BattleNextDoor(_game, PracticeBattle.Make("type=ARENA"));
        battle.Context.Players.ForEach(player => player.m_AIStop = true);
        battle.Visit(_game, seconds: 130);
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        Run(0.5);
        Assert.False(Scene.m_Node_Chat.FindDeep("Minute").ActiveInTree);
    }

    /// <summary>What happened before is neither seen nor heard again.</summary>
    [Fact]
    public void A_late_spectator_finds_the_battle_as_it_is()
    {
        var battle = new BattleNextDoor(_game, PracticeBattle.Make("type=ARENA"));
        Until(() => battle.Context.Players.Exists(player => player.IsJobTitleDead(eJobTitle.HEALER)));
        battle.Visit(_game, seconds: battle.Context.SyncGetTimer() + 3);
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        var effects = Scene.Node.AllBelow<EffectStore>().SelectMany(store => store.Node.Children).Where(effect => effect.ActiveInTree);

        // A few are running now; there have been more than a hundred so far.
        Assert.InRange(effects.Count(effect => effect.Name.StartsWith("charge_", StringComparison.Ordinal)), 0, 9);
        Assert.Empty(Scene.Node.AllBelow<Battle_StarFly>());
        Assert.NotEqual(0, Scene.Node.AllBelow<SideHeader>().Sum(header => header.m_Animator.GetInt("star")));
        Assert.False(AppManager.Audio.m_Audio[(int)eAudio.AUDIO_SE].IsPlaying);

        // Running through the battle takes a while on a real machine, and the next frame makes up for it.
        _game.World.Frame(elapsed: 1);
        _game.World.EndFrame();
        Assert.DoesNotContain(Scene.m_Sounds.Node.AllBelow<SoundPlayer>(), sound => !sound.Loops);
        var king = Scene.Context.Players[0].m_BattleUnitList.Find(unit => unit.IsKing);
        var shown = int.Parse(Scene.m_UnitViews.Find(king).m_HpNum.Text, CultureInfo.InvariantCulture);
        Assert.InRange(shown, king.m_HpNow, king.m_HpNow + (king.m_HpMax / 10));
        Assert.DoesNotContain(Scene.Node.AllBelow<StageUnitView>(), figure => figure.m_Animator.GetBool("tap_execute"));

        Run(1);
        Assert.Contains(Scene.m_Sounds.Node.AllBelow<SoundPlayer>(), sound => !sound.Loops);
    }

    [Fact]
    public void The_question_whether_to_stop_watching_ends_with_the_battle()
    {
        var battle = new BattleNextDoor(_game, PracticeBattle.Make("type=ARENA"));
        battle.Visit(_game, seconds: 1);
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        Run(1);
        _game.Tap("Btn_End");
        battle.Leave();
        Run(3);
        _game.Tap("Btn_OK_Page");
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        Assert.False(AppManager.Instance.IsPopupMessage());
    }

    [Fact]
    public void Players_avoided_as_opponents_can_be_watched()
    {
        var battle = new BattleNextDoor(_game, PracticeBattle.Make("type=ARENA"));
        RelayMember[] absentee = [new() { UserID = BattleNextDoor.UserID }];
        AppManager.GetConnectManager.NoteAbsence(absentee);
        AppManager.GetConnectManager.NoteAbsence(absentee);
        battle.Visit(_game, seconds: 1);
        Assert.True(Scene.IsWatchGame);
    }

    [Fact]
    public void A_spectator_who_is_too_late_is_told()
    {
        OpenHome();
        Home.GoWatch("20260101120000_00000042", eBattleType.ARENA, BattleNextDoor.UserID, entry: "");
        Until(() => Scene_Matching.IsInstance
            && Scene_Matching.Instance.GetPopupNode().FindBelow<Menu_MessagePopup>() is { } message && message.IsOpenEnd());
        _game.Tap("Btn_OK_Page");
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
    }
}
