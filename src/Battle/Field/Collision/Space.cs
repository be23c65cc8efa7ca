namespace Quillmoor.Battle;

/// <summary>A group of bodies that touch each other, directly or through others.</summary>
internal sealed class Space
{
    private readonly List<zuP2DObject> m_ObjectList = [];
    private readonly List<Contact> m_ContactList = [];
    private readonly Stack<zuP2DObject> _open = [];
    private readonly ContactSolver _solver = new();

    /// <summary>Collects everybody whom a push of the first one can reach. A wall passes no push on.</summary>
    public void Gather(zuP2DObject first)
    {
        m_ObjectList.Clear();
        m_ContactList.Clear();
        Open(first);
        while (_open.TryPop(out var body))
        {
            m_ObjectList.Add(body);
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
                m_ContactList.Add(edge.Contact);
                if (!edge.Other.m_IsInSpace)
                {
                    Open(edge.Other);
                }
            }
        }
    }

    public void Solve(int positionIterations)
    {
        _solver.Solve(m_ContactList, positionIterations);
        foreach (var body in m_ObjectList)
        {
            // A wall can hold up several groups.
            body.m_IsInSpace = !body.IsStatic;
        }
    }

    private void Open(zuP2DObject body)
    {
        body.m_IsInSpace = true;
        _open.Push(body);
    }
}
