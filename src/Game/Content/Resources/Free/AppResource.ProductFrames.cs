using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Products with several pictures.</content>
public sealed partial class AppResource
{
    public Sprite[] LoadProductNameMulti(string name) => LoadSprite_Multi(eCacheType.Temp, AppConfig.ASSET_BUNDLE_PRODUCT, name);
}
