using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Loads the picture on its node from the web. Enabled while waiting for one; only the latest request counts.</summary>
public abstract class WebImage : Component
{
    /// <summary>The running transfer, for <see cref="AppServerUtil.Image_DownloderRequest"/>.</summary>
    internal WebTransfer? Transfer { get; set; }

    public virtual void Request(string url)
    {
        Enabled = true;
        AppManager.Server.Image_DownloderRequest(this, url);
    }

    public abstract void SetTexture(Texture texture);

    /// <summary>Called when the picture doesn't exist or is invalid.</summary>
    public abstract void Error();

    /// <summary>It may have been requested while the node was still hidden.</summary>
    protected override void OnCreate() => Enabled = Transfer is not null;
}
