namespace Quillmoor.Battle;

/// <summary>A ring of items that are made once and used again and again.</summary>
public sealed class GenericSyncBuffer<T>(int size, Func<T> make)
{
    private readonly T[] _buffer = [.. Enumerable.Range(0, size).Select(_ => make())];
    private int _currentIndex;

    public T Current() => _buffer[_currentIndex];

    /// <summary>The one before the current one, round the ring.</summary>
    public T Previous() => _buffer[(_currentIndex + size - 1) % size];

    public void MoveNext() => _currentIndex = (_currentIndex + 1) % size;
}
