using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>How carefully it blurs.</content>
public sealed partial class Gauss
{
    /// <summary>Blurs the whole image in place of one of half the size.</summary>
    public bool highResolution
    {
        get => Node.Get<Camera>().BlursFinely;
        set => Node.Get<Camera>().BlursFinely = value;
    }

    public BlurSampleCount blurSampleCount
    {
        get => Node.Get<Camera>().BlurDetail;
        set => Node.Get<Camera>().BlurDetail = value;
    }
}
