namespace Quillmoor.Battle;

/// <summary>Where and in which direction two shapes touch, relative to their bodies.</summary>
internal struct Manifold
{
    private const float Epsilon = 1.1920929e-07f;

    public bool IsTouching;

    /// <summary>Whether the first shape touches the circle with an edge or corner; otherwise both are circles.</summary>
    public bool IsFace;

    /// <summary>Points away from the face.</summary>
    public Vec2 m_LocalPlaneNormal;

    /// <summary>A point on the face, or the centre of the first circle.</summary>
    public Vec2 m_LocalPoint;

    /// <summary>The centre of the second shape, which is always a circle.</summary>
    public Vec2 m_CircleCentre;

    public static Manifold CollideCircles(zuP2DCircleShape a, Vec2 posA, zuP2DCircleShape b, Vec2 posB)
    {
        var gap = posB + b.m_Pos - (posA + a.m_Pos);
        var radius = a.m_Radius + b.m_Radius;
        return Vec2.Dot(gap, gap) > radius * radius
            ? default
            : new Manifold { IsTouching = true, m_LocalPoint = a.m_Pos, m_CircleCentre = b.m_Pos };
    }

    public static Manifold CollidePolygonAndCircle(zuP2DPolygonShape polygon, Vec2 posA, zuP2DCircleShape circle, Vec2 posB)
    {
        var centre = posB + circle.m_Pos - posA;
        var radius = polygon.m_Radius + circle.m_Radius;
        var edge = 0;
        var separation = float.MinValue;
        for (var i = 0; i < polygon.Vertices.Length; i++)
        {
            var distance = Vec2.Dot(polygon.Normals[i], centre - polygon.Vertices[i]);
            if (distance > radius)
            {
                return default;
            }

            if (distance > separation)
            {
                separation = distance;
                edge = i;
            }
        }

        var start = polygon.Vertices[edge];
        var end = polygon.EndOfEdge(edge);
        var middle = (start + end) * 0.5f;
        var normal = polygon.Normals[edge];
        if (separation >= Epsilon)
        {
            if (Vec2.Dot(centre - start, end - start) <= 0)
            {
                return FromCorner(start, centre, radius, circle);
            }

            if (Vec2.Dot(centre - end, start - end) <= 0)
            {
                return FromCorner(end, centre, radius, circle);
            }

            if (Vec2.Dot(centre - middle, normal) > radius)
            {
                return default;
            }
        }

        return Face(normal, middle, circle);
    }

    private static Manifold FromCorner(Vec2 corner, Vec2 centre, float radius, zuP2DCircleShape circle)
    {
        var gap = centre - corner;
        return Vec2.Dot(gap, gap) > radius * radius ? default : Face(gap.Normalized, corner, circle);
    }

    private static Manifold Face(Vec2 normal, Vec2 point, zuP2DCircleShape circle) =>
        new() { IsTouching = true, IsFace = true, m_LocalPlaneNormal = normal, m_LocalPoint = point, m_CircleCentre = circle.m_Pos };
}
