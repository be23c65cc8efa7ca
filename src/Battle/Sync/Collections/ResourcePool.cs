namespace Quillmoor.Battle;

/// <summary>Things that a running battle needs all the time, kept for their next use. What comes last goes first.</summary>
/// <param name="most">More than these aren't kept.</param>
public sealed class ResourcePool<T>(Func<T> make, int most = int.MaxValue)
{
    private readonly Stack<T> m_Stack = new(10);

    public int Count => m_Stack.Count;

    public T GetNew() => m_Stack.TryPop(out var item) ? item : make();

    public void GiveBack(T item)
    {
        if (m_Stack.Count < most)
        {
            m_Stack.Push(item);
        }
    }
}
