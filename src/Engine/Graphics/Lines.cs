using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A line through points in the node's measure, with a width and a colour that run from its start to its end.</summary>
public sealed class Lines : Visual
{
    /// <summary>The z of the first point decides the depth of the whole line where cameras sort by depth.</summary>
    public List<Vector3> Points { get; set; } = [];

    public float Width { get; set; } = 0.05f;

    /// <summary>Width at the end; without it the line keeps its first.</summary>
    public float? EndWidth { get; set; }

    public Rgba StartTint { get; set; } = Rgba.White;

    public Rgba EndTint { get; set; } = Rgba.White;

    /// <summary>Joins the last point to the first.</summary>
    public bool IsClosed { get; set; }

    /// <summary>Runs along the line, its left edge first.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>
    /// How far the sprite has moved on along the line, in its own lengths. Like <see cref="RepeatLength"/> this wants a texture that repeats.
    /// </summary>
    public float TextureOffset { get; set; }

    /// <summary>Length after which the sprite begins again; 0 stretches it over the whole line.</summary>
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

    /// <summary>A circle from the top, clockwise.</summary>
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

    /// <summary>A rectangle around the node, from the lower left.</summary>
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
        var (left, right) = Edges(0, 0);
        Span<Corner> corners = stackalloc Corner[4];
        for (var i = 0; i < stretches; i++)
        {
            var next = way + Vector2.Distance(At(i), At(i + 1));
            var (nextLeft, nextRight) = Edges(i + 1, next / length);
            var (tint, nextTint) = (TintAt(way / length), TintAt(next / length));
            var (u, nextU) = ((way / repeat) - TextureOffset, (next / repeat) - TextureOffset);
            corners[0] = new Corner(right, new Vector2(u, 0), tint);
            corners[1] = new Corner(nextRight, new Vector2(nextU, 0), nextTint);
            corners[2] = new Corner(nextLeft, new Vector2(nextU, 1), nextTint);
            corners[3] = new Corner(left, new Vector2(u, 1), tint);
            painter.Draw(Sprite, corners, default);
            (way, left, right) = (next, nextLeft, nextRight);
        }
    }

    private Rgba TintAt(float part) => Tint * Rgba.Mix(StartTint, EndTint, part);

    private Vector2 At(int i)
    {
        var point = Points[(i + Points.Count) % Points.Count];
        return new Vector2(point.X, point.Y);
    }

    /// <summary>The line's left and right edge at a point; at a bend they lie on the line that halves it.</summary>
    private (Vector2 Left, Vector2 Right) Edges(int i, float part)
    {
        // Sharp bends would throw their tip far out.
        const float SharpestBend = 0.35f;
        var isStart = !IsClosed && i == 0;
        var isEnd = !IsClosed && i == Points.Count - 1;
        var before = isStart ? Across(i) : Across(i - 1);
        var after = isEnd ? before : Across(i);
        var middle = before + after;
        var half = middle == Vector2.Zero ? before : Vector2.Normalize(middle);
        half /= Math.Max(Vector2.Dot(half, before), SharpestBend);
        half *= (Width + (((EndWidth ?? Width) - Width) * part)) / 2;
        return (At(i) + half, At(i) - half);
    }

    /// <summary>Points to the left of the stretch that begins at a point.</summary>
    private Vector2 Across(int i)
    {
        var along = At(i + 1) - At(i);
        return along == Vector2.Zero ? Vector2.UnitY : Vector2.Normalize(new Vector2(-along.Y, along.X));
    }
}
