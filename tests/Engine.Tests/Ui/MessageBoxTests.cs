namespace Quillmoor.Engine.Tests;

public sealed class MessageBoxTests
{
    [Theory]
    [InlineData("Short.\n\nAs it is.", "Short.\n\nAs it is.")]
    [InlineData(
        "The game can't write to the folder that it was told to use for all its files.",
        "The game can't write to the folder that it was told to use\nfor all its files.")]
    [InlineData(
        "この招待ファイルにはサーバーの証明書がありません。新しい招待ファイルをもらってください。",
        "この招待ファイルにはサーバーの証明書がありません。新しい招待\nファイルをもらってください。")]
    [InlineData("そのファイルは壊れているか、招待ファイルではありませんでした。", "そのファイルは壊れているか、招待ファイルではありませんでした。")]
    public void Lines_of_the_systems_message_boxes_are_wrapped(string text, string wrapped) => Assert.Equal(wrapped, GameWindow.Wrap(text));

    [Fact]
    public void Nothing_of_a_long_path_is_lost()
    {
        var path = "/" + string.Join('/', Enumerable.Repeat("folder", 30));
        var lines = GameWindow.Wrap("In " + path).Split('\n');
        Assert.All(lines, line => Assert.InRange(line.Length, 1, 60));
        Assert.Equal("In" + path, string.Concat(lines).Replace(" ", ""));
    }
}
