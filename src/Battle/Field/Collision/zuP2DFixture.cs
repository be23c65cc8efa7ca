namespace Quillmoor.Battle;

/// <summary>A shape on a body.</summary>
public sealed class zuP2DFixture(zuP2DObject body, zuP2DShape shape)
{
    public readonly zuP2DObject m_Object = body;
    public readonly zuP2DShape m_Shape = shape;
    public zuP2DFixture? m_Next;

    /// <summary><see cref="BroadPhase.NullProxy"/> for a shape outside the world, which touches nothing.</summary>
    internal int m_ProxyId = BroadPhase.NullProxy;
}
