namespace Quillmoor.Battle;

/// <summary>A shape on a body.</summary>
public sealed class zuP2DFixture(zuP2DObject body, zuP2DShape shape)
{
    public readonly zuP2DObject m_Object = body;
    public readonly zuP2DShape m_Shape = shape;
    public zuP2DFixture m_Next;
}

public sealed class zuP2DShape
{
    public float m_Radius;
}
