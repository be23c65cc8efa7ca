namespace Quillmoor.Battle;

/// <summary>Pools objects that a running battle needs all the time. Last in, first out.</summary>
/// <param name="most">Number of items kept; any more are dropped.</param>
public sealed class ResourcePool<T>(Func<T> make, int most = int.MaxValue)
{
    private readonly Stack<T> _stack = new(10);

    public int Count => _stack.Count;

    public T GetNew() => _stack.TryPop(out var item) ? item : make();

    public void GiveBack(T item)
    {
        if (_stack.Count < most)
        {
            _stack.Push(item);
        }
    }
}
