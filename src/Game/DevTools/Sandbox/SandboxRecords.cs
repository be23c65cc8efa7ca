using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The sandbox's units, one of which is selected. They are stored on the device when saved.</summary>
public sealed class SandboxRecords
{
    private readonly List<UNIT_DEBUG_DATA> _units = Load();

    private int _chosen;

    public IReadOnlyList<UNIT_DEBUG_DATA> Units => _units;

    public int Chosen
    {
        get => _chosen;
        set => _chosen = Math.Clamp(value, 0, Math.Max(0, _units.Count - 1));
    }

    /// <summary>Null without records.</summary>
    public UNIT_DEBUG_DATA? Unit => _units.ElementAtOrDefault(_chosen);

    /// <summary>Adds a unit, as a copy of the selected one if there is one.</summary>
    public void Add()
    {
        _units.Add(Unit?.Copy() ?? new UNIT_DEBUG_DATA());
        Chosen = _units.Count - 1;
    }

    public void Delete()
    {
        if (Unit is { } unit)
        {
            _units.Remove(unit);
            Chosen = _chosen;
        }
    }

    public void Save()
    {
        AppPlayerPrefs.Data.d_SET_DATA_KEY = azSerializer.Serialize(_units);
        AppPlayerPrefs.SaveData();
    }

    /// <summary>Returns an empty list for a damaged text.</summary>
    private static List<UNIT_DEBUG_DATA> Load() =>
        azSerializer.TryDeserialize<List<UNIT_DEBUG_DATA>>(AppPlayerPrefs.Data.d_SET_DATA_KEY, out var units) && units is not null
            ? [.. units.Where(unit => unit is not null)]
            : [];
}
