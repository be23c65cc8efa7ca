namespace Quillmoor.Battle;

/// <summary>Values by name. A missing one counts as 0.</summary>
public sealed class ssStats
{
    private readonly Dictionary<string, ssValue> _counts = [];

    public void Increment(string key) => GetValue(key).m_Count++;

    public void AddValue(string key, float value)
    {
        var sum = GetValue(key);
        sum.m_Count++;
        sum.m_Value += value;
    }

    public ssValue GetValue(string key)
    {
        if (!_counts.TryGetValue(key, out var value))
        {
            _counts.Add(key, value = new ssValue());
        }

        return value;
    }

    public void Clear()
    {
        foreach (var value in _counts.Values)
        {
            (value.m_Value, value.m_Count) = (0, 0);
        }
    }
}
