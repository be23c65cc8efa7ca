using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

public class BattleShowsTests
{
    /// <summary>The events have empty default bodies, so one that isn't forwarded would be lost silently.</summary>
    [Fact]
    public void Every_battle_event_is_forwarded()
    {
        var handedOn = typeof(BattleShows).GetInterfaceMap(typeof(IBattleShow)).TargetMethods;

        Assert.DoesNotContain(handedOn, method => method.DeclaringType == typeof(IBattleShow));
    }

    [Fact]
    public void A_failing_view_doesnt_stop_the_others()
    {
        using var game = new GameWorld();
        var scene = new Node("Battle");
        Listener[] views = [.. Enumerable.Range(0, 3).Select(_ => new Node("View", scene).Add<Listener>())];
        views[1].Fails = true;

        new BattleShows(scene).PlaySE("bell");

        Assert.Equal(["bell", "bell", "bell"], views.Select(view => view.Heard));
        Assert.Contains("Too loud", Assert.Single(game.TakeErrors()), StringComparison.Ordinal);
    }

    private sealed class Listener : Component, IBattleShow
    {
        public bool Fails { get; set; }

        public string Heard { get; private set; }

        public void PlaySE(string soundName)
        {
            Heard = soundName;
            if (Fails)
            {
                throw new InvalidOperationException("Too loud");
            }
        }
    }
}
