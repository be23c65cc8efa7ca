using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Sets the picture on its node from a bundle once that is loaded. Only the latest request counts.</summary>
public sealed class Image_LoadAsync : Component
{
    private Picture? _image;
    private string? _awaited;

    public static void AddRequestBandle(Node node, eCacheType type, string bundle, string item) =>
        node.GetOrAdd<Image_LoadAsync>().Request(type, bundle, item);

    /// <param name="item">"_XX" in it is replaced by the player's language.</param>
    public void Request(eCacheType type, string bundle, string item)
    {
        if (_image is null)
        {
            _image = Node.Get<Picture>();
            _image.Enabled = false;
        }

        var awaited = _awaited = AppManager.GetLanguageFile(item);
        AssetBundleSystem.LoadAsync_Single<Sprite>(type, bundle, awaited, sprite =>
        {
            if (this.IsAlive() && _awaited == awaited)
            {
                SetSprite(sprite);
            }
        });
    }

    /// <param name="sprite">Null hides the picture, which would be a white box.</param>
    public void SetSprite(Sprite? sprite)
    {
        _awaited = null;
        _image ??= Node.Get<Picture>();
        _image.Sprite = sprite;
        _image.Enabled = sprite is not null;
    }
}
