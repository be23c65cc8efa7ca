namespace Quillmoor.Battle;

/// <summary>Two fixtures that are close enough to touch.</summary>
internal sealed class Contact
{
    public readonly ContactEdge m_NodeA;
    public readonly ContactEdge m_NodeB;

    public Contact? m_Prev;
    public Contact? m_Next;
    public zuP2DFixture m_FixtureA = null!;
    public zuP2DFixture m_FixtureB = null!;
    public Manifold m_Manifold;

    /// <summary>Whether it already belongs to a group of touching bodies in this step.</summary>
    public bool m_IsInSpace;

    public Contact()
    {
        m_NodeA = new ContactEdge(this);
        m_NodeB = new ContactEdge(this);
    }

    public bool IsTouching => m_Manifold.IsTouching;
}

/// <summary>A contact in the list of one of its two bodies.</summary>
internal sealed class ContactEdge(Contact contact)
{
    public readonly Contact Contact = contact;
    public zuP2DObject Other = null!;
    public ContactEdge? Prev;
    public ContactEdge? Next;
}
