using Quillmoor.Battle;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

public sealed class EffectStoreTests : OfflineGameTests
{
    public EffectStoreTests()
    {
        Scene_Battle.s_Plan = PracticeBattle.Make((_, fallback) => fallback);
        _game.Open(nameof(AppManager.eScene.Battle));
    }

    /// <summary>Blows play once; auras last until they are ended.</summary>
    [Theory]
    [InlineData("hit_slash01a")]
    [InlineData("state_poison01a")]
    public void An_effect_that_is_over_plays_anew_for_the_next_who_wants_one(string name)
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
}
