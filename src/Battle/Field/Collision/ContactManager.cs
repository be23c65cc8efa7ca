/*
 * Turns pairs of overlapping boxes into contacts and measures how the two fixtures of each one
 * touch. PairManager.Commit calls PairAdded and PairRemoved, which keep three linked lists in
 * step: the list of all contacts and the edge list of each of the two bodies. Collide renews the
 * manifolds that ContactSolver later reads, so it has to run first in a step.
 */
namespace Quillmoor.Battle;

/// <summary>Keeps one contact for each pair of fixtures whose boxes overlap.</summary>
internal sealed class ContactManager
{
    private readonly Stack<Contact> _unused = [];
    private Contact? _contactList;

    /// <summary>Null for a pair that can't push each other.</summary>
    public Contact? PairAdded(zuP2DFixture fixtureA, zuP2DFixture fixtureB)
    {
        // Two polygons are refused because Collide can only handle a circle as the second shape.
        // Two fixtures of one body would push that body against itself.
        if ((fixtureA.m_Object.IsStatic && fixtureB.m_Object.IsStatic)
            || fixtureA.m_Object == fixtureB.m_Object
            || (fixtureA.m_Shape is zuP2DPolygonShape && fixtureB.m_Shape is zuP2DPolygonShape))
        {
            return null;
        }

        var contact = _unused.TryPop(out var unused) ? unused : new Contact();
        // At most one shape is a polygon here. The swap makes it A and leaves a circle as B, which
        // the casts in Collide rely on.
        var isSwapped = fixtureB.m_Shape is zuP2DPolygonShape;
        contact.m_FixtureA = isSwapped ? fixtureB : fixtureA;
        contact.m_FixtureB = isSwapped ? fixtureA : fixtureB;
        // A reused contact still carries the manifold and links of its last pair.
        contact.m_Manifold = default;
        contact.m_Prev = null;
        contact.m_Next = _contactList;
        if (_contactList != null)
        {
            _contactList.m_Prev = contact;
        }

        _contactList = contact;
        Link(contact.m_NodeA, contact.m_FixtureA.m_Object, contact.m_FixtureB.m_Object);
        Link(contact.m_NodeB, contact.m_FixtureB.m_Object, contact.m_FixtureA.m_Object);
        return contact;
    }

    public void PairRemoved(Contact contact)
    {
        if (contact.m_Next != null)
        {
            contact.m_Next.m_Prev = contact.m_Prev;
        }

        if (contact.m_Prev != null)
        {
            contact.m_Prev.m_Next = contact.m_Next;
        }
        else
        {
            _contactList = contact.m_Next;
        }

        // The edges hang in the lists of the bodies that PairAdded linked them to, so the fixtures
        // must not have changed since. A contact may be removed only once, as it is then up for
        // reuse.
        Unlink(contact.m_NodeA, contact.m_FixtureA.m_Object);
        Unlink(contact.m_NodeB, contact.m_FixtureB.m_Object);
        _unused.Push(contact);
    }

    /// <summary>Updates which fixtures touch.</summary>
    public void Collide()
    {
        for (var contact = _contactList; contact != null; contact = contact.m_Next)
        {
            var posA = contact.m_FixtureA.m_Object.GetPosition();
            var posB = contact.m_FixtureB.m_Object.GetPosition();
            var circle = (zuP2DCircleShape)contact.m_FixtureB.m_Shape;
            // Lets Space.Gather collect the contact again in this step.
            contact.m_IsInSpace = false;
            contact.m_Manifold = contact.m_FixtureA.m_Shape is zuP2DPolygonShape polygon
                ? Manifold.CollidePolygonAndCircle(polygon, posA, circle, posB)
                : Manifold.CollideCircles((zuP2DCircleShape)contact.m_FixtureA.m_Shape, posA, circle, posB);
        }
    }

    private static void Link(ContactEdge edge, zuP2DObject body, zuP2DObject other)
    {
        edge.Other = other;
        edge.Prev = null;
        edge.Next = body.m_ContactList;
        if (body.m_ContactList != null)
        {
            body.m_ContactList.Prev = edge;
        }

        body.m_ContactList = edge;
    }

    private static void Unlink(ContactEdge edge, zuP2DObject body)
    {
        if (edge.Next != null)
        {
            edge.Next.Prev = edge.Prev;
        }

        if (edge.Prev != null)
        {
            edge.Prev.Next = edge.Next;
        }
        else
        {
            body.m_ContactList = edge.Next;
        }
    }
}
