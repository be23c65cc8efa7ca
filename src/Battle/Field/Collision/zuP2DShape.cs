namespace Quillmoor.Battle;

public abstract class zuP2DShape
{
    public float m_Radius;

    /// <param name="pos">The body's position.</param>
    public abstract zuP2DAABB ComputeAABB(Vec2 pos);
}
