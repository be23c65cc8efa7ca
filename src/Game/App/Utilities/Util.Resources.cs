using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>What is built into the game, by path. Templates have names of their own, whatever folder a path puts before them.</content>
public static partial class Util
{
    public static Template LoadResources(string path)
    {
        var template = BuiltInAssets.Current.Templates.Get(path[(path.LastIndexOf('/') + 1)..]);
        if (template is null)
        {
            Log.Error("error :LoadResources = " + path);
        }

        return template;
    }

    public static Node CreateInstance(Template template)
    {
        if (template is null)
        {
            Log.Error("error :CreateInstance");
            return null;
        }

        return template.Create();
    }

    public static Node CreateResources(string path)
    {
        var node = CreateInstance(LoadResources(path));
        if (node is null)
        {
            Log.Error("error :CreateInstance = " + path);
        }

        return node;
    }

    public static Sprite LoadSprite(string path) => BuiltInAssets.Current.Load<Sprite>(path);

    public static Sprite[] LoadSpriteAll(string path) => BuiltInAssets.Current.Load<Sprite[]>(path);

    public static SoundClip LoadAudioClip(string path) => BuiltInAssets.Current.Load<SoundClip>(path);
}
