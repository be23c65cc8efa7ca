namespace Quillmoor.Battle;

/// <summary>
/// Bodies that push each other apart, in a square world. All lists run from the newest item to the oldest, and the result of a step depends
/// on that order.
/// </summary>
public sealed class zuP2DWorld
{
    private readonly ContactManager _contactManager = new();
    private readonly BroadPhase _broadPhase;
    private readonly Space _space = new();
    private zuP2DObject? _objectList;

    public zuP2DWorld(float min, float max)
    {
        _broadPhase = new BroadPhase(min, max, new PairManager(_contactManager));
    }

    public zuP2DObject CreateObject(zuP2DObjectDefine definition)
    {
        var body = new zuP2DObject(_broadPhase, definition.m_Pos) { m_Next = _objectList };
        if (_objectList != null)
        {
            _objectList.m_Prev = body;
        }

        return _objectList = body;
    }

    /// <summary>The body's fixtures must be removed first.</summary>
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
            _objectList = body.m_Next;
        }
    }

    /// <summary>Moves touching bodies apart, with at most this many passes.</summary>
    public void Update(int positionIterations)
    {
        _contactManager.Collide();
        for (var body = _objectList; body != null; body = body.m_Next)
        {
            body.m_IsInSpace = false;
        }

        for (var body = _objectList; body != null; body = body.m_Next)
        {
            if (!body.IsStatic && !body.IsFrozen && !body.m_IsInSpace && body.m_ContactList != null)
            {
                _space.Gather(body);
                _space.Solve(positionIterations);
            }
        }
    }
}
