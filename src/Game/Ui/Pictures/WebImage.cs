using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A picture from the web on the picture beside it. Enabled while one is awaited; what was asked for last is what shows.</summary>
public abstract class WebImage : Component
{
    /// <summary>What is under way, for <see cref="AppServerUtil.Image_DownloderRequest"/>.</summary>
    internal WebTransfer Transfer { get; set; }

    public virtual void Request(string url)
    {
        Enabled = true;
        AppManager.Server.Image_DownloderRequest(this, url);
    }

    public abstract void SetTexture(Texture texture);

    /// <summary>There is no such picture, or what came is none.</summary>
    public abstract void Error();

    /// <summary>It may have been asked while its node was still hidden.</summary>
    protected override void OnCreate() => Enabled = Transfer is not null;
}
