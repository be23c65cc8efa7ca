/*
 * Bounds a circle with a square reaching m_Radius from its centre; the constructor takes only the
 * position, so the creator sets the radius.
 */
namespace Quillmoor.Battle;

public sealed class zuP2DCircleShape(zuP2DCircleDef definition) : zuP2DShape
{
    /// <summary>The centre relative to the body.</summary>
    public readonly Vec2 m_Pos = definition.m_LocalPos;

    public override zuP2DAABB ComputeAABB(Vec2 pos)
    {
        var centre = pos + m_Pos;
        var radius = new Vec2(m_Radius, m_Radius);
        return new zuP2DAABB(centre - radius, centre + radius);
    }
}
