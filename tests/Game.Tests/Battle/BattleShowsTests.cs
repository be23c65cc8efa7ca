using Quillmoor.Battle;

namespace Quillmoor.Game.Tests;

public class BattleShowsTests
{
    /// <summary>The events have empty bodies of their own, so one that nobody hands on would vanish without a word.</summary>
    [Fact]
    public void Hands_on_every_event_of_a_battle()
    {
        var handedOn = typeof(BattleShows).GetInterfaceMap(typeof(IBattleShow)).TargetMethods;

        Assert.DoesNotContain(handedOn, method => method.DeclaringType == typeof(IBattleShow));
    }
}
