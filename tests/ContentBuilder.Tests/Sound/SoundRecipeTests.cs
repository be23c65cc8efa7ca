namespace Quillmoor.ContentBuilder.Tests;

public sealed class SoundRecipeTests
{
    private const string Recipe = """
        folder resources/Sound/SE
        place table
        sound SE_TEST  loud=-16 takes=2 echo=0.1
          knock D5  level=-4
          thump 190>95hz  at=0.02 fall=0.1
        sound SE_ROUND  loud=-22 loop=0.5
          air 400>800hz  rise=0.3 fall=0.4
        """;

    [Fact]
    public void Takes_differ_but_are_equally_loud_and_loops_keep_their_length()
    {
        var recipes = SoundRecipeReader.Read("test", Recipe);
        StereoSound first = SoundRenderer.Render(recipes[0], 0), second = SoundRenderer.Render(recipes[0], 1);
        Assert.NotEqual(first.Left, second.Left);
        Assert.Equal(-16, Loudness.Moment(first), 1.0);
        Assert.Equal(-16, Loudness.Moment(second), 1.0);
        Assert.Equal("resources/Sound/SE/SE_TEST.ogg", recipes[0].FileOf(0));
        Assert.Equal("resources/Sound/SE/SE_TEST.take2.ogg", recipes[0].FileOf(1));

        var round = SoundRenderer.Render(recipes[1], 0);
        Assert.Equal(Acoustics.Samples(0.5), round.Length);
        Assert.InRange(SoundMeasures.SeamBend(round), 0, 1.5);
    }

    [Theory]
    [InlineData("knock D5", "knack D5", "line 4: there is no sound source 'knack'")]
    [InlineData("190>95hz", "190>95", "line 5: can't read pitch '190>95'")]
    [InlineData("fall=0.1", "fell=0.1", "line 5: can't read 'fell=0.1'")]
    [InlineData("place table", "place attic", "line 2: there is no place 'attic'")]
    public void A_mistake_is_named_with_its_place(string right, string wrong, string message)
    {
        var error = Assert.Throws<FormatException>(() => SoundRecipeReader.Read("test", Recipe.Replace(right, wrong)));
        Assert.Contains(message, error.Message);
    }
}
