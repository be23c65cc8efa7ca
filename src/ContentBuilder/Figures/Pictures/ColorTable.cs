/*
 * Reduces a picture to at most 256 colours by repeatedly splitting groups of similar ones. Of
 * gathers the pixels into shades by the upper bits of their four channels, then Split divides the
 * shades into boxes. A box's position in that list is both its place in the palette and the index
 * its pixels get. Pixels must be four bytes in the order red, green, blue, opacity, with
 * premultiplied colours, because ColorOf divides the opacity out again.
 */
using System.Numerics;
using Quillmoor.Game;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>The best palette for a picture, and the palette index of each pixel.</summary>
public sealed record ColorTable(SKColor[] Colors, byte[] Indices)
{
    private const int Size = 256;

    /// <summary>Colours with the same upper bits are merged from the start.</summary>
    private const int Bits = 5;

    public static ColorTable Of(SKBitmap picture)
    {
        var pixels = picture.GetPixelSpan();
        var keys = new int[pixels.Length / 4];
        // Holds a shade's position in the list plus one, so that 0 can mean a key not seen yet.
        var shadeOfKey = new int[1 << 4 * Bits];
        var shades = new List<Shade>();
        for (var i = 0; i < keys.Length; i++)
        {
            var pixel = pixels.Slice(i * 4, 4);
            var key = 0;
            foreach (var channel in pixel)
            {
                // Channel values 200 to 207 all become 25 and share a key, while Sum still adds up
                // their exact values.
                key = key << Bits | channel >> 8 - Bits;
            }

            keys[i] = key;
            if (shadeOfKey[key] == 0)
            {
                shades.Add(new Shade(key));
                shadeOfKey[key] = shades.Count;
            }

            var shade = shades[shadeOfKey[key] - 1];
            shade.Sum += new Vector4(pixel[0], pixel[1], pixel[2], pixel[3]);
            shade.Count++;
        }

        var boxes = Split(shades);
        // The same array now changes from shade positions to box numbers, which works because no
        // shade is looked up through it any more.
        var indexOfKey = shadeOfKey;
        for (var box = 0; box < boxes.Count; box++)
        {
            foreach (var shade in boxes[box])
            {
                indexOfKey[shade.Key] = box;
            }
        }

        return new ColorTable(boxes.Select(ColorOf).ToArray(), Array.ConvertAll(keys, key => (byte)indexOfKey[key]));
    }

    /// <summary>Splits the box with the largest error along its widest side, until there are enough boxes.</summary>
    private static List<Shade[]> Split(List<Shade> shades)
    {
        foreach (var shade in shades)
        {
            shade.Mean = shade.Sum / shade.Count;
        }

        // Fully transparent pixels have to stay transparent.
        var clear = shades.Where(s => s.Mean.W == 0).ToArray();
        var boxes = new List<Shade[]> { shades.Except(clear).ToArray() };
        var queue = new PriorityQueue<int, float>();
        queue.Enqueue(0, 0);
        // One place stays free for the clear box, so that every index fits a byte. Boxes of one
        // shade leave the queue for good, which ends the loop early when there are few colours.
        while (boxes.Count < Size - 1 && queue.TryDequeue(out var index, out _))
        {
            var box = boxes[index];
            if (box.Length < 2)
            {
                continue;
            }

            var (axis, middle) = WidestSide(box);
            boxes[index] = box.Where(s => s.Mean[axis] <= middle).ToArray();
            boxes.Add(box.Where(s => s.Mean[axis] > middle).ToArray());
            // The queue hands out the smallest priority first, so the error is negated.
            queue.Enqueue(index, -Error(boxes[index]));
            queue.Enqueue(boxes.Count - 1, -Error(boxes[^1]));
        }

        if (clear.Length > 0)
        {
            boxes.Add(clear);
        }

        return boxes.Where(box => box.Length > 0).ToList();
    }

    private static (int Axis, float Middle) WidestSide(Shade[] box)
    {
        var mean = MeanOf(box);
        var spread = Vector4.Zero;
        var (low, high) = (new Vector4(float.MaxValue), new Vector4(float.MinValue));
        foreach (var shade in box)
        {
            spread += (shade.Mean - mean) * (shade.Mean - mean) * shade.Count;
            (low, high) = (Vector4.Min(low, shade.Mean), Vector4.Max(high, shade.Mean));
        }

        var axis = Enumerable.Range(0, 4).MaxBy(i => high[i] > low[i] ? spread[i] : -1);

        // Rounding must not leave one half empty.
        return (axis, mean[axis] < high[axis] ? mean[axis] : low[axis]);
    }

    private static float Error(Shade[] box)
    {
        var mean = MeanOf(box);
        // The square root keeps large areas from taking the whole palette: 10,000 pixels weigh 100
        // times as much as one.
        return box.Sum(shade => Vector4.DistanceSquared(shade.Mean, mean) * MathF.Sqrt(shade.Count));
    }

    private static Vector4 MeanOf(Shade[] box) =>
        box.Aggregate(Vector4.Zero, (sum, shade) => sum + shade.Sum) / box.Sum(shade => (float)shade.Count);

    private static SKColor ColorOf(Shade[] box)
    {
        var mean = MeanOf(box);
        // At least 1, so that a clear box doesn't divide by zero. A mean of (32, 16, 0, 128)
        // becomes red 64, green 32, blue 0 at opacity 128.
        var opacity = MathF.Max(mean.W, 1) / 255;
        byte Channel(float value) => (byte)Math.Clamp(value / opacity + .5f, 0, 255);
        var color = new SKColor(Channel(mean.X), Channel(mean.Y), Channel(mean.Z), (byte)(mean.W + .5f));

        // The average of neutral colours must not look like the colour of a side.
        var neutral = box.All(shade => SideColour.Amount(new Vector3(shade.Mean.X, shade.Mean.Y, shade.Mean.Z)) < 2);
        return neutral ? color.WithRed(Math.Max(color.Red, Math.Min(color.Green, color.Blue))) : color;
    }

    /// <summary>
    /// Has to be a class: Of adds to the instance in the list through a local variable, and a
    /// struct would only change a copy.
    /// </summary>
    private sealed class Shade(int key)
    {
        public int Key { get; } = key;

        public Vector4 Sum { get; set; }

        public int Count { get; set; }

        public Vector4 Mean { get; set; }
    }
}
