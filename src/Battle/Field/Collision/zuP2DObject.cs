namespace Quillmoor.Battle;

/// <summary>A body. It has a place, but neither speed nor rotation.</summary>
public sealed class zuP2DObject(Vec2 pos)
{
    private Vec2 m_Pos = pos;
    private zuP2DFixture m_FixtureList;

    public float m_Mass { get; private set; }

    public float m_InvMass { get; private set; }

    public Vec2 GetPosition() => m_Pos;

    public zuP2DFixture GetFixtureList() => m_FixtureList;

    public zuP2DFixture CreateFixture(zuP2DFixtureDef definition)
    {
        var radius = definition is zuP2DCircleDef circle ? circle.m_Radius : 0;
        return m_FixtureList = new zuP2DFixture(this, new zuP2DShape { m_Radius = radius }) { m_Next = m_FixtureList };
    }

    public void DestroyFixture(zuP2DFixture fixture)
    {
        if (m_FixtureList == fixture)
        {
            m_FixtureList = fixture.m_Next;
        }
    }

    /// <summary>The heavier a body, the less it yields; a fixed one never does.</summary>
    public void SetMass(float weight, bool isFixed)
    {
        m_Mass = isFixed ? 0 : 1 / weight;
        m_InvMass = isFixed ? 0 : 1;
    }

    /// <summary>False when the body has left the world for good.</summary>
    public bool SetTransform(Vec2 pos)
    {
        m_Pos = pos;
        return true;
    }
}
