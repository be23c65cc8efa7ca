namespace Quillmoor.Battle;

public abstract class zuP2DShape
{
    public float m_Radius;

    /// <param name="pos">Where the body stands.</param>
    public abstract zuP2DAABB ComputeAABB(Vec2 pos);
}
