using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>What the painter knows about every sample of a picture: the surface nearest to the viewer.</summary>
public sealed class SampleGrid
{
    /// <summary>Depth where nothing is.</summary>
    public const float Nothing = -1e9f;

    public int Width { get; private set; }

    public int Height { get; private set; }

    public float[] Depth { get; private set; } = [];

    public Vector3[] Normal { get; private set; } = [];

    /// <summary>Number of the surface, 0 where nothing is.</summary>
    public short[] Group { get; private set; } = [];

    public Material?[] Material { get; private set; } = [];

    /// <summary>Sets the size and empties the grid. Memory is kept for the next picture.</summary>
    public void Reset(int width, int height)
    {
        Width = width;
        Height = height;
        var count = width * height;
        if (Depth.Length < count)
        {
            Depth = new float[count];
            Normal = new Vector3[count];
            Group = new short[count];
            Material = new Material?[count];
        }

        Array.Fill(Depth, Nothing, 0, count);
        Array.Clear(Material, 0, count);
    }
}
