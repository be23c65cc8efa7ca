using System.Numerics;

namespace Quillmoor.Game;

/// <content>Another place and size for the fallback picture.</content>
public sealed partial class Image_DownloderToMaterial
{
    public void SetErrorPosition(float x, float y, float z) => _basicPosition = new Vector3(x, y, z);

    public void SetErrorScale(float x, float y, float z) => _basicScale = new Vector3(x, y, z) * 2;
}
