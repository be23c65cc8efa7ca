/*
 * Turns a dry sound into reverb alone, which the caller mixes in itself. Answer filters what it
 * sends to the room; Reflect then adds a few delayed copies for each ear, and AddTail sends the
 * same signal through short diffusers into eight delay lines that feed one another. Both add to
 * one wet buffer of the dry sound's length, so whatever would ring on past its end is cut off.
 * Delay lines and diffusers are created for each call, so a room keeps only its settings between
 * calls.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>The reverb of a wooden room: early reflections convey its size, eight cross-coupled delay lines produce the tail.</summary>
/// <param name="seconds">Time in which the tail decays by 60 dB.</param>
/// <param name="brightHertz">Frequency above which the walls absorb sound.</param>
/// <param name="size">Relative to the great hall in which the music is played.</param>
public sealed class Room(double seconds, double brightHertz, double size = 1)
{
    private static readonly (double Milliseconds, double Gain)[] LeftWalls =
        [(7.1, 0.62), (13.7, -0.5), (19.9, 0.44), (28.3, 0.36), (37.1, -0.3), (48.7, 0.24), (61.3, 0.18)];

    private static readonly (double Milliseconds, double Gain)[] RightWalls =
        [(8.9, 0.6), (12.1, 0.48), (22.7, -0.43), (26.9, 0.34), (40.3, 0.29), (45.1, -0.25), (66.7, 0.17)];

    /// <summary>
    /// In samples at size 1. All are primes, so the echoes of different lines seldom coincide.
    /// </summary>
    private static readonly int[] LineLengths = [1553, 1787, 2053, 2311, 2633, 2917, 3301, 3673];
    private static readonly int[] DiffuserLengths = [142, 379, 107, 277];

    /// <summary>Returns the reverb without the dry sound.</summary>
    /// <param name="gap">Seconds before the tail begins.</param>
    public StereoSound Answer(StereoSound dry, double early = 0.5, double late = 0.6, double gap = 0.018)
    {
        var sent = dry.Cut(0, dry.Length);
        sent.Filter(Biquad.HighPass(170), Biquad.LowPass(9000));
        var wet = new StereoSound(dry.Length);
        Reflect(sent.Left, sent.Right, wet.Left, LeftWalls, early);
        Reflect(sent.Right, sent.Left, wet.Right, RightWalls, early);
        AddTail(sent, wet, late, Acoustics.Samples(gap));
        return wet;
    }

    /// <summary>
    /// Each wall is heard 70% from the ear's own channel and 30% from the other. A wall of 0.62
    /// with a gain of 0.5 adds 0.217 of the near and 0.093 of the far channel.
    /// </summary>
    private void Reflect(float[] near, float[] far, float[] into, (double Milliseconds, double Gain)[] walls, double gain)
    {
        foreach (var wall in walls)
        {
            var delay = Acoustics.Samples(wall.Milliseconds * size / 1000);
            float fromNear = (float)(wall.Gain * gain * 0.7), fromFar = (float)(wall.Gain * gain * 0.3);
            // Starting at the delay keeps the index i - delay from going below zero; a wall whose
            // delay exceeds the sound adds nothing.
            for (var i = delay; i < into.Length; i++)
            {
                into[i] += near[i - delay] * fromNear + far[i - delay] * fromFar;
            }
        }
    }

    private void AddTail(StereoSound sent, StereoSound wet, double gain, int gap)
    {
        // Share of the previous output that each line's low-pass keeps: the lower brightHertz, the
        // nearer to 1 and the duller the tail.
        var soften = Math.Exp(-2 * Math.PI * brightHertz / Acoustics.SampleRate);
        var lines = LineLengths.Select((length, k) => new SwayingLine((int)(length * size), seconds, soften, k)).ToArray();
        var left = DiffuserLengths.Select(d => new Diffuser(d)).ToArray();
        var right = DiffuserLengths.Select(d => new Diffuser(d + 23)).ToArray();
        var heard = new double[lines.Length];
        for (var i = gap; i < wet.Length; i++)
        {
            double l = sent.Left[i - gap], r = sent.Right[i - gap];
            for (var d = 0; d < left.Length; d++)
            {
                l = left[d].Step(l);
                r = right[d].Step(r);
            }

            var sum = 0.0;
            // All lines must be read before any is written, because what each gets back depends on
            // the sum of all.
            for (var k = 0; k < lines.Length; k++)
            {
                heard[k] = lines[k].Read(i);
                sum += heard[k];
            }

            // Taking a quarter of the sum from each of eight lines mixes them without changing
            // their energy. If only one line holds 1, it gets 0.75 and the others -0.25 each:
            // 0.5625 + 7 * 0.0625 = 1. The decay therefore comes from the lines alone; a larger
            // factor could make the tail grow.
            var crossed = sum * 2 / lines.Length;
            for (var k = 0; k < lines.Length; k++)
            {
                lines[k].Write(heard[k] - crossed + (k % 2 == 0 ? l : r) * 0.5);
            }

            wet.Left[i] += (float)(gain * (heard[0] - heard[2] + heard[4] + heard[6] * 0.7 - heard[1] * 0.3));
            wet.Right[i] += (float)(gain * (heard[1] - heard[3] + heard[5] + heard[7] * 0.7 - heard[0] * 0.3));
        }
    }

    /// <summary>Delays that vary by a few samples keep the tail from ringing like a pipe.</summary>
    private sealed class SwayingLine
    {
        private const int Margin = 24, Depth = 5;

        private readonly float[] _ring;
        private readonly double _length, _keep, _soften, _swaySpeed;
        private double _sway, _dull, _part;
        private int _at, _whole;

        public SwayingLine(int length, double seconds, double soften, int number)
        {
            // The furthest sample read lies Depth + 1 behind the nominal length, so Margin must
            // stay above that.
            _ring = new float[length + Margin];
            // Sets _whole too, since the first Read may come at a time that is no multiple of 64.
            _length = _whole = length;
            // A sample passes seconds * SampleRate / length times within the decay time, and the
            // product of those passes is 0.001, or -60 dB. With ten passes, each keeps 10^-0.3,
            // about 0.5.
            _keep = Math.Pow(10, -3.0 * length / (seconds * Acoustics.SampleRate));
            _soften = soften;
            _sway = number * 0.7;
            _swaySpeed = 0.0045 + number * 0.0006;
        }

        public double Read(int time)
        {
            if (time % 64 == 0)
            {
                _sway += _swaySpeed;
                var back = _length + Depth * Math.Sin(_sway);
                _whole = (int)back;
                _part = back - _whole;
            }

            var p = _at - _whole;
            p = p < 0 ? p + _ring.Length : p;
            var before = p == 0 ? _ring.Length - 1 : p - 1;
            // Interpolates between neighbours: a delay of 1553.25 takes 75% of the sample 1553
            // back and 25% of the one before it.
            var x = (_ring[p] * (1 - _part) + _ring[before] * _part) * _keep;
            return _dull = x * (1 - _soften) + _dull * _soften;
        }

        /// <summary>
        /// Must follow each Read exactly once, as it moves the position from which Read counts
        /// back.
        /// </summary>
        public void Write(double x)
        {
            // Tiny remainders would slow the processor down and are inaudible.
            _ring[_at] = Math.Abs(x) < 1e-12 ? 0 : (float)x;
            _at = _at + 1 == _ring.Length ? 0 : _at + 1;
        }
    }

    /// <summary>Smears a click in time without changing its spectrum.</summary>
    private sealed class Diffuser(int length)
    {
        private readonly float[] _ring = new float[length];
        private int _at;

        /// <summary>
        /// An all-pass step: a click of 1 gives -0.62 at once, then 0.6156 after one ring length,
        /// then ever weaker repeats. Both factors must stay equal, or the spectrum would change.
        /// </summary>
        public double Step(double x)
        {
            double old = _ring[_at], y = old - 0.62 * x;
            _ring[_at] = (float)(x + 0.62 * y);
            _at = _at + 1 == _ring.Length ? 0 : _at + 1;
            return y;
        }
    }
}
