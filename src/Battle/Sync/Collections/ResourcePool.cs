namespace Quillmoor.Battle;

/// <summary>Things that a running battle needs all the time, kept for their next use. What comes last goes first.</summary>
/// <param name="most">More than these aren't kept.</param>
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
