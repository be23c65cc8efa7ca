using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A line through points in local coordinates, with a width and colour that can change from start to end.</summary>
public sealed class Lines : Visual
{
    /// <summary>For cameras that sort by depth, the first point's z is the depth of the whole line.</summary>
    public List<Vector3> Points { get; set; } = [];

    public float Width { get; set; } = 0.05f;

    /// <summary>Width at the end; null keeps the width constant.</summary>
    public float? EndWidth { get; set; }

    public Rgba StartTint { get; set; } = Rgba.White;

    public Rgba EndTint { get; set; } = Rgba.White;

    /// <summary>Joins the last point to the first.</summary>
    public bool IsClosed { get; set; }

    /// <summary>Drawn along the line, starting with its left edge.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>
    /// Shift of the sprite along the line, in repeat lengths. Like <see cref="RepeatLength"/> it needs a repeating texture.
    /// </summary>
    public float TextureOffset { get; set; }

    /// <summary>Length after which the sprite repeats; 0 stretches it over the whole line.</summary>
    public float RepeatLength { get; set; }

    protected internal override float Depth =>
        Points.Count == 0 ? base.Depth : Node.ToWorldPoint(Points[0]).Z;

    public void SetLine(Vector3 from, Vector3 to)
    {
        Points.Clear();
        Points.Add(from);
        Points.Add(to);
        IsClosed = false;
    }

    /// <summary>Makes the line a circle, clockwise from the top.</summary>
    public void SetCircle(float radius, int corners = 90)
    {
        Points.Clear();
        for (var i = 0; i < corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / corners);
            Points.Add(new Vector3(sin * radius, cos * radius, 0));
        }

        IsClosed = true;
    }

    /// <summary>Makes the line a rectangle around the node, starting at the lower left.</summary>
    public void SetRectangle(float width, float height)
    {
        Points.Clear();
        var (x, y) = (width / 2, height / 2);
        Points.AddRange([new(-x, -y, 0), new(x, -y, 0), new(x, y, 0), new(-x, y, 0)]);
        IsClosed = true;
    }

    protected internal override void Draw(Painter painter)
    {
        if (Points.Count < 2)
        {
            return;
        }

        var stretches = IsClosed ? Points.Count : Points.Count - 1;
        var length = 0f;
        for (var i = 0; i < stretches; i++)
        {
            length += Vector2.Distance(At(i), At(i + 1));
        }

        if (length <= 0)
        {
            return;
        }

        var repeat = RepeatLength > 0 ? RepeatLength : length;
        var way = 0f;
        var edge = EdgeAt(0, 0);
        Span<Corner> corners = stackalloc Corner[4];
        for (var i = 0; i < stretches; i++)
        {
            var next = way + Vector2.Distance(At(i), At(i + 1));
            var nextEdge = EdgeAt(i + 1, next / length);
            var soft = Sprite is null ? 0.5f / painter.PixelsPerMeasure : 0;
            var start = new Cut(At(i), edge, (way / repeat) - TextureOffset, TintAt(way / length), SoftPart(soft, way / length));
            var end = new Cut(At(i + 1), nextEdge, (next / repeat) - TextureOffset, TintAt(next / length), SoftPart(soft, next / length));
            DrawBand(painter, corners, start, end, (-1, -1, 1), (1, -1, 1));
            if (Sprite is null)
            {
                // A plain line fades out over one pixel on both sides, as antialiasing.
                DrawBand(painter, corners, start, end, (-1, 1, 0), (-1, -1, 1));
                DrawBand(painter, corners, start, end, (1, -1, 1), (1, 1, 0));
            }

            (way, edge) = (next, nextEdge);
        }
    }

    /// <summary>Draws the band between two distances from the line's middle; see <see cref="Cut.At"/>.</summary>
    private void DrawBand(Painter painter, Span<Corner> corners, in Cut start, in Cut end,
        (int Side, int Soft, float Opacity) low, (int Side, int Soft, float Opacity) high)
    {
        corners[0] = start.At(low);
        corners[1] = end.At(low);
        corners[2] = end.At(high);
        corners[3] = start.At(high);
        painter.Draw(Sprite, corners, default);
    }

    private float SoftPart(float soft, float part) => Math.Min(soft / Math.Max(WidthAt(part) / 2, 1e-6f), 1);

    private float WidthAt(float part) => Width + (((EndWidth ?? Width) - Width) * part);

    private Rgba TintAt(float part) => Tint * Rgba.Mix(StartTint, EndTint, part);

    private Vector2 At(int i)
    {
        var point = Points[(i + Points.Count) % Points.Count];
        return new Vector2(point.X, point.Y);
    }

    /// <summary>The offset from a point to the line's left edge; at a bend it lies on the bisector.</summary>
    private Vector2 EdgeAt(int i, float part)
    {
        // Limits how far the tip of a sharp bend sticks out.
        const float SharpestBend = 0.35f;
        var isStart = !IsClosed && i == 0;
        var isEnd = !IsClosed && i == Points.Count - 1;
        var before = isStart ? Across(i) : Across(i - 1);
        var after = isEnd ? before : Across(i);
        var middle = before + after;
        var half = middle == Vector2.Zero ? before : Vector2.Normalize(middle);
        half /= Math.Max(Vector2.Dot(half, before), SharpestBend);
        return half * WidthAt(part) / 2;
    }

    /// <summary>The direction to the left of the segment that starts at a point.</summary>
    private Vector2 Across(int i)
    {
        var along = At(i + 1) - At(i);
        return along == Vector2.Zero ? Vector2.UnitY : Vector2.Normalize(new Vector2(-along.Y, along.X));
    }

    /// <summary>The cross-section of the line at one of its points.</summary>
    /// <param name="Soft">The fraction of half the width over which it fades, to either side of the edge.</param>
    private readonly record struct Cut(Vector2 Point, Vector2 Edge, float Along, Rgba Tint, float Soft)
    {
        /// <summary>A point at the right (-1) or left edge (1), moved outwards (1) or inwards (-1) by the soft fraction.</summary>
        public Corner At((int Side, int Soft, float Opacity) place)
        {
            var distance = place.Side * (1 + (place.Soft * Soft));
            return new Corner(Point + (Edge * distance), new Vector2(Along, (distance + 1) / 2), Tint with { A = Tint.A * place.Opacity });
        }
    }
}
