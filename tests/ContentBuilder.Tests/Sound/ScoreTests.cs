namespace Quillmoor.ContentBuilder.Tests;

public sealed class ScoreTests
{
    private const string Tune = """
        tempo 120
        key D
        loop yes
        track lead flute 0
        track harp harp -8 low=50
        figure ripple b 2 4 2
        section A 2
        chords D | G/B D
        melody a4q f#5h e5e d5e | d5w
        play A lead=melody/mf harp=ripple/p
        """;

    [Theory]
    [InlineData("melody a4q f#5h e5e d5e | d5w", "melody a4q f#5h | d5w", "line 9: melody: bar 'a4q f#5h' lasts 3 quarters, not 4")]
    [InlineData("melody a4q f#5h e5e d5e | d5w", "melody d5w", "melody fills 1 of 2 bars in section A")]
    [InlineData("G/B D", "G/B H7", "line 8: can't read chord 'H7'")]
    [InlineData("track lead flute 0", "track lead kazoo 0", "there is no instrument 'kazoo'")]
    public void A_mistake_is_named_with_its_place(string right, string wrong, string message)
    {
        var error = Assert.Throws<FormatException>(() => Read(Tune.Replace(right, wrong)));
        Assert.Contains(message, error.Message);
    }

    [Fact]
    public void A_loop_lasts_exactly_its_bars_and_joins_without_a_click()
    {
        var sound = Studio.Record(Read(Tune));
        Assert.Equal(Acoustics.Samples(4), sound.Length);
        Assert.Equal(-18, Loudness.Whole(sound), 0.5);
        Assert.InRange(SoundMeasures.SeamBend(sound), 0, 1);
    }

    [Fact]
    public void Held_semitones_are_heard()
    {
        Assert.DoesNotContain(ScoreCritic.Read(Read(Tune)), remark => remark.Contains("grinds"));
        var sour = Tune.Replace("| d5w", "| eb5w").Replace("play A", "track low horns 0\nplay A low=pad/p");
        Assert.Contains(ScoreCritic.Read(Read(sour)), remark => remark.Contains("grinds"));
    }

    private static Score Read(string text) => ScoreReader.Read("tune", _ => text);
}
