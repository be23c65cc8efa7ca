namespace Quillmoor.Battle;

/// <summary>Keeps items for their next use, so that a running battle allocates nothing for each tick.</summary>
public sealed class ResourcePool<T>(Func<T> makeItem, Action<T> cleanUp)
{
    private readonly Stack<T> _stack = new(10);

    public int Count => _stack.Count;

    public T GetNew()
    {
        if (!_stack.TryPop(out var item))
        {
            item = makeItem();
        }

        cleanUp(item);
        return item;
    }

    public void GiveBack(T item) => _stack.Push(item);

    public void FillStack(int count)
    {
        for (var i = 0; i < count; i++)
        {
            _stack.Push(makeItem());
        }
    }
}
