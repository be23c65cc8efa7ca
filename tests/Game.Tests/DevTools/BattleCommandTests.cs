using Quillmoor.Battle;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>Developers' commands in a running battle.</summary>
public sealed class BattleCommandTests : OfflineGameTests
{
    private static Scene_Battle Scene => Scene_Battle.Instance;

    private static Battle_StageUnit OtherKing => Scene.Context.Players[1].GetKing();

    [Theory]
    [InlineData(eDebugCommand.WIN, GameData.eBattleResult.WIN)]
    [InlineData(eDebugCommand.LOSE, GameData.eBattleResult.LOSE)]
    public void Commands_beat_a_king_despite_its_healer(eDebugCommand command, GameData.eBattleResult expected)
    {
        OpenBattle();
        foreach (var player in Scene.Context.Players)
        {
            player.GetKing().m_Healer = player.m_BattleUnitList.Find(unit => unit.IsHealer);
        }

        Scene.DebugCommand(command);
        Until(() => Scene.m_State > Scene_Battle.eState.MAIN);
        Assert.Equal(expected, Scene.m_BattleResult);
    }

    [Fact]
    public void Against_players_a_developer_can_only_leave()
    {
        OpenBattle();
        Scene.Plan.Seats[1] = new BattleSeat { Type = eGameMode.HUMAN };
        Scene.Context.Players[1].m_PlayerType = eGameMode.HUMAN;
        AppManager.Instance.isDebugMode = true;
        _game.Tap("Developer");
        Run(1);
        Assert.All(["Btn_Win", "Btn_Lose", "Btn_Damage", "Btn_Time", "AI/Box"], order => Assert.Throws<ArgumentException>(() => _game.Tap(order)));
        _game.Tap("Btn_End");
        Until(() => Scene.m_State == Scene_Battle.eState.END);
    }

    [Fact]
    public void All_own_units_can_be_tapped_at_once_but_not_the_leaders()
    {
        OpenBattle();
        PracticeBattle.AddCrowd(8);
        Until(() => Scene.m_MyPlayer.m_BattleUnitList.Exists(unit => !unit.IsSpecialUnit && unit.IsExecTap()));
        Run(5);
        AppManager.Instance.isDebugMode = true;
        _game.Tap("Developer");
        Run(1);
        var ready = Scene.m_MyPlayer.m_BattleUnitList.FindAll(unit => unit.IsExecTap());
        _game.Tap("Btn_TapAll");
        Run(0.1);
        Assert.Equal(ready.Where(unit => !unit.IsSpecialUnit), ready.Where(unit => unit.m_TapUsed));
        Assert.Contains(ready, unit => unit.m_TapUsed);
    }

    [Fact]
    public void Taps_beside_the_window_reach_the_battle_if_a_developer_enables_it()
    {
        OpenBattle();
        AppManager.Instance.isDebugMode = true;
        _game.Tap("Developer");
        Run(1);
        Assert.Throws<ArgumentException>(() => _game.Tap("Btn_Auto"));
        Assert.Equal("通信:OFF", Scene.m_Node_Chat.GetBelow<Battle_DebugPopup>().m_DebugText.Text);

        _game.Tap("Through/Box");
        Run(0.1);
        _game.Tap("Btn_Auto");
        Assert.True(Scene.Context.IsAutoBattle);
        Assert.NotNull(Scene.m_Node_Chat.FindBelow<Battle_DebugPopup>());
    }

    [Fact]
    public void A_stopped_clock_stays_full()
    {
        AppGlobalParam.m_TimeStop = true;
        OpenBattle();
        Run(3);
        Assert.Equal(BattleContext.DEF_TIME, Scene.Context.GetDispTime());
    }

    [Fact]
    public void With_a_swapped_view_a_player_still_wins_for_their_own_side()
    {
        AppGlobalParam.m_DebugPlayerSide = 1;
        OpenBattle();
        Assert.True(Scene.ToView(Scene.m_MyPlayer.GetKing().m_Pos).Y > 0);
        Scene.DebugCommand(eDebugCommand.WIN);
        Until(() => Scene.m_State > Scene_Battle.eState.MAIN);
        Assert.Equal(GameData.eBattleResult.WIN, Scene.m_BattleResult);
    }

    [Fact]
    public void In_watch_mode_the_computer_plays_both_sides()
    {
        AppGlobalParam.m_DebugWatch = true;
        OpenBattle();
        Run(15);
        Assert.True(Scene.IsWatchGame);
        Assert.All(Scene.Context.Players, player => Assert.Contains(player.m_BattleUnitList, unit => !unit.IsSpecialUnit));
        OtherKing.Kill();
        Until(() => Scene.m_State == Scene_Battle.eState.RESULT_WAIT);
        _game.Tap("ScreenTap");
        Until(() => Scene.m_State == Scene_Battle.eState.END);
    }

    [Fact]
    public void A_replay_includes_debug_commands()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make("type=ARENA", "replay=1"));
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        Scene.DebugCommand(eDebugCommand.HURT);
        Until(() => OtherKing.GetHPPer() < 0.8f);
        PracticeBattle.Record(_game, seconds: 1);
        Assert.Equal(ReplayMode.LOAD_REPLAY, Scene.Plan.m_ReplayMode);
        Assert.Equal(1, OtherKing.GetHPPer());
        Until(() => OtherKing.GetHPPer() < 0.8f);
    }

    [Fact]
    public void The_computer_stops_at_once_when_it_is_switched_off()
    {
        OpenBattle();
        AppManager.Instance.isDebugMode = true;
        _game.Tap("Developer");
        Run(1);
        _game.Tap("AI/Box");
        Run(0.2);
        var computer = Scene.Context.Players[1];
        var (units, power) = (computer.m_BattleUnitList.Count, computer.m_ActionPower);
        Run(15);
        var (unitsLater, powerLater) = (computer.m_BattleUnitList.Count, computer.m_ActionPower);
        Scene.IsAIExec = true;
        Assert.True(unitsLater <= units && powerLater > power, $"{units} units, then {unitsLater}; power {power}, then {powerLater}");
    }

    [Fact]
    public void An_auto_played_battle_ends_once_it_is_decided()
    {
        AppManager.Instance.isAutoPlayMode = true;
        OpenBattle();
        var first = Scene;
        Assert.True(Scene.Context.IsAutoBattle);
        Scene.DebugCommand(eDebugCommand.WIN);
        Until(() => Scene_Battle.IsInstance && Scene != first);
        Assert.Equal(Scene_Battle.eState.END, first.m_State);
    }

    private void OpenBattle()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make());
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
    }
}
