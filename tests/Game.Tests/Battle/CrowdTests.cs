using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>What a player still sees when everybody fights at once.</summary>
public sealed class CrowdTests : OfflineGameTests
{
    [Fact]
    public void In_a_crowd_everybody_shows_a_side_and_only_the_nearly_dead_a_gauge()
    {
        Scene_Battle.s_Plan = PracticeBattle.Make((_, fallback) => fallback);
        _game.Open(nameof(AppManager.eScene.Battle));
        while (!Scene_Battle.Instance.Context.IsBattle)
        {
            _game.Frames(1);
        }

        PracticeBattle.AddCrowd(40);
        var players = Scene_Battle.Instance.Context.Players;
        var units = players.SelectMany(player => player.m_BattleUnitList).Where(unit => !unit.IsSpecialUnit).ToList();
        units.ForEach(unit => unit.m_HpNow = unit.m_HpMax * 0.8f);
        units[5].m_HpNow = units[5].m_HpMax * 0.1f;
        _game.Frames(100);

        var views = units.ConvertAll(Scene_Battle.Instance.m_UnitViews.Find);
        Assert.All(views, view => Assert.True(view.m_Rim.Node.Active));
        Assert.Equal([views[5]], views.Where(view => view.m_Gauge.Active));
    }
}
