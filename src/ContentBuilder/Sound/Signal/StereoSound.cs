/*
 * Holds a left and a right channel of equal length, with the operations for mixing, cutting,
 * looping and filtering them. Cut, Fold and Unroll return a new sound and leave this one
 * unchanged, while Add, Balance, Filter and FadeOut write into the existing arrays. Channels hands
 * out those same arrays, so a write through it changes the sound.
 */
namespace Quillmoor.ContentBuilder;

public sealed class StereoSound(int length)
{
    public float[] Left { get; } = new float[length];

    public float[] Right { get; } = new float[length];

    public int Length => Left.Length;

    public double Seconds => Length / (double)Acoustics.SampleRate;

    public float[][] Channels => [Left, Right];

    public void Clear()
    {
        Array.Clear(Left);
        Array.Clear(Right);
    }

    /// <summary>Mixes in a single channel with equal-power panning, -1 left to 1 right. Samples beyond the end are dropped.</summary>
    public void Add(float[] mono, int at, double gain, double pan = 0)
    {
        var (left, right) = Panned(gain, pan);
        // Both ends are clipped: with at = -3 the first three samples are skipped and the fourth
        // lands at 0. If at is Length or more, the loop doesn't run.
        for (int i = Math.Max(0, -at), n = Math.Min(mono.Length, Length - at); i < n; i++)
        {
            Left[at + i] += mono[i] * left;
            Right[at + i] += mono[i] * right;
        }
    }

    public void Add(StereoSound other, double gain, int at = 0)
    {
        var g = (float)gain;
        for (int i = Math.Max(0, -at), n = Math.Min(other.Length, Length - at); i < n; i++)
        {
            Left[at + i] += other.Left[i] * g;
            Right[at + i] += other.Right[i] * g;
        }
    }

    public static (float Left, float Right) Panned(double gain, double pan)
    {
        // Pan becomes an angle from 0 to a quarter turn. The factor √2 makes the centre neutral:
        // pan 0 gives both sides the plain gain, while pan 1 gives the right side about 1.41 times
        // the gain and the left side practically nothing.
        var angle = (Math.Clamp(pan, -1, 1) + 1) * Math.PI / 4;
        return ((float)(gain * Math.Cos(angle) * Math.Sqrt(2)), (float)(gain * Math.Sin(angle) * Math.Sqrt(2)));
    }

    public void Scale(double gain) => Balance(gain, gain);

    public void Balance(double left, double right)
    {
        float l = (float)left, r = (float)right;
        for (var i = 0; i < Length; i++)
        {
            Left[i] *= l;
            Right[i] *= r;
        }
    }

    /// <summary>
    /// The section must lie within the sound, otherwise Array.Copy throws.
    /// </summary>
    public StereoSound Cut(int from, int count)
    {
        var cut = new StereoSound(count);
        Array.Copy(Left, from, cut.Left, 0, count);
        Array.Copy(Right, from, cut.Right, 0, count);
        return cut;
    }

    /// <summary>Adds everything outside the loop back onto it, so that tails ring across the seam.</summary>
    public StereoSound Fold(int start, int loop)
    {
        var folded = new StereoSound(loop);
        for (var i = 0; i < Length; i++)
        {
            // In C# the remainder of a negative number is negative, so the loop length is added
            // and the remainder taken again. With start 100 and loop 50, sample 30 gives -70, then
            // -20, then 30.
            var at = ((i - start) % loop + loop) % loop;
            folded.Left[at] += Left[i];
            folded.Right[at] += Right[i];
        }

        return folded;
    }

    /// <summary>The loop with part of its end in front of it and part of its start after it.</summary>
    public StereoSound Unroll(int before, int after)
    {
        var wide = new StereoSound(before + Length + after);
        for (var i = 0; i < wide.Length; i++)
        {
            // With before = 2 and Length = 10, the first sample comes from 8 and sample 12 from 0.
            var from = ((i - before) % Length + Length) % Length;
            wide.Left[i] = Left[from];
            wide.Right[i] = Right[from];
        }

        return wide;
    }

    public void Filter(params Biquad[] filters)
    {
        // The copies start with the state the given filters have now, and those filters themselves
        // don't advance.
        Biquad[] forLeft = [.. filters.Select(f => f.Copy())], forRight = [.. filters.Select(f => f.Copy())];
        for (var i = 0; i < Length; i++)
        {
            // All filters and both sides in one pass: no step has to wait for the one before it.
            double left = Left[i], right = Right[i];
            for (var f = 0; f < forLeft.Length; f++)
            {
                left = forLeft[f].Step(left);
                right = forRight[f].Step(right);
            }

            Left[i] = (float)left;
            Right[i] = (float)right;
        }
    }

    public void FadeOut(double seconds)
    {
        // A sound shorter than the fade fades from its first sample.
        var from = Math.Max(0, Length - Acoustics.Samples(seconds));
        for (var i = from; i < Length; i++)
        {
            // Half a cosine from 1 towards 0: over four samples the gains are 1, 0.85, 0.5 and
            // 0.15.
            var gain = (float)(0.5 + 0.5 * Math.Cos(Math.PI * (i - from) / (Length - from)));
            Left[i] *= gain;
            Right[i] *= gain;
        }
    }
}
