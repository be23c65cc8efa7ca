namespace Quillmoor.Server.Tests;

public sealed class AwakeningTests
{
    [Fact]
    public void Waking_is_reported_only_just_after_a_sleep()
    {
        var now = new DateTime(2026, 5, 20, 12, 0, 0);
        using var awakening = new Awakening(() => now);
        double[] pauses = [0, 3, 60, 0.3, 1, 3, 5, -30, 1];
        Assert.Equal([false, false, true, true, false, false, true, false, false], pauses.Select(seconds =>
        {
            now = now.AddSeconds(seconds);
            return awakening.HasJustWoken();
        }));
    }
}
