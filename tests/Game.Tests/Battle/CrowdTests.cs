using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>What players can still see when everybody fights at once.</summary>
public sealed class CrowdTests : OfflineGameTests
{
    private const int Giant = 20000048;

    public CrowdTests()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make());
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.Context.IsBattle);
    }

    private static Scene_Battle Scene => Scene_Battle.Instance;

    [Fact]
    public void In_a_crowd_all_units_show_their_side_and_only_weak_ones_a_gauge()
    {
        PracticeBattle.AddCrowd(40);
        var units = Scene.Context.Players.SelectMany(player => player.m_BattleUnitList).Where(unit => !unit.IsSpecialUnit).ToList();
        units.ForEach(unit => unit.m_HpNow = unit.m_HpMax * 0.8f);
        units[5].m_HpNow = units[5].m_HpMax * 0.1f;
        _game.Frames(100);

        var views = units.ConvertAll(Scene.m_UnitViews.Find);
        Assert.All(views, view => Assert.True(view.m_Rim.Node.Active));
        Assert.Equal([views[5]], views.Where(view => view.m_Gauge.Active));
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void Three_overlapping_units_move_apart_and_show_their_side(int count, bool isThrong)
    {
        var views = Hold([.. new[] { (10, new Vec2(0, -2)), (25, new Vec2(0, -1.5f)), (20, new Vec2(0, -1)) }.Take(count)]);

        Assert.All(views, view => Assert.Equal(isThrong, view.m_Rim.Node.Active));
        Assert.All(views.Zip(views.Skip(1)), pair => Assert.Equal(isThrong, Vector2.Distance(pair.First.Aside, pair.Second.Aside) > 0.2f));
    }

    [Fact]
    public void Units_of_one_card_are_always_drawn_apart()
    {
        var card = AppManager.GameData.MakeUnitInfo(23);
        var views = Hold((card, new Vec2(0, -2)), (card, new Vec2(0, -1.9f)));

        Assert.True(Vector2.Distance(views[0].Aside, views[1].Aside) > 0.2f);
    }

    [Fact]
    public void A_nearly_dead_unit_has_a_special_gauge_until_healed()
    {
        var view = Hold((10, new Vec2(0, -2)))[0];
        var usual = (view.m_Hp.Sprite, view.m_Hp.Node.Size, view.m_Gauge.LocalScale);

        view.Unit.m_HpNow = view.Unit.m_HpMax * 0.2f;
        Until(() => view.m_Hp.Sprite == view.m_WeakFrame);
        view.Unit.m_HpNow = view.Unit.m_HpMax * 0.8f;
        Until(() => view.m_Hp.Sprite != view.m_WeakFrame);

        Assert.Equal(usual, (view.m_Hp.Sprite, view.m_Hp.Node.Size, view.m_Gauge.LocalScale));
    }

    [Fact]
    public void Hit_points_of_kings_standing_together_stay_readable()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make("type=FREE_MULTI"));
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.Context.IsBattle);
        var kings = Scene.Context.Players.Where(player => Scene.IsOwnSide(player.m_BattleUnitList[0]))
            .Select(player => player.m_BattleUnitList.First(unit => unit.IsKing)).ToList();
        var place = kings[0].m_Pos;
        var fresh = Scene.m_MyPlayer.CmdAddStageUnit(AppManager.GameData.MakeUnitInfo(10), place + new Vec2(0, 1.4f));
        for (var frame = 0; frame < 30; frame++)
        {
            kings.ForEach(king => king.OutPosChangeDirect(place));
            _game.Frames(1);
        }

        var numbers = kings.ConvertAll(king => Scene.m_UnitViews.Find(king).m_HpNum.Node.Position);
        var plates = kings.Append(fresh).Select(unit => Scene.m_UnitViews.Find(unit).m_Level).ToList();
        Assert.True(MathF.Abs(numbers[0].X - numbers[1].X) > 0.8f);
        Assert.All(plates, plate => Assert.True(plate.Active));
        Assert.All(plates, plate => Assert.All(numbers, number => Assert.True(MathF.Abs(plate.Position.Y - number.Y) > 0.22f)));
    }

    [Fact]
    public void Giants_are_drawn_behind_units_beside_them()
    {
        var views = Hold((Giant, new Vec2(0, -2)), (10, new Vec2(0.6f, -1.55f)), (25, new Vec2(-0.6f, -1.55f)));

        Assert.All(views.Skip(1), view => Assert.True(view.Node.LocalPosition.Z < views[0].Node.LocalPosition.Z));
    }

    /// <summary>Keeps units in place until the screen has updated.</summary>
    private List<StageUnitView> Hold(params (int Card, Vec2 Place)[] who) =>
        Hold(Array.ConvertAll(who, one => (AppManager.GameData.MakeUnitInfo(one.Card), one.Place)));

    private List<StageUnitView> Hold(params (UNIT_INFO Card, Vec2 Place)[] who)
    {
        var units = Array.ConvertAll(who, one => Scene.m_MyPlayer.CmdAddStageUnit(one.Card, one.Place));
        for (var frame = 0; frame < 45; frame++)
        {
            foreach (var (unit, (_, place)) in units.Zip(who))
            {
                unit.OutPosChangeDirect(place);
            }

            _game.Frames(1);
        }

        return [.. units.Select(Scene.m_UnitViews.Find)];
    }
}
