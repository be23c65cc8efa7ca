namespace Quillmoor.ContentBuilder.Tests;

public sealed class InstrumentTests
{
    [Theory]
    [InlineData("lute", 50)]
    [InlineData("harp", 69)]
    [InlineData("bass", 40)]
    [InlineData("flute", 76)]
    [InlineData("violins", 62)]
    [InlineData("trumpets", 69)]
    [InlineData("celesta", 81)]
    public void Plays_in_tune(string instrument, int pitch)
    {
        var sound = new StereoSound(Acoustics.Samples(3));
        Orchestra.Chairs[instrument].Player.Play([new Note(0.1, 1.5, pitch, 0.6)], sound, new Dice(3));
        Assert.InRange(SoundMeasures.CentsOff(sound, 9000, Acoustics.Hertz(pitch)), -5, 5);
    }
}
