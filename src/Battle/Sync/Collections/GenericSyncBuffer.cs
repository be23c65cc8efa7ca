namespace Quillmoor.Battle;

/// <summary>A ring of items that are made once and used again and again.</summary>
public sealed class GenericSyncBuffer<T>
{
    private readonly T[] _buffer;
    private int _currentIndex;

    public GenericSyncBuffer(int size, Func<T> makeItem)
    {
        _buffer = new T[size];
        for (var i = 0; i < size; i++)
        {
            _buffer[i] = makeItem();
        }
    }

    public int Size => _buffer.Length;

    public T Current => _buffer[_currentIndex];

    public T Previous => _buffer[(_currentIndex + _buffer.Length - 1) % _buffer.Length];

    public ReadOnlySpan<T> Items => _buffer;

    public void MoveNext() => _currentIndex = (_currentIndex + 1) % _buffer.Length;

    public void Set(T item) => _buffer[_currentIndex] = item;
}
