using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Fills the picture beside it from a bundle, when that is ready. What was asked for last is what shows.</summary>
public sealed class Image_LoadAsync : Component
{
    private Picture m_Image;
    private string m_Awaited;

    public static void AddRequestBandle(Node node, eCacheType type, string bundle, string item) =>
        node.GetOrAdd<Image_LoadAsync>().Request(type, bundle, item);

    /// <param name="item">"_XX" in it stands for the player's language.</param>
    public void Request(eCacheType type, string bundle, string item)
    {
        if (m_Image is null)
        {
            m_Image = Node.Get<Picture>();
            m_Image.Enabled = false;
        }

        var awaited = m_Awaited = AppManager.GetLanguageFile(item);
        AssetBundleSystem.LoadAsync_Single<Sprite>(type, bundle, awaited, sprite =>
        {
            if (this.IsAlive() && m_Awaited == awaited)
            {
                SetSprite(sprite);
            }
        });
    }

    /// <param name="sprite">None hides the picture, which would be a white box.</param>
    public void SetSprite(Sprite sprite)
    {
        m_Awaited = null;
        m_Image ??= Node.Get<Picture>();
        m_Image.Sprite = sprite;
        m_Image.Enabled = sprite is not null;
    }
}
