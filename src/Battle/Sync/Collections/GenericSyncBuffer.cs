namespace Quillmoor.Battle;

/// <summary>A ring of items that are made once and used again and again.</summary>
public sealed class GenericSyncBuffer<T>(int size, Func<T> make)
{
    private readonly T[] m_Buffer = [.. Enumerable.Range(0, size).Select(_ => make())];
    private int m_CurrentIndex;

    public T Current() => m_Buffer[m_CurrentIndex];

    /// <summary>The one before the current one, round the ring.</summary>
    public T Previous() => m_Buffer[(m_CurrentIndex + size - 1) % size];

    public void MoveNext() => m_CurrentIndex = (m_CurrentIndex + 1) % size;
}
