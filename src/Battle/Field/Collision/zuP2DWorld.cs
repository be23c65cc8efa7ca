namespace Quillmoor.Battle;

/// <summary>
/// Bodies that push each other apart, over the square from one bound to the other. Every list runs from the newest to the oldest, and
/// what a step comes to depends on that order.
/// </summary>
public sealed class zuP2DWorld
{
    private readonly ContactManager m_ContactManager = new();
    private readonly BroadPhase m_BroadPhase;
    private readonly Space _space = new();
    private zuP2DObject m_ObjectList;

    public zuP2DWorld(float min, float max)
    {
        m_BroadPhase = new BroadPhase(min, max, new PairManager(m_ContactManager));
    }

    public zuP2DObject CreateObject(zuP2DObjectDefine definition)
    {
        var body = new zuP2DObject(m_BroadPhase, definition.m_Pos) { m_Next = m_ObjectList };
        if (m_ObjectList != null)
        {
            m_ObjectList.m_Prev = body;
        }

        return m_ObjectList = body;
    }

    /// <summary>Its fixtures have to go first.</summary>
    public void DestroyBody(zuP2DObject body)
    {
        if (body.m_Next != null)
        {
            body.m_Next.m_Prev = body.m_Prev;
        }

        if (body.m_Prev != null)
        {
            body.m_Prev.m_Next = body.m_Next;
        }
        else
        {
            m_ObjectList = body.m_Next;
        }
    }

    /// <summary>Moves touching bodies apart, as far as so many passes bring them.</summary>
    public void Update(int positionIterations)
    {
        m_ContactManager.Collide();
        for (var body = m_ObjectList; body != null; body = body.m_Next)
        {
            body.m_IsInSpace = false;
        }

        for (var body = m_ObjectList; body != null; body = body.m_Next)
        {
            if (!body.IsStatic && !body.IsFrozen && !body.m_IsInSpace && body.m_ContactList != null)
            {
                _space.Gather(body);
                _space.Solve(positionIterations);
            }
        }
    }
}
