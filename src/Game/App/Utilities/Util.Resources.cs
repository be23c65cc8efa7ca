using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>
/// Pictures and sounds that are always there, because they are built into the game, by their full path. What may lie in a bundle, and
/// every template, comes from <see cref="AppResource"/>.
/// </content>
public static partial class Util
{
    public static Sprite LoadSprite(string path) => BuiltInAssets.Current.Load<Sprite>(path);

    public static Sprite[] LoadSpriteAll(string path) => BuiltInAssets.Current.Load<Sprite[]>(path);

    public static SoundClip LoadAudioClip(string path) => BuiltInAssets.Current.Load<SoundClip>(path);
}
