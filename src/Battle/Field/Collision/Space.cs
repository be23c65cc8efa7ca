namespace Quillmoor.Battle;

/// <summary>A group of bodies that touch each other, directly or through others.</summary>
internal sealed class Space
{
    private readonly List<zuP2DObject> _objectList = [];
    private readonly List<Contact> _contactList = [];
    private readonly Stack<zuP2DObject> _open = [];
    private readonly ContactSolver _solver = new();

    /// <summary>Collects all bodies that a push of the first one can reach. Walls don't pass a push on.</summary>
    public void Gather(zuP2DObject first)
    {
        _objectList.Clear();
        _contactList.Clear();
        Open(first);
        while (_open.TryPop(out var body))
        {
            _objectList.Add(body);
            if (body.IsStatic)
            {
                continue;
            }

            for (var edge = body.m_ContactList; edge != null; edge = edge.Next)
            {
                if (!edge.Contact.IsTouching || edge.Contact.m_IsInSpace)
                {
                    continue;
                }

                edge.Contact.m_IsInSpace = true;
                _contactList.Add(edge.Contact);
                if (!edge.Other.m_IsInSpace)
                {
                    Open(edge.Other);
                }
            }
        }
    }

    public void Solve(int positionIterations)
    {
        _solver.Solve(_contactList, positionIterations);
        foreach (var body in _objectList)
        {
            // A wall can belong to several groups.
            body.m_IsInSpace = !body.IsStatic;
        }
    }

    private void Open(zuP2DObject body)
    {
        body.m_IsInSpace = true;
        _open.Push(body);
    }
}
