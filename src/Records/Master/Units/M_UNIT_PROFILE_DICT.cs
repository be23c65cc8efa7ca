namespace Quillmoor.Records;

/// <summary>Unit profiles fetched so far; each is asked for when a player first looks at it.</summary>
public sealed class M_UNIT_PROFILE_DICT
{
    private readonly OrderedDictionary<int, M_UNIT_PROFILE> m_Dictionary = [];

    public static M_UNIT_PROFILE_DICT Instance { get; } = new();

    /// <summary>Forgets all profiles, so that they follow freshly loaded master tables.</summary>
    public void Clear() => m_Dictionary.Clear();

    /// <summary>A unit that has a profile keeps it.</summary>
    public void Add(M_UNIT_PROFILE profile) => m_Dictionary.TryAdd(profile.m_UnitID, profile);

    public M_UNIT_PROFILE? Find(int unitID) => m_Dictionary.GetValueOrDefault(unitID);

    public bool IsID(int unitID) => m_Dictionary.ContainsKey(unitID);
}
