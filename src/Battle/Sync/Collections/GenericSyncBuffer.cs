namespace Quillmoor.Battle;

/// <summary>A ring buffer of items that are created once and reused.</summary>
public sealed class GenericSyncBuffer<T>(int size, Func<T> make)
{
    private readonly T[] _buffer = [.. Enumerable.Range(0, size).Select(_ => make())];
    private int _currentIndex;

    public T Current() => _buffer[_currentIndex];

    /// <summary>The item before the current one.</summary>
    public T Previous() => _buffer[(_currentIndex + size - 1) % size];

    public void MoveNext() => _currentIndex = (_currentIndex + 1) % size;
}
