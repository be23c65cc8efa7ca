using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

public sealed class ReplayTests : OfflineGameTests
{
    private static Scene_Battle Scene => Scene_Battle.Instance;

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void A_replay_matches_the_battle_after_every_tick_and_only_announces_bosses(int chance, bool announces)
    {
        AppManager.GameData.Battle = new ChosenBattle(Duel(chance));
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.Context.Phase == eBattlePhase.Over);
        AppManager.GameData.Battle = new ChosenBattle(ReplayUtils.LoadData(Recording()));
        _game.Open(nameof(AppManager.eScene.Battle));
        var shadow = new BattleShadow(Scene.Context, Duel(chance));
        Scene.m_SimpleSyncManager.RegisterISimpleSyncBehaviour(shadow);
        var (isAnnounced, isHeard) = (false, false);
        Until(() =>
        {
            isAnnounced |= Scene.m_Node_Chat.AllBelow<Event_Chance_Bounus>().Any(panel => panel.Node.ActiveInTree);
            isHeard |= AppManager.Audio.GetNameBGM() == Scene.Plan.Chance.m_BgmName;
            return Scene.Context.Phase == eBattlePhase.Over;
        });

        // The cards of two opponents, or of two partners against bosses.
        var hands = Scene.Node.AllBelow<Battle_PlayerDeck>().Where(hand => hand.Node.ActiveInTree);
        Assert.Equal([0, 1], hands.Select(hand => hand.Player.m_PlayerNo).Order());
        Assert.Null(shadow.Difference);
        Assert.NotEqual(0, shadow.Course.End);
        Assert.Equal((announces, announces), (isAnnounced, isHeard));
    }

    /// <summary>From the arena through the list of battles to the replay, once more, and back home.</summary>
    [Fact]
    public void An_arena_battle_can_be_replayed_to_its_end()
    {
        AppManager.GameData.Battle = new ChosenBattle(eBattleType.ARENA);
        _game.Open(nameof(AppManager.eScene.Battle));
        Scene.Context.IsAutoBattle = true;
        var played = End();
        Until(() => HasRewards() || TapsResult());
        Until(AppManager.Server.IsTaskEnd);

        OpenWindow<Menu_ReplayWindow>(home => home.PopReplayWindow());
        _game.Tap("Btn_Play");
        Until(() => Scene_Battle.IsInstance && Scene.IsStepExec && Scene.m_State == Scene_Battle.eState.MAIN);
        Run(1);

        // Spectators see the computer players' names in their own language.
        Assert.Matches("^[A-Z][A-Za-z ]+$", Scene.Plan.Seats[1].Name);
        foreach (var speed in (float[])[2, 4, 0.5f, 1])
        {
            _game.Tap("Btn_Speed");
            Run(1);
            Assert.Equal(speed, Scene.m_SimpleSyncManager.GetGameSpeed());
        }

        Assert.Equal(played, End());
        Assert.Null(Scene.m_TaskBattleResult);

        Until(() => Scene.m_State == Scene_Battle.eState.RESULT_WAIT);
        var first = Scene.Context;
        _game.Tap("result_replay/root");
        Until(() => Scene_Battle.IsInstance && Scene.IsStepExec && Scene.Context != first && Scene.m_State == Scene_Battle.eState.MAIN);
        Run(1);
        _game.Tap("Btn_End");
        Run(1);
        _game.Tap("Btn_OK");
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
    }

    [Fact]
    public void A_recording_that_is_damaged_or_out_of_date_is_refused()
    {
        AppManager.GameData.Battle = new ChosenBattle(Duel(2));
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        var text = Recording();
        Assert.NotNull(ReplayUtils.LoadData(text));
        Assert.True(azSerializer.TryUnpack<REPLAY_DATA>(text, out var data, limit: 1024 * 1024));
        data.m_M_CHANCE_DATA.m_WinTypeArray = null;
        Assert.All(
            ["", "x", text[..(text.Length / 2)], text[1..], azSerializer.Pack(data)], damaged => Assert.Null(ReplayUtils.LoadData(damaged)));

        // The unit has become stronger since the recording.
        var row = M_UNIT_PARAM_DICT.Instance.Find(Scene.Plan.Seats[0].Units[^1].ID);
        row.m_HPMaster++;
        Assert.Null(ReplayUtils.LoadData(text));
        row.m_HPMaster--;

        // So has the boss.
        var boss = Scene.Plan.TagMatch.Row.BOSS[0];
        boss.LV++;
        Assert.Null(ReplayUtils.LoadData(text));
        boss.LV--;
    }

    [Fact]
    public void Playing_a_missing_recording_shows_a_message()
    {
        OpenWindow<Menu_ReplayWindow>(home => home.PopReplayWindow());
        _game.Tap("Btn_Play");
        Until(AppManager.Instance.IsPopupMessage);
        Assert.False(AppManager.Instance.IsClickMask());
        Assert.True(Home.IsStepExec);
    }

    [Fact]
    public void Loading_a_recorded_battle_shows_a_waiting_sign()
    {
        OpenWindow<Menu_ReplayWindow>(home => home.PopReplayWindow());
        using var web = new LocalWeb();
        var sent = new TaskCompletionSource();
        web.Answer = _ => sent.Task;
        web.Deploy(Folders.Home);
        AppConfig.OverwriteReplay = web.Host;
        Web.Files = null;

        _game.Tap("Btn_Play");
        Until(() => !web.Asked.IsEmpty);
        Run(1);
        Assert.NotNull(_game.World.FindFirst<AppTaskLoading>());

        sent.SetResult();
        Until(AppManager.Instance.IsPopupMessage);
        Run(1);
        Assert.Null(_game.World.FindFirst<AppTaskLoading>());
    }

    private static string Recording() => ReplayUtils.SaveRecordString(Scene.Plan, Scene.m_SimpleSyncManager.GetSaveRecord());

    private static BattlePlan Duel(int chance = 0) => PracticeBattle.Make("play=auto", "type=ARENA", "replay=yes", $"chance={chance}");

    /// <summary>The state of a battle after the tick that decides it.</summary>
    private DecidedBattle End()
    {
        var end = new EndNote(Scene.Context);
        Scene.m_SimpleSyncManager.RegisterISimpleSyncBehaviour(end);
        Until(() => end.State is not null);
        return end.State;
    }

    /// <summary>They appear after the recording was sent.</summary>
    private static bool HasRewards() =>
        Scene.m_State == Scene_Battle.eState.FOLLOW_WINDOW || Scene.Node.AllBelow<Battle_ResultRewardWindow>().Any();

    private bool TapsResult()
    {
        if (Scene.m_State == Scene_Battle.eState.RESULT_WAIT)
        {
            _game.Tap("ScreenTap");
        }

        return false;
    }

    private sealed record DecidedBattle(eFieldSide Winner, (uint, uint, uint, uint) Dice, string Units);

    /// <summary>Some frames contain two ticks, and the second would change the units again.</summary>
    private sealed class EndNote(BattleContext battle) : ISimpleSyncBehaviour
    {
        public DecidedBattle State { get; private set; }

        public void OnSyncedUpdate()
        {
            if (battle.EndOfTheMatch)
            {
                var units = battle.Players.SelectMany(player => player.m_BattleUnitList).Select(unit => $"{unit.m_UniqNo}:{unit.m_HpNow}");
                State ??= new DecidedBattle(battle.m_WinnerPlayerSide, battle.Random.State, string.Join(' ', units));
            }
        }
    }
}
