using System.Numerics;

namespace Quillmoor.ContentBuilder;

public static class Fourier
{
    /// <summary>Transforms in place. The length must be a power of two.</summary>
    public static void Transform(Complex[] x)
    {
        var n = x.Length;
        for (int i = 1, j = 0; i < n; i++)
        {
            var bit = n >> 1;
            for (; (j & bit) != 0; bit >>= 1)
            {
                j ^= bit;
            }

            j ^= bit;
            if (i < j)
            {
                (x[i], x[j]) = (x[j], x[i]);
            }
        }

        for (var half = 1; half < n; half *= 2)
        {
            var turn = Complex.FromPolarCoordinates(1, -Math.PI / half);
            for (var start = 0; start < n; start += 2 * half)
            {
                var factor = Complex.One;
                for (var k = start; k < start + half; k++)
                {
                    var odd = x[k + half] * factor;
                    (x[k], x[k + half]) = (x[k] + odd, x[k] - odd);
                    factor *= turn;
                }
            }
        }
    }

    /// <summary>The power of each frequency up to half the sample rate in a section of both channels, with a window applied.</summary>
    public static double[] Power(StereoSound sound, int from, int size)
    {
        var x = new Complex[size];
        for (var i = 0; i < size && from + i < sound.Length; i++)
        {
            var window = 0.5 - 0.5 * Math.Cos(2 * Math.PI * i / size);
            x[i] = new Complex(sound.Left[from + i] * window, sound.Right[from + i] * window);
        }

        Transform(x);

        // The left channel is the real part and the right one the imaginary part; mirrored frequencies contain both.
        var power = new double[size / 2];
        for (var k = 1; k < size / 2; k++)
        {
            power[k] = Square(x[k]) + Square(x[size - k]);
        }

        return power;
    }

    private static double Square(Complex x) => x.Real * x.Real + x.Imaginary * x.Imaginary;
}
