using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

public sealed class EffectStoreTests : OfflineGameTests
{
    public EffectStoreTests()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make((_, fallback) => fallback));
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
}
