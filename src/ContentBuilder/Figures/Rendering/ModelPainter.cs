using System.Numerics;
using Quillmoor.Game;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Paints a model as a flat, inked picture without a background. Reuses its buffers; use one per thread, see <see cref="Mine"/>.
/// </summary>
public sealed class ModelPainter
{
    /// <summary>An inner line is drawn where the depth jumps by more than this.</summary>
    private const float DepthJump = .075f;

    /// <summary>A larger jump leads out of the figure, where the outer line is drawn.</summary>
    private const float Outside = 1e6f;

    /// <summary>Surfaces consist of flat facets. Close to a rim, some turn away from the viewer by this much more than their normals say.</summary>
    private const float FacetLean = .15f;

    private const float ContactRadius = .07f;

    /// <summary>Maximum number of samples processed at once; each thread keeps about sixty bytes for every one.</summary>
    private const int MostSamples = 1 << 19;

    private static readonly ThreadLocal<ModelPainter> OfThread = new(() => new ModelPainter());
    private static readonly Vector3 Ink = Materials.ToVector(Palette.Ink);

    private readonly SampleGrid _grid = new();
    private readonly LightMap _lightMap = new();
    private readonly Surroundings _surroundings = new();
    private readonly NearField _nearField = new();
    private Vector3[] _turned = [];
    private Vector3[] _normals = [];
    private Vector3[] _seen = [];
    private Vector3[] _colors = [];
    private float[] _distances = [];
    private bool[] _marked = [];

    /// <summary>The current thread's painter.</summary>
    public static ModelPainter Mine => OfThread.Value!;

    /// <summary>A model to build into. Callers clear it before they build.</summary>
    public Model Model { get; } = new();

    public SKBitmap Paint(Model model, View view)
    {
        var camera = Projection.Camera(view.Tilt);
        var samplesPerUnit = view.PixelsPerUnit * view.Samples;
        Project(model, view, camera, samplesPerUnit);
        var corners = _seen.AsSpan(0, model.Vertices.Length);
        _lightMap.Draw(model, _turned.AsSpan(0, corners.Length));
        var whole = PaintedPart(corners, view);
        var contact = Math.Max(2, (int)(samplesPerUnit * ContactRadius));

        // A large picture is painted in bands. They overlap by the distance that a sample depends on, so that no seam shows.
        var overlap = Math.Max((int)view.Outline, contact / view.Samples) + 2;
        var bandHeight = Math.Max(MostSamples / (whole.Width * view.Samples * view.Samples), overlap);
        var picture = new SKBitmap(view.Width, view.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var shifted = Vector3.Zero;
        for (var top = whole.Top; top < whole.Bottom; top += bandHeight)
        {
            var band = whole with { Top = top, Bottom = Math.Min(top + bandHeight, whole.Bottom) };
            var part = band with { Top = Math.Max(band.Top - overlap, whole.Top), Bottom = Math.Min(band.Bottom + overlap, whole.Bottom) };
            var shift = new Vector3(part.Left, part.Top, 0) * view.Samples;
            foreach (ref var corner in corners)
            {
                corner -= shift - shifted;
            }

            shifted = shift;
            _grid.Reset(part.Width * view.Samples, part.Height * view.Samples);
            Rasterizer.Draw(model, corners, _normals.AsSpan(0, corners.Length), _grid);
            _surroundings.Measure(_grid, contact);
            Reserve(_grid.Width * _grid.Height);
            Shade(view, camera, samplesPerUnit, new Vector2(view.OriginX - part.Left, view.OriginY - part.Top) * view.Samples);
            DrawInnerLines(view, camera, samplesPerUnit);
            ShrinkWithOutline(view, part, band, picture.GetPixelSpan());
        }

        return picture;
    }

    /// <summary>The rectangle that a model fills around its origin, in units, with y upwards.</summary>
    public static (Vector2 Low, Vector2 High) Extent(Model model, View view)
    {
        var camera = Projection.Camera(view.Tilt);
        var turn = SinCos(view.Turn);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var vertex in model.Vertices)
        {
            var point = camera.See(Turn(vertex.Position, turn));
            low = Vector2.Min(low, new Vector2(point.X, point.Y));
            high = Vector2.Max(high, new Vector2(point.X, point.Y));
        }

        return (low, high);
    }

    /// <summary>Most of a picture is empty, so only the pixels around the model are processed.</summary>
    private static SKRectI PaintedPart(ReadOnlySpan<Vector3> seen, View view)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var corner in seen)
        {
            low = Vector3.Min(low, corner);
            high = Vector3.Max(high, corner);
        }

        var rim = (int)view.Outline + 2;
        var part = new SKRectI((int)(low.X / view.Samples) - rim, (int)(low.Y / view.Samples) - rim,
            (int)(high.X / view.Samples) + rim + 1, (int)(high.Y / view.Samples) + rim + 1);
        if (!part.IntersectsWith(new SKRectI(0, 0, view.Width, view.Height)))
        {
            throw new InvalidOperationException("The model lies outside of its picture.");
        }

        return SKRectI.Intersect(part, new SKRectI(0, 0, view.Width, view.Height));
    }

    private void Project(Model model, View view, in Projection camera, float samplesPerUnit)
    {
        var vertices = model.Vertices;
        if (_turned.Length < vertices.Length)
        {
            _turned = new Vector3[vertices.Length * 2];
            _normals = new Vector3[vertices.Length * 2];
            _seen = new Vector3[vertices.Length * 2];
        }

        var turn = SinCos(view.Turn);
        var origin = new Vector2(view.OriginX, view.OriginY) * view.Samples;
        for (var i = 0; i < vertices.Length; i++)
        {
            _turned[i] = Turn(vertices[i].Position, turn);
            _normals[i] = Turn(vertices[i].Normal, turn);
            var point = camera.See(_turned[i]);
            _seen[i] = new Vector3(origin.X + point.X * samplesPerUnit, origin.Y - point.Y * samplesPerUnit, point.Z);
        }
    }

    private static Vector3 Turn(Vector3 v, Vector2 turn) => new(v.X * turn.Y - v.Z * turn.X, v.Y, v.X * turn.X + v.Z * turn.Y);

    private static Vector2 SinCos(float angle) => new(MathF.Sin(angle), MathF.Cos(angle));

    private void Reserve(int samples)
    {
        if (_colors.Length < samples)
        {
            _colors = new Vector3[samples];
            _distances = new float[samples];
            _marked = new bool[samples];
        }
    }

    private void Shade(View view, in Projection camera, float samplesPerUnit, Vector2 origin)
    {
        for (var y = 0; y < _grid.Height; y++)
        {
            for (var x = 0; x < _grid.Width; x++)
            {
                var sample = y * _grid.Width + x;
                var (normal, _, material) = _grid.Hits[sample];
                if (material == null)
                {
                    continue;
                }

                normal = normal.LengthSquared() > 1e-9f ? Vector3.Normalize(normal) : camera.Near;
                var depth = _grid.Depth[sample];
                var point = camera.Back(new Vector3((x - origin.X) / samplesPerUnit, (origin.Y - y) / samplesPerUnit, depth));
                var contact = Math.Clamp((_surroundings.Average[sample] - depth) * 2.2f / (3 * ContactRadius), 0, 1);
                var color = CelShading.Tone(material, normal, camera, _lightMap.Visible(point, normal), contact, view.Grounded ? point.Y
                    : null);
                _colors[sample] = material.Side ? color : SideColour.Neutral(color);
            }
        }
    }

    /// <summary>Draws ink where one thing is in front of another, and a thinner line where two things meet.</summary>
    private void DrawInnerLines(View view, in Projection camera, float samplesPerUnit)
    {
        var half = view.Outline * view.Samples * .31f;
        var (width, depth, hits) = (_grid.Width, _grid.Depth, _grid.Hits);
        var end = width * (_grid.Height - 1) - 1;
        for (var sample = 0; sample < end; sample++)
        {
            _marked[sample] = IsStep(sample, sample + 1, camera, samplesPerUnit) || IsStep(sample, sample + width, camera, samplesPerUnit);
        }

        DrawMarkedLines(half);
        for (var sample = 0; sample < end; sample++)
        {
            _marked[sample] = depth[sample] > SampleGrid.Nothing
                && (hits[sample].Group != hits[sample + 1].Group && depth[sample + 1] > SampleGrid.Nothing
                    || hits[sample].Group != hits[sample + width].Group && depth[sample + width] > SampleGrid.Nothing);
        }

        DrawMarkedLines(half * .72f);
    }

    /// <summary>
    /// Whether one thing is in front of another between two samples. At the rim of a ball the depth jumps, too, but no further than its
    /// steepness on both sides explains.
    /// </summary>
    private bool IsStep(int sample, int next, in Projection camera, float samplesPerUnit)
    {
        var jump = MathF.Abs(_grid.Depth[sample] - _grid.Depth[next]);
        return jump > DepthJump && jump < Outside
            && jump * samplesPerUnit > 2 * MathF.Min(Steepness(sample, camera), Steepness(next, camera));
    }

    /// <summary>Change of the depth for each step sideways.</summary>
    private float Steepness(int sample, in Projection camera)
    {
        var seen = camera.See(_grid.Hits[sample].Normal);
        return new Vector2(seen.X, seen.Y).Length() / MathF.Max(MathF.Abs(seen.Z) - FacetLean, 0);
    }

    private void DrawMarkedLines(float half)
    {
        var (width, height) = (_grid.Width, _grid.Height);
        _marked.AsSpan(width * (height - 1) - 1, width + 1).Clear();
        _nearField.Measure(_marked, width, height, half + .5f, _distances);
        for (var sample = 0; sample < width * height; sample++)
        {
            if (_distances[sample] >= (half + .5f) * (half + .5f) || _grid.Hits[sample].Material is not { } material)
            {
                continue;
            }

            var line = Vector3.Lerp(Ink, material.Shade * .62f, material.Glow > 0 ? .8f : .38f);
            _colors[sample] = Vector3.Lerp(_colors[sample], line, MathF.Min(half + .5f - MathF.Sqrt(_distances[sample]), 1));
        }
    }

    /// <summary>Inks the outline around the figure and averages the samples of one band into pixels.</summary>
    /// <param name="part">The painted area, which contains the band.</param>
    private void ShrinkWithOutline(View view, SKRectI part, SKRectI band, Span<byte> pixels)
    {
        int width = _grid.Width, height = _grid.Height, samples = view.Samples;
        for (var sample = 0; sample < width * height; sample++)
        {
            _marked[sample] = _grid.Hits[sample].Material != null;
        }

        var line = view.Outline * samples;
        _nearField.Measure(_marked, width, height, line + .5f, _distances);
        var share = 255f / (samples * samples);
        for (var y = band.Top - part.Top; y < band.Bottom - part.Top; y++)
        {
            for (var x = 0; x < part.Width; x++)
            {
                var sum = Vector4.Zero;
                for (var down = 0; down < samples; down++)
                {
                    var sample = (y * samples + down) * width + x * samples;
                    for (var right = 0; right < samples; right++, sample++)
                    {
                        if (_marked[sample])
                        {
                            sum += new Vector4(Vector3.Clamp(_colors[sample], Vector3.Zero, Vector3.One), 1);
                        }
                        else if (_distances[sample] < (line + .5f) * (line + .5f))
                        {
                            sum += new Vector4(Ink, 1) * MathF.Min(line + .5f - MathF.Sqrt(_distances[sample]), 1);
                        }
                    }
                }

                var pixel = ((part.Top + y) * view.Width + part.Left + x) * 4;
                pixels[pixel] = (byte)(sum.X * share + .5f);
                pixels[pixel + 1] = (byte)(sum.Y * share + .5f);
                pixels[pixel + 2] = (byte)(sum.Z * share + .5f);
                pixels[pixel + 3] = (byte)(sum.W * share + .5f);
            }
        }
    }
}
