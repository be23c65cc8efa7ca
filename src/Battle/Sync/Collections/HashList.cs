using System.Collections;

namespace Quillmoor.Battle;

/// <summary>A sorted list without duplicates, by the items' own comparison.</summary>
public sealed class HashList<T> : IReadOnlyList<T> where T : class, IComparable<T>
{
    private readonly List<T> _items = [];

    public int Count => _items.Count;

    public T this[int index] => _items[index];

    /// <summary>False if an equal item exists already.</summary>
    public bool Add(T item)
    {
        var index = _items.BinarySearch(item);
        if (index >= 0)
        {
            return false;
        }

        _items.Insert(~index, item);
        return true;
    }

    public bool Contains(T item) => _items.BinarySearch(item) >= 0;

    /// <summary>Removes exactly this item, not an equal one.</summary>
    public bool Remove(T item)
    {
        var index = _items.FindIndex(other => ReferenceEquals(other, item));
        if (index < 0)
        {
            return false;
        }

        _items.RemoveAt(index);
        return true;
    }

    public void Clear() => _items.Clear();

    public IEnumerator<T> GetEnumerator() => _items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
