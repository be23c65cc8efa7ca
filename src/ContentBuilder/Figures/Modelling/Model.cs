using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>Chooses the material at a point of a shape, given the shape's own material. Null leaves a hole.</summary>
public delegate Material? PaintRule(Vector3 point, Material own);

/// <summary>A patch of columns × rows quads whose corners are consecutive in the model's vertices.</summary>
/// <param name="Group">A thin ink line is drawn where two groups meet.</param>
/// <param name="HasHoles">The paint rule leaves holes, so it has to be applied even where only the shape counts.</param>
/// <param name="Hidden">The winding direction of triangles that are never visible, as the inside of a solid; 0 for none.</param>
public readonly record struct Surface(Material Material, PaintRule? Paint, int Group, int First, int Columns, int Rows, bool HasHoles,
    int Hidden);

/// <param name="Local">The point on the shape that paint rules get.</param>
public readonly record struct Vertex(Vector3 Position, Vector3 Normal, Vector3 Local);

/// <summary>
/// A small 3D model that is rebuilt for every pose. One unit is a long step; y is up and z is forward. Reuse one model and clear it between
/// pictures, so that it doesn't allocate again.
/// </summary>
public sealed partial class Model
{
    private readonly Stack<Matrix4x4> _outerPlaces = new();
    private Matrix4x4 _place = Matrix4x4.Identity;
    private int _group;
    private Vertex[] _vertices = new Vertex[1 << 16];
    private Vector3[] _points = new Vector3[4096];
    private int _vertexCount;

    public List<Surface> Surfaces { get; } = [];

    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, _vertexCount);

    /// <summary>Scales the number of quads; small pictures need fewer.</summary>
    public float Detail { get; set; } = 1;

    public void Clear()
    {
        Surfaces.Clear();
        _outerPlaces.Clear();
        _place = Matrix4x4.Identity;
        _vertexCount = _group = 0;
    }

    /// <summary>Builds something in a space inside the current one.</summary>
    public void In(Matrix4x4 inner, Action build)
    {
        _outerPlaces.Push(_place);
        _place = inner * _place;
        build();
        _place = _outerPlaces.Pop();
    }

    /// <summary>Separates the following shapes from the previous ones by a thin ink line.</summary>
    public void Separate() => _group++;

    /// <summary>
    /// Adds a surface from a function of two numbers, each from 0 to 1. Normals come from neighbouring points.
    /// </summary>
    /// <param name="closed">The last column joins the first.</param>
    /// <param name="local">The point that paint rules get; by default the point itself.</param>
    /// <param name="solid">The surface is closed, with rows going up and columns to the right, so its inside needn't be drawn.</param>
    public void Grid(Material material, int columns, int rows, bool closed, Func<float, float, Vector3> shape, PaintRule? paint = null,
        Func<float, float, Vector3>? local = null, bool solid = false)
    {
        var width = columns + 1;
        var count = width * (rows + 1);
        Reserve(count);

        // Mirroring reverses the winding of a surface, so its normals have to be reversed as well.
        var outwards = _place.GetDeterminant() < 0 ? -1 : 1;
        var first = _vertexCount;
        for (var row = 0; row <= rows; row++)
        {
            for (var column = 0; column <= columns; column++)
            {
                _points[row * width + column] = shape(column / (float)columns, row / (float)rows);
            }
        }

        for (var row = 0; row <= rows; row++)
        {
            for (var column = 0; column <= columns; column++)
            {
                var point = _points[row * width + column];
                _vertices[_vertexCount++] = new Vertex(
                    Vector3.Transform(point, _place),
                    outwards * Unit(Vector3.TransformNormal(NormalAt(column, row, columns, rows, closed), _place)),
                    local == null ? point : local(column / (float)columns, row / (float)rows));
            }
        }

        var holes = paint != null && HasHoles(material, paint, _vertices.AsSpan(first, count));
        Surfaces.Add(new Surface(material, paint, _group, first, columns, rows, holes, solid && !holes ? outwards : 0));
    }

    private static bool HasHoles(Material material, PaintRule paint, ReadOnlySpan<Vertex> corners)
    {
        foreach (var corner in corners)
        {
            if (paint(corner.Local, material) == null)
            {
                return true;
            }
        }

        return false;
    }

    private Vector3 NormalAt(int column, int row, int columns, int rows, bool closed)
    {
        var width = columns + 1;
        var normal = Across(column, row);
        if (normal != Vector3.Zero || row != 0 && row != rows)
        {
            return normal;
        }

        // All corners of a pole are the same point: its normal is the average of the adjacent ring.
        var ring = row == 0 ? 1 : rows - 1;
        var sum = Vector3.Zero;
        for (var i = 0; i < columns; i++)
        {
            sum += Across(i, ring);
        }

        return Unit(sum);

        Vector3 Across(int c, int r)
        {
            var left = closed ? (c + columns - 1) % columns : Math.Max(c - 1, 0);
            var right = closed ? (c + 1) % columns : Math.Min(c + 1, columns);
            var alongRow = _points[r * width + right] - _points[r * width + left];
            var alongColumn = _points[Math.Min(r + 1, rows) * width + c] - _points[Math.Max(r - 1, 0) * width + c];
            return Unit(Vector3.Cross(alongRow, alongColumn));
        }
    }

    private static Vector3 Unit(Vector3 vector)
    {
        var length = vector.Length();
        return length > 1e-9f ? vector / length : Vector3.Zero;
    }

    private void Reserve(int count)
    {
        if (_points.Length < count)
        {
            _points = new Vector3[count * 2];
        }

        if (_vertices.Length < _vertexCount + count)
        {
            Array.Resize(ref _vertices, Math.Max(_vertices.Length * 2, _vertexCount + count));
        }
    }

    private int Steps(int full) => Math.Max(6, (int)MathF.Round(full * Detail));
}
