using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>The model seen from the light: points hidden from it are in shadow, so heads shade bodies.</summary>
public sealed class LightMap
{
    /// <summary>Fixed relative to the picture, not to the figure: from the upper left, in front of the figure.</summary>
    public static readonly Vector3 Light = Vector3.Normalize(new Vector3(-.42f, .86f, .62f));

    private const int Size = 256;
    private const float Bias = .035f;
    private const float Spread = .9f;

    private static readonly Projection Lamp = Projection.Against(Light);

    private readonly SampleGrid _grid = new();
    private Vector3[] _seen = [];
    private Vector2 _corner;
    private float _scale;

    public void Draw(Model model, ReadOnlySpan<Vector3> turned)
    {
        if (_seen.Length < turned.Length)
        {
            _seen = new Vector3[turned.Length * 2];
        }

        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        for (var i = 0; i < turned.Length; i++)
        {
            _seen[i] = Lamp.See(turned[i]);
            low = Vector3.Min(low, _seen[i]);
            high = Vector3.Max(high, _seen[i]);
        }

        _corner = new Vector2(low.X, high.Y);
        _scale = (Size - 4) / MathF.Max(high.X - low.X, high.Y - low.Y);
        for (var i = 0; i < turned.Length; i++)
        {
            _seen[i] = new Vector3((_seen[i].X - low.X) * _scale + 2, (high.Y - _seen[i].Y) * _scale + 2, _seen[i].Z);
        }

        _grid.Reset(Size, Size);
        Rasterizer.Draw(model, _seen.AsSpan(0, turned.Length), default, _grid);
    }

    /// <summary>1 in full light, 0 in shadow, and in between at the edge of a shadow.</summary>
    public float Visible(Vector3 point, Vector3 normal)
    {
        var lamp = Lamp.See(point + normal * .025f);
        var x = Math.Clamp((lamp.X - _corner.X) * _scale + 2, 1, Size - 2);
        var y = Math.Clamp((_corner.Y - lamp.Y) * _scale + 2, 1, Size - 2);
        var limit = lamp.Z + Bias;
        var depth = _grid.Depth;
        var lit = 0;
        for (var down = -1; down <= 1; down++)
        {
            var row = (int)(y + down * Spread) * Size;
            lit += depth[row + (int)(x - Spread)] < limit ? 1 : 0;
            lit += depth[row + (int)x] < limit ? 1 : 0;
            lit += depth[row + (int)(x + Spread)] < limit ? 1 : 0;
        }

        return Curves.Step(.25f, .75f, lit / 9f);
    }
}
