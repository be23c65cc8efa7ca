using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>One bundle of the catalogue.</summary>
public sealed class AssetBundle_File
{
    /// <summary>Path of the bundle's file in the local store.</summary>
    public string _fullName { get; init; }

    public string _shortName { get; init; }

    public string _dependStr { get; init; } = "";

    public int _verson { get; init; }

    public uint _crc { get; init; }

    /// <summary>In bytes; 0 when the catalogue doesn't contain it.</summary>
    public long _size { get; init; }

    /// <summary>The open bundle; null while it is missing.</summary>
    public Bundle? _handle { get; set; }

    /// <summary>Name and version as in file names and addresses.</summary>
    public string VersionedName => $"{_shortName}.v{_verson:D5}";

    public void Clear()
    {
        _handle?.Dispose();
        _handle = null;
    }
}
