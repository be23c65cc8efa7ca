namespace Quillmoor.Battle;

/// <summary>A body with a position, but without speed or rotation.</summary>
public sealed class zuP2DObject
{
    internal zuP2DObject? m_Prev;
    internal zuP2DObject? m_Next;
    internal ContactEdge? m_ContactList;

    /// <summary>Whether it already belongs to a group of touching bodies in this step.</summary>
    internal bool m_IsInSpace;

    private readonly BroadPhase _broadPhase;
    private Vec2 _pos;
    private zuP2DFixture? _fixtureList;

    internal zuP2DObject(BroadPhase broadPhase, Vec2 pos)
    {
        _broadPhase = broadPhase;
        _pos = pos;
    }

    public float m_Mass { get; private set; }

    public float m_InvMass { get; private set; }

    /// <summary>Whether nothing can move it, as with walls and towers.</summary>
    public bool IsStatic { get; private set; } = true;

    /// <summary>Whether it has left the world; it then stays where it is.</summary>
    public bool IsFrozen { get; private set; }

    /// <summary>How easily the body is pushed away.</summary>
    internal float Mobility => m_Mass * m_InvMass;

    public Vec2 GetPosition() => _pos;

    /// <summary>The newest fixture, first in the list.</summary>
    public zuP2DFixture? GetFixtureList() => _fixtureList;

    public zuP2DFixture CreateFixture(zuP2DFixtureDef definition)
    {
        _fixtureList = new zuP2DFixture(this, definition.CreateShape()) { m_Next = _fixtureList };
        CreateProxy(_fixtureList);
        return _fixtureList;
    }

    public void DestroyFixture(zuP2DFixture fixture)
    {
        if (_fixtureList == fixture)
        {
            _fixtureList = fixture.m_Next;
        }
        else
        {
            var before = _fixtureList;
            while (before != null && before.m_Next != fixture)
            {
                before = before.m_Next;
            }

            before?.m_Next = fixture.m_Next;
        }

        DestroyProxy(fixture);
    }

    /// <summary>The heavier a body, the less it is pushed away; a fixed one never is.</summary>
    public void SetMass(float weight, bool isFixed)
    {
        var wasStatic = IsStatic;
        m_Mass = weight > 0 ? 1 / weight : 0;
        m_InvMass = m_Mass > 0 ? 1 : 0;
        IsStatic = m_Mass <= 0;
        if (IsStatic != wasStatic)
        {
            RenewProxies();
        }

        if (isFixed)
        {
            m_Mass = m_InvMass = 0;
            IsStatic = true;
        }
    }

    /// <summary>False if the body has left the world for good.</summary>
    public bool SetTransform(Vec2 pos)
    {
        if (IsFrozen)
        {
            return false;
        }

        _pos = pos;
        for (var fixture = _fixtureList; fixture != null; fixture = fixture.m_Next)
        {
            var box = fixture.m_Shape.ComputeAABB(pos);
            if (fixture.m_ProxyId == BroadPhase.NullProxy || !_broadPhase.InRange(box))
            {
                IsFrozen = true;
                return false;
            }

            _broadPhase.MoveProxy(fixture.m_ProxyId, box);
        }

        _broadPhase.Commit();
        return true;
    }

    /// <summary>Moves the body. Its proxies are updated later, by the unit's <see cref="SetTransform"/>.</summary>
    internal void Push(Vec2 offset) => _pos += offset;

    /// <summary>Which pairs are tracked depends on which bodies can move.</summary>
    private void RenewProxies()
    {
        for (var fixture = _fixtureList; fixture != null; fixture = fixture.m_Next)
        {
            DestroyProxy(fixture);
            CreateProxy(fixture);
        }
    }

    private void CreateProxy(zuP2DFixture fixture)
    {
        var box = fixture.m_Shape.ComputeAABB(_pos);
        if (_broadPhase.InRange(box))
        {
            fixture.m_ProxyId = _broadPhase.CreateProxy(box, fixture);
        }
    }

    private void DestroyProxy(zuP2DFixture fixture)
    {
        if (fixture.m_ProxyId != BroadPhase.NullProxy)
        {
            _broadPhase.DestroyProxy(fixture.m_ProxyId);
            fixture.m_ProxyId = BroadPhase.NullProxy;
        }
    }
}
