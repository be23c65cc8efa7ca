namespace Quillmoor.Game.Tests;

public sealed class ChapterLookTests
{
    [Theory]
    [InlineData("1000", "1000", "Open Later Later Later")]
    [InlineData("1000", "0000", "NewlyOpen Later Later Later")]
    [InlineData("0000", "0000", "Locked Later Later Later")]
    [InlineData("3210", "3210", "Complete Cleared Open Later")]
    [InlineData("3310", "3210", "Complete ClearedNowComplete Open Later")]
    [InlineData("3210", "3100", "Complete NewlyCleared NextAfterClear Later")]
    [InlineData("3333", "3331", "Complete Complete Complete NewlyComplete")]
    public void Only_changes_not_seen_before_are_animated(string states, string shown, string expected) =>
        Assert.Equal(expected, string.Join(' ', ChapterLook.Of(Numbers(states), Numbers(shown), _ => true)));

    [Fact]
    public void Cards_flip_in_a_wave_in_the_arrows_direction()
    {
        float[] onwards = [0, 0.1f, 0.2f, 0.3f, 0.1f, 0.2f, 0.3f, 0.4f];
        Assert.Equal(onwards, Enumerable.Range(0, 8).Select(i => MathF.Round(Menu_EpisodeWindow.FlipDelay(i, 1), 3)));
        Assert.Equal(onwards.Reverse(), Enumerable.Range(0, 8).Select(i => MathF.Round(Menu_EpisodeWindow.FlipDelay(i, -1), 3)));
    }

    private static int[] Numbers(string digits) => [.. digits.Select(digit => digit - '0')];
}
