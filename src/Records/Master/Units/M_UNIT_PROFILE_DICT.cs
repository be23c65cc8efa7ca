namespace Quillmoor.Records;

/// <summary>Cache of unit profiles; each is requested when a player first views it.</summary>
public sealed class M_UNIT_PROFILE_DICT
{
    private readonly OrderedDictionary<int, M_UNIT_PROFILE> _dictionary = [];

    public static M_UNIT_PROFILE_DICT Instance { get; } = new();

    /// <summary>Clears the cache, so that profiles match newly loaded master tables.</summary>
    public void Clear() => _dictionary.Clear();

    /// <summary>Keeps an existing profile of the same unit.</summary>
    public void Add(M_UNIT_PROFILE profile) => _dictionary.TryAdd(profile.m_UnitID, profile);

    public M_UNIT_PROFILE? Find(int unitID) => _dictionary.GetValueOrDefault(unitID);

    public bool IsID(int unitID) => _dictionary.ContainsKey(unitID);
}
