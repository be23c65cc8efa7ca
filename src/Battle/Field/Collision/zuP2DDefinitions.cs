/*
 * Holds the settings from which zuP2DObject.CreateFixture and zuP2DWorld.CreateObject build shapes
 * and bodies; CreateShape makes a new shape on each call.
 */
namespace Quillmoor.Battle;

/// <summary>Describes a new body.</summary>
public sealed class zuP2DObjectDefine
{
    public Vec2 m_Pos;
}

/// <summary>Describes a new shape on a body.</summary>
public abstract class zuP2DFixtureDef
{
    internal abstract zuP2DShape CreateShape();
}

public sealed class zuP2DCircleDef : zuP2DFixtureDef
{
    public Vec2 m_LocalPos;
    public float m_Radius = 1;

    internal override zuP2DShape CreateShape() => new zuP2DCircleShape(this) { m_Radius = m_Radius };
}

public sealed class zuP2DPolygonDef : zuP2DFixtureDef
{
    /// <summary>
    /// Only the first m_VertexCount entries are used, and there is room for eight.
    /// </summary>
    public readonly Vec2[] m_Vertices = new Vec2[8];
    public int m_VertexCount;

    /// <summary>
    /// Needs x1 &lt; x2 and y1 &lt; y2 for the normals to point outwards: from (0, 0) to (2, 0) the
    /// normal is (0, -1).
    /// </summary>
    public void SetAsBox(float x1, float y1, float x2, float y2)
    {
        m_Vertices[0] = new Vec2(x1, y1);
        m_Vertices[1] = new Vec2(x2, y1);
        m_Vertices[2] = new Vec2(x2, y2);
        m_Vertices[3] = new Vec2(x1, y2);
        m_VertexCount = 4;
    }

    internal override zuP2DShape CreateShape() => new zuP2DPolygonShape(this);
}
