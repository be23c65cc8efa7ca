namespace Quillmoor.ContentBuilder;

public static class Spectrum
{
    private const int Size = 8192;

    /// <summary>Centre frequency of an octave band: 62.5 Hz for 0, 8 kHz for 7.</summary>
    public static double OctaveHertz(int band) => 62.5 * Math.Pow(2, band);

    /// <summary>Mean power density in eight octave bands from 62.5 Hz, in dB relative to the band at 500 Hz.</summary>
    public static double[] Octaves(StereoSound sound)
    {
        var power = new double[Size / 2];
        var blocks = Math.Clamp(sound.Length / Size, 1, 160);
        var step = Math.Max(1, (sound.Length - Size) / blocks);
        for (var block = 0; block < blocks; block++)
        {
            var heard = Fourier.Power(sound, block * step, Size);
            for (var k = 0; k < power.Length; k++)
            {
                power[k] += heard[k];
            }
        }

        var bands = Enumerable.Range(0, 8).Select(band => Density(power, OctaveHertz(band))).ToArray();
        return bands.Select(b => b - bands[3]).ToArray();
    }

    private static double Density(double[] power, double hertz)
    {
        int from = Bin(hertz / Math.Sqrt(2)), to = Bin(hertz * Math.Sqrt(2));
        return 10 * Math.Log10(power[from..to].Average() + 1e-12);
    }

    private static int Bin(double hertz) => (int)(hertz * Size / Acoustics.SampleRate);
}
