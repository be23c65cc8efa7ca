namespace Quillmoor.Battle;

/// <summary>A convex shape with counter-clockwise vertices. It has a small radius, so that circles stop just before its edges.</summary>
public sealed class zuP2DPolygonShape : zuP2DShape
{
    private const float PolygonRadius = 0.01f;

    private readonly Vec2[] _vertices;
    private readonly Vec2[] _normals;

    public zuP2DPolygonShape(zuP2DPolygonDef definition)
    {
        m_Radius = PolygonRadius;
        _vertices = definition.m_Vertices[..definition.m_VertexCount];
        _normals = new Vec2[_vertices.Length];
        for (var i = 0; i < _vertices.Length; i++)
        {
            var edge = EndOfEdge(i) - _vertices[i];
            _normals[i] = new Vec2(edge.Y, -edge.X).Normalized;
        }
    }

    public ReadOnlySpan<Vec2> Vertices => _vertices;

    /// <summary>The outward normal of the edge from each vertex to the next.</summary>
    public ReadOnlySpan<Vec2> Normals => _normals;

    public Vec2 EndOfEdge(int index) => _vertices[index + 1 < _vertices.Length ? index + 1 : 0];

    public override zuP2DAABB ComputeAABB(Vec2 pos)
    {
        var lower = _vertices[0];
        var upper = lower;
        foreach (var vertex in _vertices)
        {
            lower = new Vec2(MathF.Min(lower.X, vertex.X), MathF.Min(lower.Y, vertex.Y));
            upper = new Vec2(MathF.Max(upper.X, vertex.X), MathF.Max(upper.Y, vertex.Y));
        }

        var skin = new Vec2(m_Radius, m_Radius);
        return new zuP2DAABB(lower + pos - skin, upper + pos + skin);
    }
}
