using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>The point on a surface that one sample shows; without a material where there is none.</summary>
public record struct Hit(Vector3 Normal, int Group, Material? Material);

/// <summary>The surface nearest to the viewer for every sample of a picture.</summary>
public sealed class SampleGrid
{
    /// <summary>Depth of empty samples.</summary>
    public const float Nothing = -1e9f;

    public int Width { get; private set; }

    public int Height { get; private set; }

    public float[] Depth { get; private set; } = [];

    public Hit[] Hits { get; private set; } = [];

    /// <summary>Sets the size and clears the grid. Buffers are reused for the next picture.</summary>
    public void Reset(int width, int height)
    {
        Width = width;
        Height = height;
        var count = width * height;
        if (Depth.Length < count)
        {
            Depth = new float[count];
            Hits = new Hit[count];
        }

        Array.Fill(Depth, Nothing, 0, count);
        Array.Clear(Hits, 0, count);
    }
}
