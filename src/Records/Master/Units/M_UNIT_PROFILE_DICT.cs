namespace Quillmoor.Records;

/// <summary>Unit profiles fetched so far; each is asked for when a player first looks at it.</summary>
public sealed class M_UNIT_PROFILE_DICT
{
    private readonly OrderedDictionary<int, M_UNIT_PROFILE> _dictionary = [];

    public static M_UNIT_PROFILE_DICT Instance { get; } = new();

    /// <summary>Forgets all profiles, so that they follow freshly loaded master tables.</summary>
    public void Clear() => _dictionary.Clear();

    /// <summary>A unit that has a profile keeps it.</summary>
    public void Add(M_UNIT_PROFILE profile) => _dictionary.TryAdd(profile.m_UnitID, profile);

    public M_UNIT_PROFILE? Find(int unitID) => _dictionary.GetValueOrDefault(unitID);

    public bool IsID(int unitID) => _dictionary.ContainsKey(unitID);
}
