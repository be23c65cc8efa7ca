namespace Quillmoor.ContentBuilder;

/// <summary>One period of a sawtooth without inaudibly high partials; they fall off slightly faster than in a pure sawtooth.</summary>
public sealed class SawWave
{
    private const int Size = 2048;
    private const double LowestHertz = 40;

    private static readonly SawWave[] ByHalfOctave = Enumerable.Range(0, 20).Select(level => new SawWave(level)).ToArray();

    private readonly float[] _table = new float[Size + 1];

    private SawWave(int halfOctave)
    {
        var top = LowestHertz * Math.Pow(2, (halfOctave + 1) / 2.0);
        var partials = Math.Clamp((int)(16000 / top), 1, 160);
        for (var n = 1; n <= partials; n++)
        {
            var amplitude = Math.Pow(n, -1.08);
            for (var i = 0; i < Size; i++)
            {
                _table[i] += (float)(amplitude * Math.Sin(2 * Math.PI * n * i / Size));
            }
        }

        _table[Size] = _table[0];
    }

    public static SawWave For(double hertz) => ByHalfOctave[Math.Clamp((int)(2 * Math.Log2(hertz / LowestHertz)), 0, 19)];

    /// <param name="phase">0 up to 1.</param>
    public float At(double phase)
    {
        var at = phase * Size;
        var i = (int)at;
        return _table[i] + (_table[i + 1] - _table[i]) * (float)(at - i);
    }
}
