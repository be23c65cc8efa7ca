using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

public sealed class EffectStoreTests : OfflineGameTests
{
    public EffectStoreTests()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make());
        _game.Open(nameof(AppManager.eScene.Battle));
    }

    /// <summary>Hits play once; auras continue until they are ended.</summary>
    [Theory]
    [InlineData("hit_slash01a")]
    [InlineData("state_poison01a")]
    public void A_finished_effect_is_reused_and_restarts(string name)
    {
        var store = _game.World.FindAll<EffectStore>().Single();
        var first = store.Take(name, Vec2.Zero);
        var other = store.Take(name, Vec2.Zero);
        first.End();
        _game.Frames(90);

        var next = store.Take(name, Vec2.Zero);
        _game.Frames(1);

        Assert.Same(first, next);
        Assert.NotSame(other, next);
        Assert.False(next.IsOver);
    }

    /// <summary>In the battle, each shot that arrives holds up the next one for a tick.</summary>
    [Theory]
    [InlineData(SkillType.ATTACK_BOW)]
    [InlineData(SkillType.ATTACK_BOMB)]
    public void Shots_fly_on_without_a_stop_and_point_ahead_from_the_first_frame(SkillType type)
    {
        Until(() => Scene_Battle.Instance.Context.IsBattle);
        var store = _game.World.FindAll<EffectStore>().Single();
        var king = Scene_Battle.Instance.m_MyPlayer.GetKing();
        foreach (var way in new[] { 1, 4 })
        {
            king.CastSkill(type, king, null, king.m_Pos + new Vec2(0, way), range: 1, speed: 20);
        }

        _game.Frames(1);
        var shot = store.Node.Children.Last(node => node.Active && node.Name.StartsWith("shot_"));
        var angle = shot.LocalAngle;
        for (var frame = 0; frame < 15; frame++)
        {
            var place = shot.LocalPosition;
            _game.Frames(1);
            Assert.NotEqual(place, shot.LocalPosition);
        }

        Assert.InRange(angle, -1, 1);
    }

    [Fact]
    public void An_effect_takes_the_colour_of_its_units_side()
    {
        Until(() => Scene_Battle.Instance.Context.IsBattle);
        var store = _game.World.FindAll<EffectStore>().Single();
        foreach (var king in Scene_Battle.Instance.Context.Players.Select(player => player.m_BattleUnitList.First(unit => unit.IsKing)))
        {
            king.SetColorAnim(ColorAnim.TARGET_ON);
            _game.Frames(2);

            var shown = store.Node.AllBelow<Picture>().Select(picture => picture.Node).Where(node => node.ActiveInTree && node.Tag != "");
            Assert.Equal(Scene_Battle.Instance.IsOwnSide(king) ? "Own" : "Opposing", Assert.Single(shown).Tag);
            king.SetColorAnim(ColorAnim.TARGET_OFF);
            _game.Frames(90);
        }
    }

    [Fact]
    public void An_arrow_points_up_at_the_start_of_its_arc_and_down_at_its_end()
    {
        Until(() => Scene_Battle.Instance.Context.IsBattle);
        var king = Scene_Battle.Instance.m_MyPlayer.GetKing();
        king.CastSkill(SkillType.ATTACK_BOW_RANGE_MASTER, king, null, king.m_Pos + new Vec2(2.5f, 0), range: 1, speed: 10);
        _game.Frames(1);
        var arrow = _game.World.FindAll<EffectStore>().Single().Node.Children.Last(node => node.Active && node.Name.StartsWith("shot_"));
        var first = arrow.LocalAngle;
        var last = first;
        while (arrow.Active)
        {
            last = arrow.LocalAngle;
            _game.Frames(1);
        }

        Assert.InRange(first, -89, -1);
        Assert.InRange(last, -179, -91);
    }
}
