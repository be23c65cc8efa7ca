using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>
/// Loads pictures and sounds that are built into the game, by their full path. Use <see cref="AppResource"/> for assets that may be in a
/// bundle, and for all templates.
/// </content>
public static partial class Util
{
    public static Sprite? LoadSprite(string path) => BuiltInAssets.Current.Load<Sprite>(path);

    public static Sprite[]? LoadSpriteAll(string path) => BuiltInAssets.Current.Load<Sprite[]>(path);

    public static SoundClip? LoadAudioClip(string path) => BuiltInAssets.Current.Load<SoundClip>(path);
}
