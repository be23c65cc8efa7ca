using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

public class BundleImageTests : OfflineGameTests
{
    [Fact]
    public void A_picture_is_hidden_until_loaded_and_the_latest_request_wins()
    {
        var node = new Node("Banner");
        var picture = node.Add<Picture>();
        Image_LoadAsync.AddRequestBandle(node, eCacheType.Temp, "product", "gacha_800001_m_XX");
        Image_LoadAsync.AddRequestBandle(node, eCacheType.Temp, "product", "gacha_100002_m_XX");
        Assert.False(picture.Enabled);
        Until(() => picture.Enabled && !AssetBundleSystem.IsBusy());
        Assert.Equal("gacha_100002_m_en", picture.Sprite.Name);

        Image_LoadAsync.AddRequestBandle(node, eCacheType.Temp, "product", "gacha_9999_m_XX");
        Until(() => !picture.Enabled);
    }
}
