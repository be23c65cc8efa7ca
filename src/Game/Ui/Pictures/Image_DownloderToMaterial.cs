using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A player's picture from the web. Its place stays empty until it has arrived.</summary>
public sealed partial class Image_DownloderToMaterial : WebImage
{
    private Sprite? _errorTexture;

    /// <summary>Position and scale of the fallback picture; null keeps the node's.</summary>
    private Vector3? _basicPosition;

    private Vector3? _basicScale;

    public override void Request(string url)
    {
        Show(null);
        base.Request(url);
    }

    public void Request200x200(string url) => Request(url.Replace("bigger.", "200x200."));

    public void Request400x400(string url) => Request(url.Replace("bigger.", "400x400."));

    /// <summary>Shown when the picture isn't available.</summary>
    public void SetErrorTexture(Sprite? sprite) => _errorTexture = sprite;

    public override void SetTexture(Texture texture) => Show(Sprite.Whole(texture, pivotX: 0, pivotY: 0));

    public override void Error()
    {
        Show(_errorTexture);
        Node.LocalPosition = _basicPosition ?? Node.LocalPosition;
        Node.LocalScale = _basicScale ?? Node.LocalScale;
    }

    private void Show(Sprite? sprite)
    {
        var picture = Node.Get<Picture>();
        picture.Sprite = sprite;
        picture.Enabled = sprite is not null;
    }
}
