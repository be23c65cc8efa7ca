using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A battle's sounds by name, preloaded. A name is registered as soon as its load starts.</summary>
public sealed class SoundDataXml
{
    private readonly Dictionary<string, SoundClip?> _dictionary = [];

    public void PreloadSoundClip(eCacheType cache, string name)
    {
        if (!string.IsNullOrEmpty(name) && _dictionary.TryAdd(name, null))
        {
            AssetBundleSystem.LoadAsync_Single<SoundClip>(cache, AppConfig.ASSET_BUNDLE_SOUND, name, clip => _dictionary[name] = clip);
        }
    }

    public void PreloadSoundClipList(eCacheType cache, IEnumerable<string>? names)
    {
        foreach (var name in names ?? [])
        {
            PreloadSoundClip(cache, name);
        }
    }

    /// <summary>The clip, or null while it is loading. One that wasn't preloaded is loaded synchronously.</summary>
    public SoundClip? Find(string name)
    {
        if (_dictionary.TryGetValue(name, out var clip))
        {
            return clip;
        }

        Log.Error("PreloadSound NotFind = " + name);
        clip = AssetBundleSystem.LoadBlock_Single<SoundClip>(eCacheType.Temp, AppConfig.ASSET_BUNDLE_SOUND, name);
        if (clip is not null)
        {
            _dictionary.Add(name, clip);
        }

        return clip;
    }
}
